#pragma once

#include "platform/text/Label.h"
#include "quellan/theme/Dimension.h"
#include "quellan/views/AspectRatio.h"

namespace quellan {

class ArtworkView;
class DynamicTypeLabel;

// A quote between its marks, who said it, and below a picture. It stands within the layout margins, though a picture in
// full width reaches over them.
class QuoteView : public ui::View {
public:
    static constexpr double cornerRadius = 8;  // of a picture within the margins

    static constexpr Dimension quoteTopSpace{25, FontUseCase::quote};         // to the quote's first baseline
    static constexpr Dimension quoteBottomSpace{9, FontUseCase::quote};       // from its last one
    static constexpr Dimension creditTopSpace{20, FontUseCase::quoteCredit};  // from there to the credit's baseline

    // For who measures a quote: its text with the closing mark, and how wide a column text and credit have in a view of
    // this width.
    static ui::AttributedString quotation(const std::string& text);
    static double columnWidth(double width, const ui::EdgeInsets& margins);

    QuoteView();

    std::optional<std::string> text() const;  // with what stands for the closing mark
    void setText(const std::optional<std::string>& text);
    std::optional<std::string> credit() const;
    void setCredit(const std::optional<std::string>& credit);
    bool isFullWidthArtwork() const { return isFullWidthArtwork_; }
    void setFullWidthArtwork(bool isFullWidth);  // then its corners are square
    const std::optional<AspectRatio>& artworkAspectRatio() const { return artworkAspectRatio_; }
    void setArtworkAspectRatio(std::optional<AspectRatio> ratio);  // none: no picture
    ui::Size artworkSize(double width) const;                      // when the quote is as wide as this

    const Ref<ArtworkView>& artworkView() const { return artworkView_; }
    DynamicTypeLabel& quoteLabel() const { return *quoteLabel_; }
    const Ref<DynamicTypeLabel>& creditLabel() const { return creditLabel_; }  // made for the first credit, then kept

    void layoutSubviews() override;

private:
    void layOutCredit();
    void layOutArtwork();

    const Ref<ui::Label> leftQuote_;
    const Ref<DynamicTypeLabel> quoteLabel_;
    const Ref<ArtworkView> artworkView_;
    Ref<DynamicTypeLabel> creditLabel_;
    std::optional<AspectRatio> artworkAspectRatio_;
    bool isFullWidthArtwork_ = false;
};

}  // namespace quellan
