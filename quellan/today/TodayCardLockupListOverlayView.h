#pragma once

#include "kit/models/Lockup.h"
#include "platform/controls/Control.h"
#include "quellan/today/AnyTodayCardCellOverlay.h"
#include "quellan/views/DividerSlot.h"

namespace quellan {

class ArtworkView;
class DynamicTypeLabel;

// An app in a TodayCardLockupListOverlayView: its icon above its name. A tap opens the app.
class TodayCardLockupListItemView : public ui::Control {
public:
    static constexpr ui::Size iconArtworkSize{62, 62};

    TodayCardLockupListItemView();

    const Ref<ArtworkView>& artworkView() const { return artworkView_; }
    DynamicTypeLabel& label() const { return *label_; }

    void apply(const Ref<Lockup>& lockup, bool displaysLabel, ArtworkLoader& loader);

    ui::Size sizeThatFits(ui::Size available) override;  // ignores `available`
    void layoutSubviews() override;
    ui::View* hitTest(ui::Point point) override;

private:
    const Ref<ArtworkView> artworkView_;
    const Ref<DynamicTypeLabel> label_;
    Ref<Lockup> lockup_;
};

// Up to four apps side by side at the bottom of a card.
class TodayCardLockupListOverlayView
    : public ui::View,
      public TodayCardCellOverlay<TodayCardLockupListOverlayView, TodayCardLockupListOverlay,
                                  TodayCardOverlay::Kind::lockupList> {
public:
    using ItemViews = std::vector<Ref<TodayCardLockupListItemView>>;

    const ItemViews& itemViews() const { return itemViews_; }  // unused views at the end are hidden

    void setExpanded(bool expanded) override;
    void apply(const TodayCardLockupListOverlay& overlay, TodayCard::Style style, const PageTraitEnvironment& page,
               ArtworkLoader& loader);
    void forgetArtworkFetch(ArtworkLoader& loader) override;

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    ItemViews itemViews_;
    size_t count_ = 0;
    DividerSlot divider_{*this};  // between an expanded card and its article
    bool isExpanded_ = false;
};

}  // namespace quellan
