/*
 * Stacks the headers, rows and footers of a table's sections from top to bottom, with heights from
 * the delegate or from estimates. prepare() reads the heights and places the sections;
 * measureBetween() later replaces estimates in the requested range and restacks, and the queries
 * build their frames from the result. When sections or rows change, renumber() carries known
 * heights over to the new positions. The layout also holds at most one open row, which
 * invalidateLayoutWithContext() closes or cancels.
 */
#include "platform/lists/TableLayout.h"

#include <algorithm>

#include "platform/base/Bundle.h"
#include "platform/base/ScopedFlag.h"
#include "platform/lists/ListChanges.h"
#include "platform/lists/OpenRow.h"
#include "platform/lists/RowHeights.h"
#include "platform/text/Font.h"

namespace ui {

namespace {

constexpr ElementKind openRowKind = "openRow";  // marks an invalidation by scrolling, which only closes the open row

// Rows with large texts have room for two lines.
double usualRowHeight(const TraitCollection& traits) {
    constexpr double margins = 8;
    if (traits.contentSizeCategory <= ContentSizeCategory::large) return TableLayout::defaultRowHeight;
    return 2 * Font::preferred(TextStyle::body, traits).lineHeight() + margins;
}

}  // namespace

double TableLayoutDelegate::heightForRow(CollectionView& list, IndexPath) {
    return usualRowHeight(list.traitCollection());
}

// stack() sets y, and the rest follows from the heights: with y 100, a header of 30, rows of 88 in
// total and a footer of 10, rowsTop() is 130 and bottom() 228. A new row height therefore changes
// bottom() at once, but the sections below move only at the next stack().
struct TableLayout::Section {
    int count() const { return rows.count(); }
    double rowsTop() const { return y + headerHeight.value_or(0); }
    double bottom() const { return rowsTop() + rows.total() + footerHeight; }

