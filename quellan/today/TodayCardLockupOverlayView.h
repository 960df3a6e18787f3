#pragma once

#include "platform/controls/Control.h"
#include "quellan/lockups/SmallLockupView.h"
#include "quellan/today/AnyTodayCardCellOverlay.h"
#include "quellan/views/DividerSlot.h"

namespace quellan {

// An app with its offer button at the bottom of a card. With a click action handler, it is tappable as a whole.
class TodayCardLockupOverlayView
    : public ui::Control,
      public TodayCardCellOverlay<TodayCardLockupOverlayView, TodayCardLockupOverlay, TodayCardOverlay::Kind::lockup> {
public:
    TodayCardLockupOverlayView();

    SmallLockupView& lockupView() const { return *lockupView_; }
    const Ref<DividerView>& dividerView() const { return divider_.view(); }

    void setExpanded(bool expanded) override;
    void setClickActionHandler(std::function<void()> handler) override { clickActionHandler_ = std::move(handler); }
    void apply(const TodayCardLockupOverlay& overlay, TodayCard::Style style, const PageTraitEnvironment& page,
               ArtworkLoader& loader);
    void forgetArtworkFetch(ArtworkLoader& loader) override;

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;
    ui::View* hitTest(ui::Point point) override;

private:
    void updateDivider();

    const Ref<SmallLockupView> lockupView_ = make<SmallLockupView>();
    DividerSlot divider_{*this};  // between the overlay of an expanded card and the article, if the overlay is white
    bool isOnWhite_ = true;
    bool isExpanded_ = false;
    std::function<void()> clickActionHandler_;
};

}  // namespace quellan
