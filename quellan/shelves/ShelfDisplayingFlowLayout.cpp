#include "quellan/shelves/ShelfDisplayingFlowLayout.h"

#include <algorithm>

#include "platform/lists/ReusableView.h"

namespace quellan {

ShelfDisplayingFlowLayout::ShelfDisplayingFlowLayout() {
    registerDecoration(shelfBackgroundReusableViewKind, ui::ReusableView::cellClass);
}

Ref<CollectionViewDelegateShelfDisplayingFlowLayout> ShelfDisplayingFlowLayout::shelfDelegate() const {
    if (!collectionView()) return nullptr;
    return ui::as<CollectionViewDelegateShelfDisplayingFlowLayout>(collectionView()->delegate().lock());
}

// Columns.

void ShelfDisplayingFlowLayout::prepare() {
    FlowLayout::prepare();
    prepareMultiColumnLayout();
}

void ShelfDisplayingFlowLayout::prepareMultiColumnLayout() {
    multiColumnOrigins_.clear();
    auto delegate = shelfDelegate();
    if (!delegate) return;
    ui::CollectionView& list = *collectionView();
    for (int section = 0; section < list.numberOfSections(); ++section) {
        if (!delegate->shouldLayoutManageMultiColumn(list, *this, section)) continue;
        int columns = delegate->multiColumnCount(list, *this, section);
        if (columns > 1) multiColumnOrigins_[section] = gridOrigins(*delegate, section, columns);
    }
}

// Rows touch, each as high as its tallest item. The first stands where the flow has put it.
std::vector<ui::Point> ShelfDisplayingFlowLayout::gridOrigins(CollectionViewDelegateShelfDisplayingFlowLayout& delegate,
                                                              int section, int columns) {
    ui::CollectionView& list = *collectionView();
    double left = delegate.insetForSection(list, *this, section).value_or(ui::EdgeInsets()).left;
    double gap = delegate.totalMultiColumnMargin(list, *this, section) / (columns - 1);
    std::vector<ui::Point> origins;
    double top = 0, bottom = 0;
    for (int item = 0; item < list.numberOfItems(section); ++item) {
        ui::Rect frame = FlowLayout::layoutAttributesForItem({section, item})->frame;
        int column = item % columns;
        if (item == 0) bottom = frame.y;
        if (column == 0) top = bottom;
        origins.push_back({left + column * (frame.width + gap), top});
        bottom = std::max(bottom, top + frame.height);
    }
    return origins;
}

std::optional<ui::Point> ShelfDisplayingFlowLayout::multiColumnOrigin(ui::IndexPath item) const {
    auto section = multiColumnOrigins_.find(item.section);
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
        if (element.category == ui::ElementCategory::cell) sections.insert(element.indexPath.section);
    }
    return sections;
}

std::optional<ui::LayoutAttributes> ShelfDisplayingFlowLayout::shelfBackgroundLayoutAttributes(ui::IndexPath path) {
    auto delegate = shelfDelegate();
    if (!delegate || !delegate->shouldProvideBackground(*collectionView(), *this, path.section)) return {};
    auto item = FlowLayout::layoutAttributesForItem(path);
    if (!item) return {};
    ui::EdgeInsets inset = delegate->insetForBackground(*collectionView(), *this, path.section);
    return ui::LayoutAttributes{.category = ui::ElementCategory::decoration,
                                .kind = shelfBackgroundReusableViewKind,
                                .indexPath = path,
                                .frame = {0, item->frame.y - inset.top, collectionView()->bounds().width,
                                          item->frame.height + inset.top + inset.bottom},
                                .zIndex = -1};
}

std::optional<std::vector<ui::LayoutAttributes>> ShelfDisplayingFlowLayout::layoutAttributesForElements(
    const ui::Rect& rect) {
    auto elements = FlowLayout::layoutAttributesForElements(rect);
    std::vector<ui::LayoutAttributes> backgrounds;
    for (auto& element : *elements) {
        if (element.category != ui::ElementCategory::cell) continue;
        if (auto background = shelfBackgroundLayoutAttributes(element.indexPath)) backgrounds.push_back(*background);
        if (auto origin = multiColumnOrigin(element.indexPath)) element.frame = {*origin, element.frame.size()};
    }
    elements->insert(elements->end(), backgrounds.begin(), backgrounds.end());
    return elements;
}

std::optional<ui::LayoutAttributes> ShelfDisplayingFlowLayout::layoutAttributesForItem(ui::IndexPath path) {
    auto item = FlowLayout::layoutAttributesForItem(path);
    if (!item) return {};
    if (auto origin = multiColumnOrigin(path)) item->frame = {*origin, item->frame.size()};
    return item;
}

std::optional<ui::LayoutAttributes> ShelfDisplayingFlowLayout::layoutAttributesForDecorationView(ui::ElementKind kind,
                                                                                                 ui::IndexPath path) {
    if (kind == shelfBackgroundReusableViewKind) return shelfBackgroundLayoutAttributes(path);
    return FlowLayout::layoutAttributesForDecorationView(kind, path);
}

}  // namespace quellan
