/*
 * Computes the frames of a list whose items flow into lines and whose sections are stacked along
 * the scroll direction. prepare() reads counts, spacings and sizes, breaks sections into lines and
 * stacks them; the queries call prepareIfNeeded() first and then build frames from the stored
 * result. What is stored per section is in vertical axes, so a horizontal list differs only where
 * values come in and go out. Lines are measured from the top of their section, so a section can
 * move without being broken into lines again.
 */
#include "platform/lists/FlowLayout.h"

#include <algorithm>

#include "platform/base/ScopedFlag.h"
#include "platform/graphics/Pixels.h"
#include "platform/lists/ListChanges.h"

namespace ui {

namespace {

// Widths that were calculated as fractions of a line still fit into it, despite rounding errors.
constexpr double tolerance = 0.01;

// All calculations are for vertical scrolling. For horizontal scrolling, the axes of input and results are exchanged.
Size exchanged(Size size) { return {size.height, size.width}; }
// Exchanging twice restores the original, so one function serves both the queried area and the
// resulting frames: {10, 20, 30, 40} becomes {20, 10, 40, 30} and back.
Rect exchanged(const Rect& rect) { return {rect.y, rect.x, rect.height, rect.width}; }
EdgeInsets exchanged(const EdgeInsets& insets) { return {insets.left, insets.top, insets.right, insets.bottom}; }

}  // namespace

// `size` is already exchanged for horizontal scrolling. `x` is set by spread() and includes the
// section's left inset.
struct FlowLayout::Item {
    Size size;
    double x = 0;
};

// A line stores only where it begins. It ends before the first item of the next line or, for the
// last line, with the section's last item.
struct FlowLayout::Line {
    int firstItem;
    double y, end;  // from the section's top
};

// `y` is the section's top in the content. `height` covers the header, insets, lines and footer.
struct FlowLayout::Section {
    double y = 0, height = 0;
    double headerHeight = 0, footerHeight = 0;
    EdgeInsets inset;
    double lineSpacing = 0, itemSpacing = 0;
    std::vector<Item> items;
    std::vector<Line> lines;

