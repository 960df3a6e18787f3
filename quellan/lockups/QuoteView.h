#pragma once

#include "platform/text/Label.h"
#include "quellan/theme/Dimension.h"
#include "quellan/views/AspectRatio.h"

namespace quellan {

class ArtworkView;
class DynamicTypeLabel;

// A quote between quotation marks and, below it, the credit and an image. The content is inside the layout margins,
// except for an image in full width.
class QuoteView : public ui::View {
public:
    static constexpr double cornerRadius = 8;  // of artwork inside the margins

    static constexpr Dimension quoteTopSpace{25, FontUseCase::quote};         // above the quote's first baseline
    static constexpr Dimension quoteBottomSpace{9, FontUseCase::quote};       // below the quote's last baseline
    static constexpr Dimension creditTopSpace{20, FontUseCase::quoteCredit};  // above the credit's first baseline

    // For measuring without a view: the text with the closing mark, and the width of text and credit.
    static ui::AttributedString quotation(const std::string& text);
    static double columnWidth(double width, const ui::EdgeInsets& margins);

    QuoteView();

    std::optional<std::string> text() const;  // including the placeholder character of the closing mark
    void setText(const std::optional<std::string>& text);
    std::optional<std::string> credit() const;
    void setCredit(const std::optional<std::string>& credit);
    bool isFullWidthArtwork() const { return isFullWidthArtwork_; }
    void setFullWidthArtwork(bool isFullWidth);  // also removes the rounded corners
    const std::optional<AspectRatio>& artworkAspectRatio() const { return artworkAspectRatio_; }
    void setArtworkAspectRatio(std::optional<AspectRatio> ratio);  // nullopt: no artwork
    ui::Size artworkSize(double width) const;                      // in a view of this width

    const Ref<ArtworkView>& artworkView() const { return artworkView_; }
    DynamicTypeLabel& quoteLabel() const { return *quoteLabel_; }
    const Ref<DynamicTypeLabel>& creditLabel() const { return creditLabel_; }  // null before the first credit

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
