#pragma once

#include <functional>

#include "kit/models/Lockup.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

class ArtworkView;
class DynamicTypeButton;

// An item in one row: icon, chart position ("ordinal"), title and subtitle, and the offer button at the end.
class SmallLockupView : public ui::View {
public:
    static constexpr ui::Size preferredArtworkSize{62, 62};
    static constexpr double labelButtonMargin = 16;            // between the texts and the offer button
    static constexpr double subtitleButtonToLabelMargin = 10;  // between subtitleButton() and the subtitle
    static constexpr Dimension subtitleLineSpace{20, ui::TextStyle::footnote};  // from one line's baseline to the next

    // Does not depend on the texts.
    static double preferredHeight(const ui::TraitCollection& traits, ui::Size artworkSize = preferredArtworkSize);

    explicit SmallLockupView(const ui::Rect& frame = {});

    virtual void apply(const Lockup& lockup);  // sets all but the image, which the owner must load

    const Ref<ArtworkView>& artworkView() const { return artworkView_; }
    DynamicTypeLabel& ordinalLabel() const { return *ordinalLabel_; }
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }
    OfferButton& offerButton() const { return *offerButton_; }
    DynamicTypeLabel& buyBadgeLabel() const { return *buyBadgeLabel_; }

    ui::Size artworkSize() const { return artworkSize_; }
    void setArtworkSize(ui::Size size);
    double imageLabelMargin() const { return imageLabelMargin_; }
    void setImageLabelMargin(double margin);
    int labelLineCount() const { return labelLineCount_; }
    void setLabelLineCount(int count);

    // Precedes the subtitle; hidden with an ordinal. Call apply() first: it hides the button and removes the callback.
    DynamicTypeButton& subtitleButton() const { return *subtitleButton_; }
    void setSubtitleButtonCallback(std::function<void()> callback) { subtitleButtonCallback_ = std::move(callback); }

    ui::Size sizeThatFits(ui::Size available) override;
    ui::Size intrinsicContentSize() override;
    void layoutSubviews() override;

private:
    double ordinalWidth() const;
    double layOutArtwork(const ui::Rect& content);
    void layOutOffer(const ui::Rect& content);
    void layOutSubtitleButton(const ui::Rect& content);

    const Ref<ArtworkView> artworkView_;
    const Ref<DynamicTypeLabel> ordinalLabel_, titleLabel_, subtitleLabel_;
    const Ref<DynamicTypeButton> subtitleButton_;
    const Ref<OfferButton> offerButton_;
    const Ref<DynamicTypeLabel> buyBadgeLabel_;
    std::function<void()> subtitleButtonCallback_;
    ui::Size artworkSize_ = preferredArtworkSize;
    double imageLabelMargin_ = 10;
    int labelLineCount_ = 2;
};

}  // namespace quellan
