#pragma once

#include "kit/artwork/ArtworkLoader.h"
#include "quellan/shelves/CollectionViewTableFlowLayout.h"
#include "quellan/shelves/HorizontalShelfCollectionViewCell.h"
#include "quellan/shelves/ShelfDataSource.h"

namespace quellan {

// Base of pages that are data source and delegate of their own list of shelves. Forwards most calls to a
// ShelfDataSource. Pages can override each function.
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

    void neighborsDidChange(ui::CollectionView& list) override;  // updates visible headers and last items

    void prefetchItems(ui::CollectionView& list, const std::vector<ui::IndexPath>& paths) override;

    void willDisplayShelfItem(HorizontalShelfCollectionViewCell& shelf, ui::CollectionViewCell& item,
                              int index) override;
    void didEndDisplayingShelfItem(HorizontalShelfCollectionViewCell& shelf, ui::CollectionViewCell& item,
                                   int index) override;

protected:
    // `page` is the derived page itself.
    template <class Page>
    ShelfListDelegate(Ref<ShelfDataSource> dataSource, Ref<ArtworkLoader> artworkLoader, Page& page)
        : dataSource_(std::move(dataSource)),
          artworkLoader_(std::move(artworkLoader)),
          page_(page),
          controller_(page) {}

    ShelfDataSource& shelfDataSource() const { return *dataSource_; }
    virtual bool hidesFirstSeparator() const { return false; }  // true: the first header has no separator

    // Presenters have a path for each item, whereas in the list, a horizontal shelf is a single item.
    ui::IndexPath pathInList(ui::IndexPath inPresenter) const;
    Ref<ui::CollectionViewCell> cellShowing(ui::IndexPath inPresenter, ui::CollectionView& list) const;  // or null

    // Call when editing of the list begins or ends. During editing, a press on an episode offers no actions.
    void didSetEditing(ui::CollectionView& list);

    // Loads the artwork of all items of these shelves. Call after a reload: otherwise, the artwork of off-screen items
    // is not loaded before they appear.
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
