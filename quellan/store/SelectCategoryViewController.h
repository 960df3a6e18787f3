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

// Lets the user choose a category, and closes after the choice or by its Cancel button.
class SelectCategoryViewController : public PresenterPage<ui::TableViewController> {
public:
    using DataSource = SelectCategoryViewControllerDataSource;

    SelectCategoryViewController(Ref<DataSource> dataSource, Ref<ArtworkLoader> artworkLoader);

    void setSelectionHandler(std::function<void(int row)> handler) { selectionHandler_ = std::move(handler); }

    // Presents this page over `page`: in wide windows as a popover at the button.
    void presentFrom(const Ref<ui::BarButtonItem>& anchor, ui::ViewController& page);
    void dismissSelf();

    int numberOfItems(ui::CollectionView&, int) override { return dataSource_->numberOfCategories(); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didEndDisplayingCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

private:
    const Ref<DataSource> dataSource_;
    std::function<void(int)> selectionHandler_;  // null after dismissSelf()
};

}  // namespace quellan
