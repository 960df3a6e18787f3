#pragma once

#include "kit/presenters/ShelfPresenter.h"
#include "platform/lists/CollectionView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/HorizontalShelfView.h"
#include "quellan/views/TitleHeaderView.h"

namespace quellan {

class HorizontalShelfCollectionViewCell;

// Provides a list with a presenter's shelves, each as a section. Forwards taps to the presenter.
//
// Does not cache the presenter's data. Pages pass themselves as `page`.
class ShelfDataSource : public ui::Object {
public:
    explicit ShelfDataSource(Ref<ShelfPresenter> presenter) : presenter_(std::move(presenter)) {}

    const Ref<ShelfPresenter>& presenter() const { return presenter_; }
    bool isPreparingNextPage() const { return isPreparingNextPage_; }  // adds a footer to the last section
    void setPreparingNextPage(bool isPreparing) { isPreparingNextPage_ = isPreparing; }

    // Registration. Required before the list displays any shelf.
    static void registerCells(const ShelfContentTypeSet& types, ui::CollectionView* list);
    static void registerSupplementaryViews(ui::CollectionView* list);

    // Cells. cellForItem() returns an empty cell; willDisplay() sets its content.
    int numberOfItems(int section) const;
    bool isHorizontalShelf(int section) const;  // such a shelf is a single item of the list
    virtual Ref<ui::CollectionViewCell> cellForItem(ui::IndexPath path, ui::CollectionView& list);
    virtual void willDisplay(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                             const PageTraitEnvironment& page, ui::CollectionView& list);
    virtual void didEndDisplaying(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                                  ui::CollectionView& list);

    // Updates visible cells that have become, or no longer are, the last ones of their section.
    void updateLastItems(const PageTraitEnvironment& page, ui::CollectionView& list);

    // Handles a tap. `shown` is the path in the list. In a horizontal shelf, `inPresenter` differs from it.
    virtual void didSelectItem(ui::IndexPath shown, ui::IndexPath inPresenter, ui::CollectionView& list);

    // Sizes.
    virtual bool isMultiColumn(ShelfContentType type, const ui::TraitCollection& traits) const;
    bool shouldLayoutManageMultiColumn(int section, const ui::TraitCollection& traits) const;
    ui::Size fittingSize(ShelfContentType type, bool isHorizontalShelf, const PageTraitEnvironment& page,
                         const ui::CollectionView& list) const;  // an item's maximum width; the list's height
    virtual ui::Size sizeForItem(ui::IndexPath path, const PageTraitEnvironment& page, ui::CollectionView& list);
    virtual ui::EdgeInsets insetForSection(int section, const PageTraitEnvironment& page);
    double bottomInset(int section, std::optional<int> next, const PageTraitEnvironment& page) const;
    virtual double minimumInteritemSpacing(int section, const PageTraitEnvironment& page);
    virtual double minimumLineSpacing(int section, const PageTraitEnvironment& page) { return 0; }

    // Headers, footers and backgrounds of sections.
    virtual ui::Size referenceSizeForHeader(int section, const PageTraitEnvironment& page, ui::CollectionView& list);
    ui::Size referenceSizeForFooter(int section, const PageTraitEnvironment& page,
                                    const ui::CollectionView& list) const;
    Ref<ui::ReusableView> viewForSupplementaryElement(ui::ElementKind kind, ui::IndexPath path,
                                                      ui::CollectionView& list);
    virtual void willDisplaySupplementary(ui::ReusableView& view, ui::ElementKind kind, int section,
                                          const PageTraitEnvironment& page);
    virtual TitleHeaderView::Style headerStyle(int section);

protected:
    struct Position {
        Ref<ui::CollectionView> list;
        ui::IndexPath path;
    };

    // The current position of a cell or header, nullopt if its list has removed it.
    static std::optional<Position> positionOf(const Weak<ui::ReusableView>& view);

    // Returns a tap handler for a cell or header, which calls `action` with the view's position at the time of the tap.
    // The handler does nothing once the list has removed the view.
    std::function<void()> atPositionOf(ui::ReusableView& view, std::function<void(const Position&)> action);

    enum class Direction { up = -1, down = 1 };

    std::optional<int> nearestShelf(int section, Direction direction) const;  // skips hidden shelves

private:
    bool isLastItem(ui::IndexPath path, const PageTraitEnvironment& page) const;  // in the last line of its section
    void showItem(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                  const PageTraitEnvironment& page, ui::CollectionView& list);
    void applyModel(ui::CollectionViewCell& cell, ModelProtocol& model, ui::IndexPath path,
                    const PageTraitEnvironment& page);
    void showHorizontalShelf(HorizontalShelfCollectionViewCell& cell, int section, ArtworkLoader& loader,
                             const PageTraitEnvironment& page, ui::CollectionView& list);
    void showHeader(TitleHeaderView& header, int section, const PageTraitEnvironment& page);
    std::optional<AccessoryType> headerAccessory(int section) const;

    const Ref<ShelfPresenter> presenter_;
    bool isPreparingNextPage_ = false;
    std::map<const ui::CollectionViewCell*, bool> isShownAsLast_;  // isLastItem() when the cell was configured

    // The scroll positions of horizontal shelves, restored when they appear again. The title distinguishes a shelf from
    // another one that has taken its section.
    using ShelfName = std::pair<int, std::optional<std::string>>;  // section and title
    std::map<ShelfName, HorizontalShelfView::ScrollPosition> scrollPositions_;
};

}  // namespace quellan
