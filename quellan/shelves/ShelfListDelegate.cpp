/*
 * Answers the list's and layout's calls by passing them to the data source, together with the page
 * and the artwork loader. On top of that, it registers displayed cells for context action previews
 * except while the page is being edited, hides the separator of a header at the very top, and
 * prefetches artwork. The list counts a horizontal shelf as one item, whereas the presenter
 * numbers the items inside it, so some methods here translate between the two kinds of path.
 */
#include "quellan/shelves/ShelfListDelegate.h"

#include "kit/models/EpisodeLockup.h"
#include "platform/controllers/ViewController.h"
#include "quellan/shelves/ContextActionPreviewing.h"
#include "quellan/shelves/ShelfContentType+ModelView.h"

namespace quellan {

// Content.

int ShelfListDelegate::numberOfSections(ui::CollectionView&) { return presenter().sectionCount(); }

int ShelfListDelegate::numberOfItems(ui::CollectionView&, int section) { return dataSource_->numberOfItems(section); }

Ref<ui::CollectionViewCell> ShelfListDelegate::cellForItem(ui::CollectionView& list, ui::IndexPath path) {
    return dataSource_->cellForItem(path, list);
}

Ref<ui::ReusableView> ShelfListDelegate::viewForSupplementary(ui::CollectionView& list, ui::ElementKind kind,
                                                              ui::IndexPath path) {
    return dataSource_->viewForSupplementaryElement(kind, path, list);
}

void ShelfListDelegate::willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) {
    dataSource_->willDisplay(cell, path, *artworkLoader_, page_, list);
    // Cells first displayed during editing are not registered here. didSetEditing() does it for
    // those still visible when editing ends.
    if (!isBeingEdited(list)) registerForContextActionPreviewing(controller_, cell, path, presenter());
}

void ShelfListDelegate::didEndDisplayingCell(ui::CollectionView& list, ui::CollectionViewCell& cell,
                                             ui::IndexPath path) {
    // Runs during editing too, whether or not the cell was registered.
    unregisterForContextActionPreviewing(controller_, &cell);
    dataSource_->didEndDisplaying(cell, path, *artworkLoader_, list);
}

bool ShelfListDelegate::isBeingEdited(const ui::CollectionView& list) const {
    // Either the list or its controller can be in editing mode, and one of them is enough to turn
    // previews off.
    return list.isEditing() || controller_.isEditing();
}

void ShelfListDelegate::didSetEditing(ui::CollectionView& list) {
    if (isBeingEdited(list)) return unregisterForContextActionPreviewing(controller_, nullptr);
    // When editing ends, visible cells are registered here, because willDisplayCell() does not run
    // again for cells that are already on screen.
    for (ui::IndexPath path : list.indexPathsForVisibleItems()) {
        if (auto cell = list.cellForItem(path))
            registerForContextActionPreviewing(controller_, *cell, path, presenter());
    }
}

void ShelfListDelegate::willDisplaySupplementary(ui::CollectionView& list, ui::ReusableView& view, ui::ElementKind kind,
                                                 ui::IndexPath path) {
    // The data source goes first, since the header's style is read below to decide on the
    // separator.
    dataSource_->willDisplaySupplementary(view, kind, path.section, page_);
    auto* header = dynamic_cast<TitleHeaderView*>(&view);
    if (!header) return;
    auto place = list.collectionViewLayout()->layoutAttributesForSupplementaryView(kind, path);
    // Only a header at y = 0 is affected. If a new section pushes it down to y = 44,
    // neighborsDidChange() runs this method again and the separator returns, provided that the
    // style has one.
    bool isBelowLine = hidesFirstSeparator() && place && place->frame.y == 0;
    header->setHasSeparator(header->style().hasSeparator && !isBelowLine);
}

void ShelfListDelegate::didSelectItem(ui::CollectionView& list, ui::IndexPath path) {
    // Both paths are equal for an item of the list itself. Taps inside a horizontal shelf reach
    // the data source through the handler set in showHorizontalShelf(), with two different paths.
    dataSource_->didSelectItem(path, path, list);
}

// Called by the layout after an update. Displays the visible headers again, since one may have
// moved to or from the top, and then updates the cells whose place in the last line has changed.
// Headers without a current path are skipped.
void ShelfListDelegate::neighborsDidChange(ui::CollectionView& list) {
    for (const auto& header : list.visibleSupplementaryViews(ui::sectionHeader)) {
        if (auto path = list.indexPath(*header)) willDisplaySupplementary(list, *header, ui::sectionHeader, *path);
    }
    dataSource_->updateLastItems(page_, list);
}

// Items of horizontal shelves.

ui::IndexPath ShelfListDelegate::pathInList(ui::IndexPath inPresenter) const {
    // Item {4, 7} of a horizontal shelf is inside the list's cell {4, 0}. In a vertical shelf, {4,
    // 7} stays as it is.
    return dataSource_->isHorizontalShelf(inPresenter.section) ? ui::IndexPath{inPresenter.section, 0} : inPresenter;
}

// Finds the cell of a single item, even one nested in a horizontal shelf. The result is null if
// the list has no cell at that path, or if the shelf cell has no inner view.
Ref<ui::CollectionViewCell> ShelfListDelegate::cellShowing(ui::IndexPath inPresenter, ui::CollectionView& list) const {
    auto cell = list.cellForItem(pathInList(inPresenter));
    auto shelf = ui::as<HorizontalShelfCollectionViewCell>(cell);
    if (!shelf) return cell;
    return shelf->shelfView() ? shelf->shelfView()->viewForItem(inPresenter.item) : nullptr;
}

