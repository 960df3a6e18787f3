/*
 * Turns a presenter's shelves into list cells and keeps those cells current while they are on
 * screen. The list dequeues a cell through cellForItem(), then willDisplay() fills it, either with
 * one item's model or with a nested scrolling view for an entire horizontal shelf.
 * didEndDisplaying() undoes that work and stores the shelf's scroll position for its next
 * appearance. Two maps carry state between these calls, so a displayed cell needs both. Taps look
 * up the view's path when they happen, because a path captured at display time may have changed
 * since.
 */
#include "quellan/shelves/ShelfDataSource.h"

#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/shelves/HorizontalShelfCollectionViewCell.h"
#include "quellan/shelves/InfiniteScrollFooterView.h"
#include "quellan/shelves/PresenterShelfDataSource.h"
#include "quellan/shelves/ResizableCell.h"
#include "quellan/shelves/ShelfContentType+ModelView.h"
#include "quellan/video/VideoPlaybackCoordinator.h"
#include "quellan/views/ExpandableTextView.h"

namespace quellan {

// Registers up to two cells for a type: one for a single item and, if the type allows it, one that
// holds a horizontal shelf. The reuse identifiers must match those that cellForItem() dequeues. A
// null list and types without cells are skipped.
void ShelfDataSource::registerCells(const ShelfContentTypeSet& types, ui::CollectionView* list) {
    if (!list) return;
    for (ShelfContentType type : types) {
        if (!hasCells(type)) continue;
        list->registerCell(modelViewType(type), quellan::reuseIdentifier(type));
        if (canBeHorizontalShelf(type))
            list->registerCell(HorizontalShelfCollectionViewCell::cellClass,
                               HorizontalShelfCollectionViewCell::reuseIdentifier(type));
    }
}

int ShelfDataSource::numberOfItems(int section) const {
    // A hidden shelf keeps its section, with no items, so section numbers still match the
    // presenter's. A shelf with 12 rows gives 12 items if it is vertical, but 1 if it is
    // horizontal.
    if (presenter_->isShelfHidden(section)) return 0;
    return isHorizontalShelf(section) ? 1 : presenter_->numberOfRows(section);
}

bool ShelfDataSource::isHorizontalShelf(int section) const {
    return quellan::isHorizontalShelf(presenter_->contentType(section), presenter_->prefersHorizontalShelf(section));
}

Ref<ui::CollectionViewCell> ShelfDataSource::cellForItem(ui::IndexPath path, ui::CollectionView& list) {
    ShelfContentType type = presenter_->contentType(path.section);
    if (isHorizontalShelf(path.section))
        return list.dequeueCell(HorizontalShelfCollectionViewCell::reuseIdentifier(type), path);
    return list.dequeueCell(quellan::reuseIdentifier(type), path);
}

// Display.

void ShelfDataSource::willDisplay(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                                  const PageTraitEnvironment& page, ui::CollectionView& list) {
    // Set on each display, since a reused cell may still have the color of its previous shelf.
    cell.setBackgroundColor(presenter_->shelfBackgroundColor(path.section).value_or(ui::Color::white()));
    // The cell's own class decides, so the content fits the cell even if the presenter's answer
    // has changed since it was dequeued.
    if (auto* shelf = dynamic_cast<HorizontalShelfCollectionViewCell*>(&cell)) {
        showHorizontalShelf(*shelf, path.section, loader, page, list);
    } else {
        showItem(cell, path, loader, page, list);
    }
}

void ShelfDataSource::showHorizontalShelf(HorizontalShelfCollectionViewCell& cell, int section, ArtworkLoader& loader,
                                          const PageTraitEnvironment& page, ui::CollectionView& list) {
    ui::Size size = list.frame().size();
    int rows = presenter_->rowsPerColumn(section);
    cell.setScrollCoordinator(nearestVideoPlaybackCoordinator(list));
    // A reused cell already has a data source, which is moved to the new section before the cell
    // reloads from it.
    if (auto shelf = cell.dataSource()) {
        shelf->updateLayout(rows, section, size, page);
        cell.reloadData();
    } else {
        cell.setDataSource(make<PresenterShelfDataSource>(presenter_, loader, section, rows, size, page));
    }
    // Comes after the update above, because the key needs the title of the new section. Without
    // the default position, a reused cell would stay where its previous shelf had been scrolled.
    auto place = scrollPositions_.find({section, cell.dataSource()->title()});
    cell.shelfView()->setScrollPosition(place == scrollPositions_.end() ? HorizontalShelfView::ScrollPosition()
                                                                        : place->second);
    cell.setDidSelectHandler([self = Weak<ShelfDataSource>(this), shown = Weak<ui::ReusableView>(cell)](int item) {
        auto source = self.lock();
        auto position = positionOf(shown);
        // For item 5 of a shelf in section 3, the path in the list is {3, 0} and the one in the
        // presenter is {3, 5}.
        if (source && position) source->didSelectItem(position->path, {position->path.section, item}, *position->list);
        return true;
    });
}

void ShelfDataSource::showItem(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                               const PageTraitEnvironment& page, ui::CollectionView& list) {
    auto model = presenter_->model(path);
    // Also ensures that the cast to a reference in applyModel() succeeds, as it would throw for a
    // cell of another class.
    if (!model || !dynamic_cast<AnyModelView*>(&cell)) return;
    applyModel(cell, *model, path, page);
    fetchArtwork(model, cell, loader);
    registerVideo(cell);
    // The action can capture a plain `this`, because the handler from atPositionOf() holds a
    // strong reference while the action runs.
    if (auto* text = dynamic_cast<ExpandableTextCell*>(&cell)) {
        text->expandableTextView().setMoreTapHandler(atPositionOf(
            cell, [this](const Position& position) { didSelectItem(position.path, position.path, *position.list); }));
    }
    if (dynamic_cast<ResizableCell*>(&cell)) reloadWhenHeightChanges(cell, sizeForItem(path, page, list).height);
}

void ShelfDataSource::applyModel(ui::CollectionViewCell& cell, ModelProtocol& model, ui::IndexPath path,
                                 const PageTraitEnvironment& page) {
    bool isLast = isLastItem(path, page);
    // Recorded on each configuration, including those by updateLastItems(), which compares this
    // value with the current one to find outdated cells.
    isShownAsLast_[&cell] = isLast;
    dynamic_cast<AnyModelView&>(cell).applyModel(model, ModelViewLayoutAxis::vertical, isLast,
                                                 presenter_->presentationHints(path.section), page);
}

// Skips cells whose class no longer fits their item: the list is about to replace them.
void ShelfDataSource::updateLastItems(const PageTraitEnvironment& page, ui::CollectionView& list) {
    for (ui::IndexPath path : list.indexPathsForVisibleItems()) {
        auto cell = list.cellForItem(path);
        // Covers null cells and horizontal shelves as well: applyModel() adds neither to the map,
        // so they are skipped below.
        auto shown = isShownAsLast_.find(cell.get());
        auto model = presenter_->model(path);
        if (!model || shown == isShownAsLast_.end() || shown->second == isLastItem(path, page)) continue;
        ShelfContentType type = presenter_->contentType(path.section);
        if (hasCells(type) && cell->reuseIdentifier() == quellan::reuseIdentifier(type))
            applyModel(*cell, *model, path, page);
    }
}

void ShelfDataSource::didEndDisplaying(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                                       ui::CollectionView&) {
    auto* shelf = dynamic_cast<HorizontalShelfCollectionViewCell*>(&cell);
    // Uses the same kind of key as showHorizontalShelf(), which looks the position up when the
    // shelf returns.
    if (shelf && shelf->dataSource())
        scrollPositions_[{path.section, shelf->dataSource()->title()}] = shelf->shelfView()->scrollPosition();
    // The key is a plain address, so it must not outlive the cell's time on screen.
    isShownAsLast_.erase(&cell);
    forgetArtworkFetch(cell, loader);
    unregisterVideo(cell);
    if (auto* resizable = dynamic_cast<ResizableCell*>(&cell)) resizable->setIntrinsicSizeChangeHandler(nullptr);
}

// Taps.

std::optional<ShelfDataSource::Position> ShelfDataSource::positionOf(const Weak<ui::ReusableView>& weakView) {
    auto view = weakView.lock();
    // The view must be a direct subview of the list. A destroyed or detached view gives a null
    // list, and then nullopt.
    Ref<ui::CollectionView> list = view ? dynamic_cast<ui::CollectionView*>(view->superview()) : nullptr;
    auto path = list ? list->indexPath(*view) : std::nullopt;
    return path ? std::optional(Position{list, *path}) : std::nullopt;
}

std::function<void()> ShelfDataSource::atPositionOf(ui::ReusableView& view,
                                                    std::function<void(const Position&)> action) {
    return [weakSelf = Weak<ShelfDataSource>(this), view = Weak<ui::ReusableView>(view), action = std::move(action)] {
        auto self = weakSelf.lock();
        auto position = positionOf(view);
        if (self && position) action(*position);
    };
}

void ShelfDataSource::didSelectItem(ui::IndexPath shown, ui::IndexPath inPresenter, ui::CollectionView& list) {
    // Both references last until the end of the method, which still uses the list after the
    // presenter's call.
    Ref<ui::Object> self(this), keptList(list);  // the presenter may close the page
    auto cell = list.cellForItem(shown);
    auto model = presenter_->model(inPresenter);
    if (auto view = ui::as<AnyModelView>(cell); view && model) view->didSelectModel(*model);
    presenter_->didSelectItem(inPresenter);
    // If the tap inserts a section above {2, 1}, the cell is now at {3, 1}, and that path is
    // deselected. `shown` is the fallback when the cell was not available or has no path any more.
    list.deselectItem(cell ? list.indexPath(*cell).value_or(shown) : shown, true);  // the cell's path may have changed
}

}  // namespace quellan
