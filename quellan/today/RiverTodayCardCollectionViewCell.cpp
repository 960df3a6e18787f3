/*
 * Connects a RiverView to the lockups of a card by acting as its data source. apply() stores the
 * lockups and loader and has the river reload, whereupon the river calls back into fill() with
 * item indexes. Later calls to makeView() and fill() come from the river's own layout and motion,
 * so the stored lockups and loader must stay valid between calls of apply().
 */
#include "quellan/today/RiverTodayCardCollectionViewCell.h"

#include <algorithm>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Lockup.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

// Compares the ids in order, so the same apps in another order count as a change.
static bool areSame(const std::vector<Ref<Lockup>>& one, const std::vector<Ref<Lockup>>& other) {
    return std::ranges::equal(
        one, other, {}, [](const auto& lockup) { return lockup->tolmId; },
        [](const auto& lockup) { return lockup->tolmId; });
}

constinit const TodayCardClass RiverTodayCardCollectionViewCell::cellClass =
    todayCardClass<RiverTodayCardCollectionViewCell>("TodayCardRiver");

RiverTodayCardCollectionViewCell::RiverTodayCardCollectionViewCell()
    : riverView_(make<RiverView>(Weak<RiverRowDataSource>(this), itemSize)) {
    titleLabel().setNumberOfLines(1);
    titleLabel().setShrinksToFit(true);
    contentView().addSubview(riverView_);
}

// Reloads the icons only if the apps have changed or forgetArtworkFetch() has cleared the icons.
void RiverTodayCardCollectionViewCell::apply(const TodayCard& card, const TodayCardMediaRiver& media,
                                             TodayCardSizeCategory, const PageTraitEnvironment& page,
                                             ArtworkLoader& loader) {
    // Must be evaluated before the members are overwritten. After forgetArtworkFetch() the stored
    // loader is null, so this is false even for the same apps.
    bool isSame = artworkLoader_ == &loader && areSame(lockups_, media.lockups);
    lockups_ = media.lockups;
    artworkLoader_ = loader;
    if (!isSame) riverView_->reloadItems();
    showTexts(card, page);
}

void RiverTodayCardCollectionViewCell::forgetArtworkFetch(ArtworkLoader& loader) {
    for (const auto& view : riverView_->itemViews()) forgetArtwork(dynamic_cast<ArtworkView&>(*view), loader);
    // lockups_ is kept, so the river still has its items and views, but fill() leaves their
    // content alone until the next apply().
    artworkLoader_ = nullptr;
}

Ref<ui::View> RiverTodayCardCollectionViewCell::makeView() { return ArtworkView::iconArtworkView(); }

void RiverTodayCardCollectionViewCell::fill(ui::View& view, int index) {
    if (!artworkLoader_) return;
    showArtwork(dynamic_cast<ArtworkView&>(view), lockups_[size_t(index)]->artwork, itemSize, *artworkLoader_);
}

void RiverTodayCardCollectionViewCell::layoutMedia(const ui::Rect& area) {
    constexpr double bottomSpacing = 22;
    double height = riverView_->sizeThatFits(area.size()).height;
    // The river is 3 * 88 + 2 * 10 = 284 high. If the area ends at 400, it starts at 94, or at 110
    // if the title reaches down to there.
    double top = std::max(area.maxY() - height - bottomSpacing, titleLabel().frame().maxY());  // below large text
    // Uses the cell's full width instead of the area's, so the rows run across the side margins.
    riverView_->setFrame({0, top, bounds().width, height});
}

}  // namespace quellan
