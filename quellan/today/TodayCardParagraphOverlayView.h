/*
 * Holds the label for a card's paragraph together with the expanded state that goes into the
 * card's margins.
 */
#pragma once

#include "quellan/today/AnyTodayCardCellOverlay.h"

namespace quellan {

class DynamicTypeLabel;

// Up to two lines of text at the bottom of a card.
class TodayCardParagraphOverlayView
    : public ui::View,
      public TodayCardCellOverlay<TodayCardParagraphOverlayView, TodayCardParagraphOverlay,
                                  TodayCardOverlay::Kind::paragraph> {
public:
    TodayCardParagraphOverlayView();

    DynamicTypeLabel& label() const { return *label_; }

    // Stores the state without a new layout. Call it before apply(), which computes the margins
    // from it; a later change has no effect until apply() runs again.
    void setExpanded(bool expanded) override { isExpanded_ = expanded; }
    void apply(const TodayCardParagraphOverlay& overlay, TodayCard::Style style, const PageTraitEnvironment& page,
               ArtworkLoader& loader);

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    const Ref<DynamicTypeLabel> label_;
    bool isExpanded_ = false;
};

}  // namespace quellan
