#pragma once

#include "kit/artwork/ArtworkLoader.h"
#include "quellan/shelves/CollectionViewTableFlowLayout.h"
#include "quellan/shelves/HorizontalShelfCollectionViewCell.h"
#include "quellan/shelves/ShelfDataSource.h"

namespace quellan {

// Answers a list of shelves, as a part of its page or beside it: all that the list asks goes to the shelves' data
// source. Pages override what they show differently.
class ShelfListDelegate : public virtual ui::CollectionViewDataSource,
                          public virtual ui::PrefetchDataSource,
                          public virtual CollectionViewDelegateTableFlowLayout,
                          public virtual HorizontalShelfCollectionViewCellDelegate {
public:
    int numberOfSections(ui::CollectionView& list) override;
    int numberOfItems(ui::CollectionView& list, int section) override;
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    Ref<ui::ReusableView> viewForSupplementary(ui::CollectionView& list, ui::ElementKind kind,
                                               ui::IndexPath path) override;

    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didEndDisplayingCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void willDisplaySupplementary(ui::CollectionView& list, ui::ReusableView& view, ui::ElementKind kind,
                                  ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout&, ui::IndexPath path) override;
    std::optional<ui::EdgeInsets> insetForSection(ui::CollectionView&, ui::FlowLayout&, int section) override;
    std::optional<double> minimumLineSpacing(ui::CollectionView&, ui::FlowLayout&, int section) override;
    std::optional<double> minimumInteritemSpacing(ui::CollectionView&, ui::FlowLayout&, int section) override;
    std::optional<ui::Size> headerSize(ui::CollectionView& list, ui::FlowLayout&, int section) override;
    std::optional<ui::Size> footerSize(ui::CollectionView& list, ui::FlowLayout&, int section) override;

    bool shouldProvideBackground(ui::CollectionView&, ui::FlowLayout&, int section) override;
    ui::EdgeInsets insetForBackground(ui::CollectionView& list, ui::FlowLayout& layout, int section) override;
    bool shouldLayoutManageMultiColumn(ui::CollectionView&, ui::FlowLayout&, int section) override;
    double totalMultiColumnMargin(ui::CollectionView&, ui::FlowLayout&, int section) override;
    int multiColumnCount(ui::CollectionView&, ui::FlowLayout&, int section) override;
    double heightForGlobalHeaderView(ui::CollectionView&, ui::FlowLayout&) override { return 0; }

    void neighboursDidChange(ui::CollectionView& list) override;  // what is on screen is styled again

    void prefetchItems(ui::CollectionView& list, const std::vector<ui::IndexPath>& paths) override;

    void willDisplayShelfItem(HorizontalShelfCollectionViewCell& shelf, ui::CollectionViewCell& item,
                              int index) override;
    void didEndDisplayingShelfItem(HorizontalShelfCollectionViewCell& shelf, ui::CollectionViewCell& item,
                                   int index) override;

protected:
    // The page outlives its list.
    template <class Page>
    ShelfListDelegate(Ref<ShelfDataSource> dataSource, Ref<ArtworkLoader> artworkLoader, Page& page)
        : dataSource_(std::move(dataSource)),
          artworkLoader_(std::move(artworkLoader)),
          page_(page),
          controller_(page) {}

    ShelfDataSource& shelfDataSource() const { return *dataSource_; }
    virtual bool hasLineAbove() const { return false; }  // so that the first header needs none

    // Presenters know each item by its own path. In the list a row that scrolls sideways is a single item.
    ui::IndexPath pathInList(ui::IndexPath inPresenter) const;
    Ref<ui::CollectionViewCell> cellShowing(ui::IndexPath inPresenter, ui::CollectionView& list) const;  // or none

    // When the user begins or ends editing the list. Until the end a press on an episode offers no actions.
    void didSetEditing(ui::CollectionView& list);

    // After a reload: what stands to the right of the screen is only fetched when it is scrolled to.
    void prefetchHorizontalShelves(ui::CollectionView& list, const std::set<int>& sections);

private:
    const ShelfPresenter& presenter() const { return *dataSource_->presenter(); }
    bool isBeingEdited(const ui::CollectionView& list) const;
    void prefetch(ui::CollectionView& list, int section, const std::vector<Ref<ModelProtocol>>& items);

    const Ref<ShelfDataSource> dataSource_;
    const Ref<ArtworkLoader> artworkLoader_;
    const PageTraitEnvironment& page_;
    ui::ViewController& controller_;
};

}  // namespace quellan
