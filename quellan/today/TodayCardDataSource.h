/*
 * Declares the data source that turns the sections of a TodayPagePresenter into the cells, sizes
 * and headers of a today page. It extends ShelfDataSource, which still handles the sections
 * without cards. Cells and overlays are reused separately: the list owns the reuse of cells, while
 * an overlay is on loan to a cell from willDisplay() until didEndDisplaying().
 */
#pragma once

#include "kit/presenters/TodayPagePresenter.h"
#include "quellan/shelves/ShelfDataSource.h"
#include "quellan/today/TodayCardCollectionViewCell.h"
#include "quellan/today/TodayCardOverlayReusePool.h"

namespace quellan {

// Lays out and fills the shelves of a today page: cards of alternating widths, and the same shelves as on other pages.
class TodayCardDataSource : public ShelfDataSource {
public:
    static void registerCards(ui::CollectionView& list);  // call in the page's prepareToDisplay()
    // `index` counts from 0 within the section, and `itemCount` must be at least 1.
    static TodayCardSizeCategory sizeCategory(int index, int itemCount, const PageTraitEnvironment& page);

    explicit TodayCardDataSource(Ref<TodayPagePresenter> presenter);

    // The cell is still without content; willDisplay() fills it.
    Ref<ui::CollectionViewCell> cellForItem(ui::IndexPath path, ui::CollectionView& list) override;
    void willDisplay(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                     const PageTraitEnvironment& page, ui::CollectionView& list) override;
    void didEndDisplaying(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                          ui::CollectionView& list) override;
    void didSelectItem(ui::IndexPath shown, ui::IndexPath inPresenter, ui::CollectionView& list) override;

    ui::Size sizeForItem(ui::IndexPath path, const PageTraitEnvironment& page, ui::CollectionView& list) override;
    ui::EdgeInsets insetForSection(int section, const PageTraitEnvironment& page) override;
    double minimumInteritemSpacing(int section, const PageTraitEnvironment& page) override;
    double minimumLineSpacing(int section, const PageTraitEnvironment& page) override;

    void willDisplaySupplementary(ui::ReusableView& view, ui::ElementKind kind, int section,
                                  const PageTraitEnvironment& page) override;
    TitleHeaderView::Style headerStyle(int section) override;

private:
    bool holdsCards(int section) const;
    // Null if the item isn't a card.
    Ref<TodayCard> cardAt(ui::IndexPath path) const;
    TodayCardSizeCategory sizeCategory(ui::IndexPath path, const PageTraitEnvironment& page) const;

    // The presenter that the base also gets, kept here with its specific type.
    const Ref<TodayPagePresenter> presenter_;
    // Holds the overlays that were taken off their cells, for use by later cards.
    TodayCardOverlayReusePool overlayReusePool_;
};

}  // namespace quellan