void ShelfListDelegate::willDisplayShelfItem(HorizontalShelfCollectionViewCell& shelf, ui::CollectionViewCell& item,
                                             int index) {
    // The section comes from the shelf's own data source, as `index` only counts items within the
    // shelf. Without a data source there is no section to look up.
    if (!shelf.dataSource()) return;
    auto model = presenter().model({shelf.dataSource()->section(), index});
    // Only an EpisodeLockup is passed on as a model. Other models become null in the cast.
    registerForContextActionPreviewing(controller_, item, ui::as<EpisodeLockup>(model));
}

void ShelfListDelegate::didEndDisplayingShelfItem(HorizontalShelfCollectionViewCell&, ui::CollectionViewCell& item,
                                                  int) {
    unregisterForContextActionPreviewing(controller_, &item);
}

// Layout.

std::optional<ui::Size> ShelfListDelegate::sizeForItem(ui::CollectionView& list, ui::FlowLayout&, ui::IndexPath path) {
    return dataSource_->sizeForItem(path, page_, list);
}

// The data source returns plain values for this and the other measurements, so the optionals
// returned to the layout are always filled.
std::optional<ui::EdgeInsets> ShelfListDelegate::insetForSection(ui::CollectionView&, ui::FlowLayout&, int section) {
    return dataSource_->insetForSection(section, page_);
}

std::optional<double> ShelfListDelegate::minimumLineSpacing(ui::CollectionView&, ui::FlowLayout&, int section) {
    return dataSource_->minimumLineSpacing(section, page_);
}

std::optional<double> ShelfListDelegate::minimumInteritemSpacing(ui::CollectionView&, ui::FlowLayout&, int section) {
    return dataSource_->minimumInteritemSpacing(section, page_);
}

std::optional<ui::Size> ShelfListDelegate::headerSize(ui::CollectionView& list, ui::FlowLayout&, int section) {
    return dataSource_->referenceSizeForHeader(section, page_, list);
}

std::optional<ui::Size> ShelfListDelegate::footerSize(ui::CollectionView& list, ui::FlowLayout&, int section) {
    return dataSource_->referenceSizeForFooter(section, page_, list);
}

// Backgrounds and columns.

bool ShelfListDelegate::shouldProvideBackground(ui::CollectionView&, ui::FlowLayout&, int section) {
    // The same color fills the cells in the data source's willDisplay(), which falls back to white
    // where this method returns false.
    return presenter().shelfBackgroundColor(section).has_value();
}

ui::EdgeInsets ShelfListDelegate::insetForBackground(ui::CollectionView& list, ui::FlowLayout& layout, int section) {
    // Reuses the section's inset, so that the background also covers the space above the first
    // item and below the last one.
    return insetForSection(list, layout, section).value_or(ui::EdgeInsets());
}

bool ShelfListDelegate::shouldLayoutManageMultiColumn(ui::CollectionView&, ui::FlowLayout&, int section) {
    return dataSource_->shouldLayoutManageMultiColumn(section, page_.traitCollection());
}

double ShelfListDelegate::totalMultiColumnMargin(ui::CollectionView&, ui::FlowLayout&, int section) {
    // Types without a margin of their own get 0, which leaves no gaps between the columns.
    return layoutManagedMultiColumnMargin(presenter().contentType(section)).value_or(0);
}

int ShelfListDelegate::multiColumnCount(ui::CollectionView&, ui::FlowLayout&, int section) {
    // The qualification is required: the unqualified name would find this member instead of the
    // free function.
    return quellan::multiColumnCount(presenter().contentType(section));
}

// Artwork prefetching.

void ShelfListDelegate::prefetchItems(ui::CollectionView& list, const std::vector<ui::IndexPath>& paths) {
    // Groups the paths by section, so that each vertical shelf is prefetched in one call. For {1,
    // 0}, {1, 1} and {2, 0}, where section 2 is horizontal, section 1 is prefetched with two
    // models and section 2 with all items of its shelf. Paths without a model are dropped.
    std::map<int, std::vector<Ref<ModelProtocol>>> items;
    for (ui::IndexPath path : paths) {
        if (auto model = presenter().model(path)) items[path.section].push_back(model);
    }
    std::set<int> horizontal;
    for (const auto& [section, models] : items) {
        if (dataSource_->isHorizontalShelf(section)) {
            horizontal.insert(section);
        } else {
            prefetch(list, section, models);
        }
    }
    prefetchHorizontalShelves(list, horizontal);
}

void ShelfListDelegate::prefetchHorizontalShelves(ui::CollectionView& list, const std::set<int>& sections) {
    for (int section : sections) {
        auto shelf = presenter().shelf(section);
        // Tests the section again, so callers may also pass sections that are vertical or have no
        // shelf. Those are skipped.
        if (shelf && dataSource_->isHorizontalShelf(section)) prefetch(list, section, shelf->items);
    }
}

void ShelfListDelegate::prefetch(ui::CollectionView& list, int section, const std::vector<Ref<ModelProtocol>>& items) {
    ShelfContentType type = presenter().contentType(section);
    // registerCells() skips the same types, so there is no cell to prefetch for.
    if (!hasCells(type)) return;
    bool isHorizontal = dataSource_->isHorizontalShelf(section);
    // Size and axis both follow from whether the shelf is horizontal, so that the artwork is
    // requested for the layout in which the items will appear. For vertical shelves, this is the
    // axis that the data source's applyModel() uses.
    ui::Size fitting = dataSource_->fittingSize(type, isHorizontal, page_, list);
    auto axis = isHorizontal ? ModelViewLayoutAxis::horizontal : ModelViewLayoutAxis::vertical;
    modelViewType(type).prefetchArtwork(items, axis, fitting, page_, *artworkLoader_);
}

}  // namespace quellan