    int count() const { return int(items.size()); }
    void breakIntoLines(double width, int mostItems);
    int itemsFrom(int first, double width, int mostItems) const;
    void spread(int first, int end, double width, int mostItems);
};

// With a header of 20, a top inset of 10, a line spacing of 5 and items 40 high, the first line
// spans 30 to 70 and the second 75 to 115. A section without items gets no lines, but keeps its
// header, insets and footer.
void FlowLayout::Section::breakIntoLines(double width, int mostItems) {
    width -= inset.left + inset.right;
    double bottom = headerHeight + inset.top;
    int count = 0;
    // This pass only counts the lines. It must break them with the same arguments as the pass
    // below, or the reserved size would not match.
    for (int first = 0; first < int(items.size()); ++count) first = itemsFrom(first, width, mostItems);
    lines.clear();
    lines.reserve(count);  // growing it step by step would use twice the memory
    for (int first = 0; first < int(items.size());) {
        int end = itemsFrom(first, width, mostItems);
        spread(first, end, width, mostItems);
        double y = lines.empty() ? bottom : bottom + lineSpacing;
        double lineHeight = 0;
        // The tallest item determines the height of the line; shorter ones start at the line's
        // top.
        for (int i = first; i < end; ++i) lineHeight = std::max(lineHeight, items[i].size.height);
        bottom = y + lineHeight;
        lines.push_back({first, y, bottom});
        first = end;
    }
    height = bottom + inset.bottom + footerHeight;
}

// The index after the last item of the line that begins with `first`.
int FlowLayout::Section::itemsFrom(int first, double width, int mostItems) const {
    // The first item is taken without a check. An item wider than the line therefore gets a line
    // of its own, and the loops in breakIntoLines() always advance.
    double used = items[first].size.width;
    int end = first + 1;
    // `end - first` starts at 1, so a limit of 0 is never reached and only the width counts. In a
    // width of 100 with a spacing of 5, items 30 wide use 30, 65 and 100; a fourth would need 135
    // and begins the next line.
    for (; end < int(items.size()) && end - first != mostItems; ++end) {
        used += itemSpacing + items[end].size.width;
        if (used > width + tolerance) break;
    }
    return end;
}

// Distributes the free width of a line between its items. The gaps in the last line are as wide as if it were filled up
// with copies of its last item.
void FlowLayout::Section::spread(int first, int end, double width, int mostItems) {
    double count = end - first;
    // In a width of 110 with a spacing of 5, three items 30 wide leave 110 - 10 - 90 = 10, which
    // widens both gaps from 5 to 10.
    double left = width - itemSpacing * (count - 1);
    for (int i = first; i < end; ++i) left -= items[i].size.width;
    double copy = items[end - 1].size.width + itemSpacing;
    if (end == int(items.size()) && copy > 0 && left > 0) {
        // A single last item in the same width leaves 80. Two copies of 35 each fit, 10 remains
        // for three items, and the gap is 10 again, so the last line keeps the columns of the
        // lines above.
        double copies = std::floor((left + tolerance) / copy);
        // Copies count towards the limit too; otherwise the last line would get narrower gaps than
        // a full one.
        if (mostItems > 0) copies = std::min(copies, mostItems - count);
        left -= copies * copy;
        count += copies;
    }
    // A lone item has no gap to widen, and the check avoids dividing by zero. `left` is negative
    // if an item is wider than the line, which must not pull items together.
    double gap = itemSpacing + (count > 1 ? std::max(left, 0.0) / (count - 1) : 0);
    double x = inset.left;
    for (int i = first; i < end; ++i) {
        items[i].x = x;
        x += items[i].size.width + gap;
    }
}

FlowLayout::FlowLayout() = default;
FlowLayout::~FlowLayout() = default;

// Properties. A delegate may set them while it is asked for their values, without invalidating the layout again.

template <class T>
void FlowLayout::change(T& property, const T& value) {
    // Setting an equal value leaves the layout valid, so repeated assignments cost no new
    // preparation.
    if (property == value) return;
    property = value;
    if (!isCallingDelegate_) invalidateLayout();
}

void FlowLayout::setScrollDirection(ScrollDirection direction) { change(scrollDirection_, direction); }
void FlowLayout::setSectionInset(const EdgeInsets& inset) { change(sectionInset_, inset); }
void FlowLayout::setMinimumLineSpacing(double spacing) { change(minimumLineSpacing_, spacing); }
void FlowLayout::setMinimumInteritemSpacing(double spacing) { change(minimumInteritemSpacing_, spacing); }
void FlowLayout::setMaximumItemsPerLine(int items) { change(maximumItemsPerLine_, items); }

InvalidationContext FlowLayout::invalidationContext(const Rect& newBounds) {
    // Scrolling changes only the origin of the bounds and sets neither flag. A new size changes
    // the width of the lines, and the delegate's answers may depend on it.
    bool isResized = collectionView() && newBounds.size() != collectionView()->bounds().size();
    return {.flowLayoutAttributes = isResized, .delegateMetrics = isResized};
}

// Preparation.

void FlowLayout::prepare() {
    CollectionView* list = collectionView();
    if (!list) {
        sections_.clear();
        contentSize_ = {};
        return;
    }
    Size size = list->bounds().size();
    double width = isHorizontal() ? size.height : size.width;
    direction_ = list->layoutDirection();
    auto delegate = as<FlowLayoutDelegate>(list->delegate().lock());

    std::set<int> changed;
    // If only single items are outdated, their sizes are read again, while counts, insets and
    // spacings stay as they are. Paths that do not exist in the stored sections are skipped.
    if (outdated().namesItemsAlone()) {
        for (IndexPath path : outdated().items) {
            if (!delegate || !hasItem(sections_, path, &Section::count)) continue;
            readSize(*delegate, path);
            changed.insert(path.section);
        }
    } else {
        // Clearing first gives each section default values. With resize() alone, old lines would
        // remain, as would header and footer heights, which readMetrics() does not set without a
        // delegate.
        sections_.clear();
        sections_.resize(list->numberOfSections());
        for (int section = 0; section < int(sections_.size()); ++section) readMetrics(delegate.get(), section);
    }
    for (int section = 0; section < int(sections_.size()); ++section) {
        // After a full read `changed` is empty, and every section needs its lines. Otherwise only
        // the sections with new sizes are broken again.
        if (changed.empty() || changed.contains(section))
            sections_[section].breakIntoLines(width, maximumItemsPerLine_);
    }
    // All sections are stacked anew, because a changed height moves each section after it.
    double bottom = 0;
    for (auto& section : sections_) {
        section.y = bottom;
        bottom += section.height;
    }
    // Across the scroll direction, the content is exactly as large as the list.
    contentSize_ = isHorizontal() ? Size{bottom, size.height} : Size{size.width, bottom};
}

// The layout's own values are stored first, so they also hold without a delegate. Without one, the
// items keep empty sizes.
void FlowLayout::readMetrics(FlowLayoutDelegate* delegate, int index) {
    CollectionView& list = *collectionView();
    Section& section = sections_[index];
    section.items.resize(list.numberOfItems(index));
    section.inset = sectionInset_;
    section.lineSpacing = minimumLineSpacing_;
    section.itemSpacing = minimumInteritemSpacing_;
    if (delegate) {
        ScopedFlag calling(isCallingDelegate_);
        section.inset = delegate->insetForSection(list, *this, index).value_or(sectionInset_);
        section.lineSpacing = delegate->minimumLineSpacing(list, *this, index).value_or(minimumLineSpacing_);
        section.itemSpacing = delegate->minimumInteritemSpacing(list, *this, index).value_or(minimumInteritemSpacing_);
        section.headerHeight = asIfVertical(delegate->headerSize(list, *this, index)).height;
        section.footerHeight = asIfVertical(delegate->footerSize(list, *this, index)).height;
        for (int item = 0; item < int(section.items.size()); ++item) readSize(*delegate, {index, item});
    }
    // The inset is exchanged only here, after the delegate had its chance to replace it, because
    // both sources give it in the list's real axes.
    if (isHorizontal()) section.inset = exchanged(section.inset);
}

void FlowLayout::readSize(FlowLayoutDelegate& delegate, IndexPath path) {
    // The flag is set here as well because prepare() also calls this method directly, outside
    // readMetrics().
    ScopedFlag calling(isCallingDelegate_);
    sections_[path.section].items[path.item].size = asIfVertical(delegate.sizeForItem(*collectionView(), *this, path));
}

// Before a page has a width, its delegate may return negative sizes.
Size FlowLayout::asIfVertical(std::optional<Size> delegateSize) const {
    Size size = delegateSize.value_or(Size{});
    // Negative heights would let a later line end above an earlier one, but the binary searches of
    // the queries need ascending positions.
    size = {std::max(0.0, size.width), std::max(0.0, size.height)};
    return isHorizontal() ? exchanged(size) : size;
}

// Queries.

Size FlowLayout::collectionViewContentSize() {
    prepareIfNeeded();
    return contentSize_;
}

std::optional<std::vector<LayoutAttributes>> FlowLayout::layoutAttributesForElements(const Rect& rect) {
    prepareIfNeeded();
    std::vector<LayoutAttributes> found;
    Rect area = isHorizontal() ? exchanged(rect) : rect;
    // A section that ends exactly at the top of the area counts as above it. `area` is in vertical
    // axes like the sections, while add() compares finished frames with the unchanged `rect`.
    auto isAbove = [&](const Section& section) { return section.y + section.height <= area.y; };
    auto section = std::ranges::partition_point(sections_, isAbove);
    for (; section != sections_.end() && section->y < area.maxY(); ++section) {
        int index = int(section - sections_.begin());
        auto add = [&](const LayoutAttributes& element) {
            if (element.frame.intersects(rect)) found.push_back(element);
        };
        add(header(index));
        auto line = std::ranges::partition_point(section->lines,
                                                 [&](const Line& line) { return section->y + line.end <= area.y; });
        for (; line != section->lines.end() && section->y + line->y < area.maxY(); ++line) {
            auto next = std::next(line);
            int end = next == section->lines.end() ? int(section->items.size()) : next->firstItem;
            for (int item = line->firstItem; item < end; ++item) add(this->item({index, item}, *line));
        }
        add(footer(index));
    }
    return found;
}

std::optional<LayoutAttributes> FlowLayout::layoutAttributesForItem(IndexPath path) {
    prepareIfNeeded();
    if (!hasItem(sections_, path, &Section::count)) return {};
    const auto& lines = sections_[path.section].lines;
    // Finds the first line that begins after the item; the line before it holds the item. If lines
    // begin at 0, 3 and 6, item 4 leads to the line at 6 and thus belongs to the one at 3.
    auto next = std::ranges::upper_bound(lines, path.item, {}, &Line::firstItem);
    if (next == lines.begin()) return {};  // called by the delegate while it is asked for sizes
    return item(path, *std::prev(next));
}

std::optional<LayoutAttributes> FlowLayout::layoutAttributesForSupplementaryView(ElementKind kind, IndexPath path) {
    prepareIfNeeded();
    if (path.section < 0 || path.section >= int(sections_.size())) return {};
    if (kind != sectionHeader && kind != sectionFooter) return {};
    LayoutAttributes element = kind == sectionHeader ? header(path.section) : footer(path.section);
    if (element.frame.isEmpty()) return {};
    return element;
}

LayoutAttributes FlowLayout::header(int index) const {
    const Section& section = sections_[index];
    return supplementary(sectionHeader, index, section.y, section.headerHeight);
}

LayoutAttributes FlowLayout::footer(int index) const {
    const Section& section = sections_[index];
    // The section's height includes the bottom inset and the footer, so the footer lies below the
    // inset at the very end.
    return supplementary(sectionFooter, index, section.y + section.height - section.footerHeight, section.footerHeight);
}

LayoutAttributes FlowLayout::supplementary(ElementKind kind, int section, double y, double height) const {
    // Headers and footers span the whole content across the scroll direction, regardless of the
    // section's inset.
    Rect frame = isHorizontal() ? Rect(y, 0, height, contentSize_.height) : Rect(0, y, contentSize_.width, height);
    return {.category = ElementCategory::supplementary, .kind = kind, .indexPath = {section, 0}, .frame = frame};
}

LayoutAttributes FlowLayout::item(IndexPath path, const Line& line) const {
    const Section& section = sections_[path.section];
    const auto& item = section.items[path.item];
    Rect frame({item.x, section.y + line.y}, item.size);
    if (isHorizontal()) return {.indexPath = path, .frame = exchanged(frame)};
    // The room excludes the section's insets, so that they keep their sides when the items run
    // from right to left. Horizontal lists return before this step and do not use direction_.
    Rect room = Rect({}, contentSize_).inset(section.inset);
    return {.indexPath = path, .frame = mirrored(frame, room, direction_)};
}

}  // namespace ui