    double y = 0;
    std::optional<double> headerHeight;
    bool isHeaderEstimated = false;
    RowHeights rows;
    double footerHeight = 0;
};

TableLayout::TableLayout() = default;
TableLayout::~TableLayout() = default;

Ref<TableLayoutDelegate> TableLayout::delegate() const {
    return as<TableLayoutDelegate>(collectionView()->delegate().lock());
}

// Preparation.

void TableLayout::prepare() {
    // Tells measureBetween() that the sections were read anew during a call of the delegate.
    ++preparations_;
    CollectionView* list = collectionView();
    sections_.resize(list ? size_t(list->numberOfSections()) : 0);
    for (int section = 0; section < int(sections_.size()); ++section) readHeights(section);
    stack();
}

void TableLayout::readHeights(int index) {
    CollectionView& list = *collectionView();
    Section& section = sections_[index];
    auto delegate = this->delegate();
    int count = list.numberOfItems(index);
    if (delegate && estimatedRowHeight() > 0) {
        // The delegate is not asked for row heights here; measureBetween() asks for them when a
        // range with these rows is needed.
        section.rows.resize(count, estimatedRowHeight());
        section.rows.forgetMeasurements();
    } else {
        section.rows.clear();
        if (!delegate) section.rows.append(count, usualRowHeight(list.traitCollection()));
        for (int item = 0; delegate && item < count; ++item)
            section.rows.append(1, std::max(0.0, delegate->heightForRow(list, {index, item})));
    }
    section.isHeaderEstimated = delegate && estimatedHeaderHeight() > 0;
    if (section.isHeaderEstimated) {
        // A known height serves as the estimate until measureBetween() asks the delegate again.
        section.headerHeight = section.headerHeight.value_or(estimatedHeaderHeight());
    } else {
        section.headerHeight = delegate ? std::max(0.0, delegate->heightForHeader(list, index)) : 0;
    }
    section.footerHeight = delegate ? std::max(0.0, delegate->heightForFooter(list, index)) : 0;
}

void TableLayout::stack() {
    double bottom = 0;
    for (auto& section : sections_) {
        // bottom() counts from y, so y must be set first. Sections 228 and 100 high get y 0 and
        // 228, and the content is 328 high plus footerHeight().
        section.y = bottom;
        bottom = section.bottom();
    }
    contentSize_ = {collectionView() ? collectionView()->bounds().width : 0, bottom + footerHeight()};
}

// The known heights of the rows become estimates for their new positions.
void TableLayout::renumber(const ListChanges& changes) {
    // Without estimated rows, readHeights() builds the row heights anew, so there is nothing to
    // carry over.
    if (estimatedRowHeight() <= 0) return;
    std::vector<Section> former(size_t(collectionView()->numberOfSections()));
    former.swap(sections_);
    for (int old = 0; old < int(former.size()); ++old) {
        auto section = changes.newSection(old);
        if (section && *section < int(sections_.size())) sections_[*section].headerHeight = former[old].headerHeight;
    }
    for (int section = 0; section < int(sections_.size()); ++section) {
        for (int item = 0; item < collectionView()->numberOfItems(section); ++item) {
            auto old = changes.oldPath({section, item});
            // Inserted rows have no old path and start with the estimate: if a row is inserted
            // between rows of 40 and 60 and the estimate is 44, the heights become 40, 44 and 60.
            bool isKnown = old && old->section < int(former.size()) && old->item < former[old->section].rows.count();
            double height = isKnown ? former[old->section].rows.height(old->item) : estimatedRowHeight();
            sections_[section].rows.append(1, height, true);
        }
    }
    stack();
}

// Estimates.

double TableLayout::measure(const Rect& visible) {
    prepareIfNeeded();
    // Half a screen more is measured on both sides: for a visible part from 1000 to 1800, the
    // range is 600 to 2200. The result tells how far the row at the top of the visible part has
    // moved.
    double ahead = visible.height / 2;
    return measureBetween(visible.y - ahead, visible.maxY() + ahead, visible.y);
}

// Measures the rows from `top` to `bottom`, and returns how far this has moved the row at `edge`. `edge` and `bottom`
// are moved by the same distance. Stops if the delegate causes another preparation.
double TableLayout::measureBetween(double top, double bottom, double edge) {
    auto delegate = collectionView() && canCallDelegate() ? this->delegate() : nullptr;
    if (!delegate || (estimatedRowHeight() <= 0 && estimatedHeaderHeight() <= 0)) return 0;
    ScopedFlag measuring(isMeasuring_);
    CollectionView& list = *collectionView();
    const int preparation = preparations_;
    double moved = 0;
    // Only growth that starts above the edge moves it. If a row at 900 grows from 44 to 60 and the
    // edge is at 1000, the edge becomes 1016, and `bottom` also moves by 16 to reach the same rows
    // as before.
    auto correct = [&](double y, double growth) {
        if (growth != 0) elementsDidMove();
        if (y >= edge) return;
        moved += growth;
        edge += growth;
        bottom += growth;
    };

    auto isAbove = [&](const Section& section) { return section.bottom() <= top; };
    auto first = std::ranges::partition_point(sections_, isAbove);
    for (size_t index = size_t(first - sections_.begin()); index < sections_.size(); ++index) {
        Section& section = sections_[index];
        if (section.y >= bottom) break;
        if (section.isHeaderEstimated) {
            double height = std::max(0.0, delegate->heightForHeader(list, int(index)));
            // The preparation may have resized sections_ and replaced the heights, so `section`
            // must not be used any more.
            if (preparation != preparations_) return moved;
            section.isHeaderEstimated = false;
            correct(section.y, height - std::exchange(section.headerHeight, height).value_or(0));
        }
        RowHeights& rows = section.rows;
        // The header is measured before this, because its height decides where the rows start.
        int row = rows.nextEstimated(rows.rowAt(top - section.rowsTop()));
        while (row < rows.count() && section.rowsTop() + rows.top(row) < bottom) {
            double height = std::max(0.0, delegate->heightForRow(list, {int(index), row}));
            if (preparation != preparations_) return moved;
            double before = rows.height(row);
            rows.measure(row, height);
            correct(section.rowsTop() + rows.top(row), height - before);
            row = rows.nextEstimated(row + 1);
        }
        // The next section needs its new position before it is compared with `bottom`, which may
        // have moved.
        stack();
    }
    return moved;
}

// Queries.

Size TableLayout::collectionViewContentSize() {
    prepareIfNeeded();
    return contentSize_;
}

std::optional<std::vector<LayoutAttributes>> TableLayout::layoutAttributesForElements(const Rect& rect) {
    prepareIfNeeded();
    Size before = contentSize_;
    measureBetween(rect.y, rect.maxY(), -unlimited);  // does not move `bottom`, because no row is above the edge
    // Measured heights have changed the content size, so the list must be laid out again.
    if (contentSize_ != before) collectionView()->setNeedsLayout();

    std::vector<LayoutAttributes> found;
    auto add = [&](const LayoutAttributes& element) {
        if (element.frame.intersects(rect)) found.push_back(element);
    };
    auto isAbove = [&](const Section& section) { return section.bottom() <= rect.y; };
    auto section = std::ranges::partition_point(sections_, isAbove);
    for (; section != sections_.end() && section->y < rect.maxY(); ++section) {
        int index = int(section - sections_.begin());
        add(supplementary(sectionHeader, index));
        int row = section->rows.rowAt(rect.y - section->rowsTop());
        for (; row < section->rows.count(); ++row) {
            LayoutAttributes element = this->row({index, row});
            if (element.frame.y >= rect.maxY()) break;
            add(element);
        }
        add(supplementary(sectionFooter, index));
    }
    return found;
}

std::optional<LayoutAttributes> TableLayout::layoutAttributesForItem(IndexPath path) {
    prepareIfNeeded();
    if (!hasItem(sections_, path, &Section::count)) return {};
    return row(path);
}

std::optional<LayoutAttributes> TableLayout::layoutAttributesForSupplementaryView(ElementKind kind, IndexPath path) {
    prepareIfNeeded();
    if (path.section < 0 || path.section >= int(sections_.size())) return {};
    if (kind != sectionHeader && kind != sectionFooter) return {};
    LayoutAttributes element = supplementary(kind, path.section);
    if (element.frame.isEmpty()) return {};
    return element;
}

LayoutAttributes TableLayout::row(IndexPath path) const {
    const Section& section = sections_[path.section];
    Rect frame{0, section.rowsTop() + section.rows.top(path.item), contentSize_.width, section.rows.height(path.item)};
    // The last row has no separator if the next section has a header with a height: of 5 rows, the
    // row with index 4 loses it before a header of 28.
    bool isBeforeHeader = path.item == section.rows.count() - 1 && path.section + 1 < int(sections_.size()) &&
                          sections_[path.section + 1].headerHeight.value_or(0) > 0;
    return {.indexPath = path, .frame = frame, .hasSeparator = hasSeparator(path) && !isBeforeHeader};
}

LayoutAttributes TableLayout::supplementary(ElementKind kind, int index) const {
    const Section& section = sections_[index];
    Rect frame{0, section.y, contentSize_.width, section.headerHeight.value_or(0)};
    if (kind == sectionFooter) {
        frame.y = section.bottom() - section.footerHeight;
        frame.height = section.footerHeight;
    }
    return {.category = ElementCategory::supplementary, .kind = kind, .indexPath = {index, 0}, .frame = frame};
}

// Editing.

EditingControls TableLayout::editingControls(const CollectionViewCell& cell) {
    CollectionView& list = *collectionView();
    EditingControls controls;
    auto path = list.indexPath(cell);
    if (!path) return controls;
    // Moving depends on the data source alone, so it is settled before the checks for editing: a
    // row that cannot be edited may still be movable.
    if (auto source = list.dataSource().lock()) controls.canMove = source->canMoveItem(list, *path);
    auto delegate = this->delegate();
    if (!delegate || !canEdit(*path)) return controls;
    controls.style = delegate->editingStyle(list, *path);
    controls.indents = delegate->shouldIndentWhileEditing(list, *path);
    return controls;
}

void TableLayout::showDeleteButton(CollectionViewCell& cell) {
    // The path is looked up when the action runs, since the row may have moved by then. The
    // references are weak: if the layout or the cell is gone, nothing is deleted.
    auto remove = [layout = Weak<TableLayout>(this), row = Weak<CollectionViewCell>(cell)](View&) {
        auto self = layout.lock();
        auto cell = row.lock();
        CollectionView* list = self ? self->collectionView() : nullptr;
        auto path = list && cell ? list->indexPath(*cell) : std::nullopt;
        auto delegate = path ? self->delegate() : nullptr;
        if (delegate) delegate->commitEditing(*list, CellEditingStyle::remove, *path);
    };
    std::vector<SwipeAction> actions{{Bundle::main().text("ACTION_DELETE"), Color::tintRed(), remove}};
    setOpenRow(make<OpenRow>(*collectionView(), cell, actions));
    openRow_->open();
}

// The open row.

void TableLayout::setOpenRow(Ref<OpenRow> row) {
    // The member is replaced before the former row closes, so a call back into the layout
    // meanwhile finds the new row. An empty reference only closes the former one.
    if (auto former = std::exchange(openRow_, std::move(row))) former->close();
}

void TableLayout::closeRow(const CollectionViewCell& cell) {
    if (openRow_ && &openRow_->cell() == &cell) setOpenRow({});
}

bool TableLayout::shouldInvalidateLayout(const Rect& newBounds) {
    // With an open row, any change of the offset invalidates the layout, which is how scrolling
    // closes the row.
    bool scrollsOpenRow = openRow_ && newBounds.origin() != collectionView()->contentOffset();
    return scrollsOpenRow || CollectionViewLayout::shouldInvalidateLayout(newBounds);
}

InvalidationContext TableLayout::invalidationContext(const Rect& newBounds) {
    // A new size yields a context without the mark, so the open row is cancelled; a change of the
    // offset alone sets the mark, and the row is closed.
    if (newBounds.size() != collectionView()->bounds().size()) return {};
    return {.supplementary = {{openRowKind, {}}}};
}

void TableLayout::invalidateLayoutWithContext(const InvalidationContext& context) {
    CollectionViewLayout::invalidateLayoutWithContext(context);
    auto row = std::exchange(openRow_, {});
    if (!row) return;
    if (context.supplementary.contains(openRowKind)) {
        row->close();
    } else {
        row->cancel();
    }
}

}  // namespace ui
