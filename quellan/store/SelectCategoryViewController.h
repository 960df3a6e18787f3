#pragma once

#include "platform/controllers/TableViewController.h"
#include "quellan/views/PresenterPage.h"

namespace velmora {
struct Artwork;
}

namespace quellan {

class SelectCategoryViewControllerDataSource {
public:
    virtual ~SelectCategoryViewControllerDataSource() = default;

    virtual int numberOfCategories() const = 0;
    virtual Ref<Artwork> categoryArtwork(int row) const = 0;
    virtual std::optional<std::string> categoryTitle(int row) const = 0;
    virtual bool isCategorySelected(int row) const = 0;
};

// A list of categories to choose one from. It closes by a choice, or without one.
class SelectCategoryViewController : public PresenterPage<ui::TableViewController> {
public:
    using DataSource = SelectCategoryViewControllerDataSource;

    SelectCategoryViewController(Ref<DataSource> dataSource, Ref<ArtworkLoader> artworkLoader);

    void setSelectionHandler(std::function<void(int row)> handler) { selectionHandler_ = std::move(handler); }

    // Over a page: beside the button, where there is room.
    void presentFrom(const Ref<ui::BarButtonItem>& anchor, ui::ViewController& page);
    void dismissSelf();

    int numberOfItems(ui::CollectionView&, int) override { return dataSource_->numberOfCategories(); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didEndDisplayingCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

private:
    const Ref<DataSource> dataSource_;
    std::function<void(int)> selectionHandler_;  // until it closes
};

}  // namespace quellan
