/*
 * Extends a flow layout with background strips behind items and with grids whose columns have
 * fixed gaps. prepare() asks the delegate about each section and caches the background insets and
 * grid origins. The queries then start from the base class's frames and apply the cached values,
 * so the caches must be filled before a query. Without a suitable delegate both caches stay empty,
 * and the base class's frames are returned unchanged. Once an update of the list is finished, the
 * delegate is told to refresh the neighbors of what changed.
 */
#include "quellan/shelves/ShelfDisplayingFlowLayout.h"

#include <algorithm>

#include "platform/graphics/Pixels.h"
#include "platform/lists/ReusableView.h"

namespace quellan {

ShelfDisplayingFlowLayout::ShelfDisplayingFlowLayout() {
    registerDecoration(shelfBackgroundReusableViewKind, ui::ReusableView::cellClass);
}

// Null without a list, or if the list's delegate is gone or has another type. A non-null result
// therefore implies that collectionView() is not null either, which the callers rely on.
Ref<ShelfDisplayingFlowLayout::Delegate> ShelfDisplayingFlowLayout::shelfDelegate() const {
    return collectionView() ? ui::as<Delegate>(collectionView()->delegate().lock()) : nullptr;
}

void ShelfDisplayingFlowLayout::finalizeCollectionViewUpdates() {
    FlowLayout::finalizeCollectionViewUpdates();
    if (auto delegate = shelfDelegate()) delegate->neighborsDidChange(*collectionView());
}

// Preparation.

void ShelfDisplayingFlowLayout::prepare() {
    // The base class goes first, because gridOrigins() reads its frames. Clearing before the early
    // return drops the values of sections that no longer have a background or grid.
    FlowLayout::prepare();
    backgroundInsets_.clear();
    multiColumnOrigins_.clear();
    auto delegate = shelfDelegate();
    if (!delegate) return;
    ui::CollectionView& list = *collectionView();
    for (int section = 0; section < list.numberOfSections(); ++section) {
        if (delegate->shouldProvideBackground(list, *this, section))
            backgroundInsets_[section] = delegate->insetForBackground(list, *this, section);
        if (!delegate->shouldLayoutManageMultiColumn(list, *this, section)) continue;
        int columns = delegate->multiColumnCount(list, *this, section);
        // A single column stays with the base class's layout. It would also make gridOrigins()
        // divide by zero, as that method divides by columns - 1.
        if (columns > 1) multiColumnOrigins_[section] = gridOrigins(*delegate, section, columns);
    }
}

// Each line is as high as its tallest item, without space between lines. The first line starts as in FlowLayout.
std::vector<ui::Point> ShelfDisplayingFlowLayout::gridOrigins(Delegate& delegate, int section, int columns) {
    ui::CollectionView& list = *collectionView();
    ui::EdgeInsets inset = delegate.insetForSection(list, *this, section).value_or(ui::EdgeInsets());
    ui::Rect room = ui::Rect({}, list.bounds().size()).inset({0, inset.left, 0, inset.right});
    // With 3 columns and a total margin of 32, each gap is 16. Items 100 wide in a room starting
    // at x = 20 are then placed at 20, 136 and 252. Columns line up only if all items have the
    // same width.
    double gap = delegate.totalMultiColumnMargin(list, *this, section) / (columns - 1);
    std::vector<ui::Point> origins;
    double top = 0, bottom = 0;
    for (int item = 0; item < list.numberOfItems(section); ++item) {
        ui::Rect frame = FlowLayout::layoutAttributesForItem({section, item})->frame;
        int column = item % columns;
        // Must precede the next line, which takes `bottom` as the top of a new line. If the first
        // item is at y = 10 and the heights in 3 columns are 50, 80 and 60, `bottom` grows to 60,
        // then 90, and stays there. Item 3 starts the second line at 90.
        if (item == 0) bottom = frame.y;
        if (column == 0) top = bottom;
        ui::Rect place({room.x + column * (frame.width + gap), top}, frame.size());
        origins.push_back(ui::mirrored(place, room, list.layoutDirection()).origin());
        bottom = std::max(bottom, top + frame.height);
    }
    return origins;
}

std::optional<ui::Point> ShelfDisplayingFlowLayout::multiColumnOrigin(ui::IndexPath item) const {
    auto section = multiColumnOrigins_.find(item.section);
    // Items beyond the cached origins get nullopt, so the callers keep the base class's frame for
    // them.
    if (section == multiColumnOrigins_.end() || item.item >= int(section->second.size())) return {};
    return section->second[item.item];
}

// Queries.

std::set<int> ShelfDisplayingFlowLayout::visibleSections() {
    std::set<int> sections;
    if (!collectionView()) return sections;
    auto elements = layoutAttributesForElements(collectionView()->visibleBounds());
    if (!elements) return sections;
    for (const auto& element : *elements) {
        // Headers and footers do not count, so a section showing only its header is left out.
        if (element.category == ui::ElementCategory::cell) sections.insert(element.indexPath.section);
    }
    return sections;
}

std::optional<ui::LayoutAttributes> ShelfDisplayingFlowLayout::shelfBackgroundLayoutAttributes(ui::IndexPath path) {
    auto item = FlowLayout::layoutAttributesForItem(path);
    auto inset = backgroundInsets_.find(path.section);
    if (!item || inset == backgroundInsets_.end()) return {};
    // An item at y = 100 with height 50 and insets of 8 and 12 gets a strip from y = 92 with
    // height 70. The strip spans the list's full width, so the left and right insets are unused.
    // The negative zIndex puts it behind the cells.
    const auto& [top, left, bottom, right] = inset->second;
    return ui::LayoutAttributes{
        .category = ui::ElementCategory::decoration,
        .kind = shelfBackgroundReusableViewKind,
        .indexPath = path,
        .frame = {0, item->frame.y - top, collectionView()->bounds().width, top + item->frame.height + bottom},
        .zIndex = -1};
}

// Queries the base class for a larger area, since backgrounds extend beyond their items, and grids move their items.
std::optional<std::vector<ui::LayoutAttributes>> ShelfDisplayingFlowLayout::layoutAttributesForElements(
    const ui::Rect& rect) {
    // Needed this early because the insets are read before the base class is queried.
    prepareIfNeeded();
    double above = 0, below = 0;
    for (const auto& [section, inset] : backgroundInsets_) {
        // The insets swap sides: an item above `rect` reaches into it with its bottom inset. With
        // a bottom inset of 20 and `rect` starting at y = 500, an item ending at 485 has a
        // background down to 505, so the search starts at 480.
        above = std::max(above, inset.bottom);
        below = std::max(below, inset.top);
    }
    double width = FlowLayout::collectionViewContentSize().width;
    ui::Rect wider = rect.united({0, rect.y - above, width, above + rect.height + below});

    std::vector<ui::LayoutAttributes> elements, backgrounds;
    auto addTo = [&](auto& list, const ui::LayoutAttributes& element) {
        // Drops what only the larger search area brought in. A cell and its background are tested
        // separately, so a background can be returned without its cell.
        if (element.frame.intersects(rect)) list.push_back(element);
    };
    auto flow = FlowLayout::layoutAttributesForElements(wider);
    for (auto& element : *flow) {
        if (element.category == ui::ElementCategory::cell) {
            if (auto background = shelfBackgroundLayoutAttributes(element.indexPath)) addTo(backgrounds, *background);
            if (auto origin = multiColumnOrigin(element.indexPath)) element.frame = {*origin, element.frame.size()};
        }
        addTo(elements, element);
    }
    elements.insert(elements.end(), backgrounds.begin(), backgrounds.end());
    return elements;
}

std::optional<ui::LayoutAttributes> ShelfDisplayingFlowLayout::layoutAttributesForItem(ui::IndexPath path) {
    auto item = FlowLayout::layoutAttributesForItem(path);
    if (!item) return {};
    // Applies the same origin as layoutAttributesForElements(), so that both queries agree on an
    // item's frame.
    if (auto origin = multiColumnOrigin(path)) item->frame = {*origin, item->frame.size()};
    return item;
}

std::optional<ui::LayoutAttributes> ShelfDisplayingFlowLayout::layoutAttributesForDecorationView(ui::ElementKind kind,
                                                                                                 ui::IndexPath path) {
    if (kind == shelfBackgroundReusableViewKind) return shelfBackgroundLayoutAttributes(path);
    return FlowLayout::layoutAttributesForDecorationView(kind, path);
}

}  // namespace quellan
