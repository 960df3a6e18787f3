/*
 * Declares a card that is also the data source of the river it contains. Calls go both ways: the
 * card tells the river to reload, and the river asks the card for views and their content.
 */
#pragma once

#include "quellan/today/RiverView.h"
#include "quellan/today/TodayCardCollectionViewCell.h"

namespace quellan {

// A card with slowly moving rows of app icons.
class RiverTodayCardCollectionViewCell
    : public TodayCardCollectionViewCell<RiverTodayCardCollectionViewCell, TodayCardMediaRiver>,
      public virtual RiverRowDataSource {
public:
    static const TodayCardClass cellClass;
    static constexpr ui::Size itemSize{88, 88};

    RiverTodayCardCollectionViewCell();

    RiverView& riverView() const { return *riverView_; }

    void apply(const TodayCard& card, const TodayCardMediaRiver& media, TodayCardSizeCategory category,
               const PageTraitEnvironment& page, ArtworkLoader& loader);
    void forgetArtworkFetch(ArtworkLoader& loader) override;

    int numberOfItems() const override { return int(lockups_.size()); }
    Ref<ui::View> makeView() override;
    void fill(ui::View& view, int index) override;

protected:
    void layoutMedia(const ui::Rect& area) override;

private:
    // The indexes passed to fill() refer to this list.
    std::vector<Ref<Lockup>> lockups_;
    // Null before the first apply() and after forgetArtworkFetch().
    Ref<ArtworkLoader> artworkLoader_;
    const Ref<RiverView> riverView_;
};

}  // namespace quellan
