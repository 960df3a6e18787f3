/*
 * Shows rows, section titles and a footer by joining a collection view with a layout that reads
 * the table's own properties. Setters store a value and invalidate the layout, which then asks
 * Rows for the estimates, separators and footer height. In each layout pass the margins are
 * compared first, then rows are measured, and then the base class lays out its views. The footer
 * is a plain subview, placed in the space that the layout reserves below the last section.
 */
#include "platform/lists/TableView.h"

#include "platform/lists/SectionTitleView.h"

namespace ui {

namespace {

constexpr Color groupedBackground{242 / 255.0, 242 / 255.0, 247 / 255.0};

}  // namespace

double TableViewDelegate::heightForHeader(CollectionView& list, int section) {
    // The delegate may also serve a collection view that is no table; its headers then get no
    // height.
    auto* table = dynamic_cast<TableView*>(&list);
    if (!table) return 0;
    return SectionTitleView::height(table->style(), titleForHeader(*table, section), *table);
}

// The layout of a table, which reads the table's properties.
class TableView::Rows : public TableLayout {
protected:
    double estimatedRowHeight() const override { return table().estimatedRowHeight_; }
    double estimatedHeaderHeight() const override { return table().estimatedHeaderHeight_; }
    double footerHeight() const override {
        return table().tableFooterView_ ? table().tableFooterView_->frame().height : 0;
    }
    bool canEdit(IndexPath path) const override {
        auto delegate = table().tableDelegate();
        return !delegate || delegate->canEditRow(table(), path);
    }
    bool hasSeparator(IndexPath path) const override {
        // In a grouped table with 3 rows in a section, item 2 ends the group and gets no
        // separator.
        bool endsGroup = table().style_ == TableStyle::grouped && path.item == table().numberOfItems(path.section) - 1;
        return table().separatorStyle_ == SeparatorStyle::singleLine && !endsGroup;
    }

private:
    // The cast holds because Rows is private to TableView, whose constructor hands it to the base
    // class.
    TableView& table() const { return static_cast<TableView&>(*collectionView()); }
};

TableView::TableView(TableStyle style) : CollectionView(make<Rows>()), style_(style) {
    layer().setBackgroundColor(style == TableStyle::plain ? Color::white() : groupedBackground);
    setAlwaysBounceVertical(true);
    // viewForSupplementary() dequeues title views by this class's name, so the class must be
    // registered first.
    registerSupplementary(sectionHeader, SectionTitleView::cellClass);
    watchSwipes();
}

TableLayout& TableView::rows() const { return static_cast<TableLayout&>(*collectionViewLayout()); }

// The delegate is held weakly, so callers must be ready for null at each call.
Ref<TableViewDelegate> TableView::tableDelegate() const { return as<TableViewDelegate>(delegate().lock()); }

Ref<CollectionViewCell> TableView::dequeueCell(std::string_view identifier) { return dequeueUsedCell(identifier); }

void TableView::setEstimatedRowHeight(double height) {
    estimatedRowHeight_ = height;
    rows().invalidateLayout();
}

void TableView::setEstimatedHeaderHeight(double height) {
    estimatedHeaderHeight_ = height;
    rows().invalidateLayout();
}

void TableView::setSeparatorStyle(SeparatorStyle style) {
    separatorStyle_ = style;
    rows().invalidateLayout();
}

// Headers.

Ref<ReusableView> TableView::viewForSupplementary(ElementKind kind, IndexPath path) {
    auto delegate = kind == sectionHeader ? tableDelegate() : nullptr;
    if (!delegate) return CollectionView::viewForSupplementary(kind, path);
    // A view from the delegate takes precedence over a title.
    if (auto view = delegate->viewForHeader(*this, path.section)) return view;
    auto view = as<SectionTitleView>(dequeueSupplementary(kind, SectionTitleView::cellClass.name, path));
    view->show(style_, delegate->titleForHeader(*this, path.section));
    return view;
}

// The footer.

void TableView::setTableFooterView(Ref<View> view) {
    // A former footer that has since moved to another parent is left there.
    if (tableFooterView_ && tableFooterView_ != view && tableFooterView_->superview() == this)
        tableFooterView_->removeFromSuperview();
    tableFooterView_ = std::move(view);
    // Also needed when the footer is removed, since footerHeight() then drops to 0.
    rows().invalidateLayout();
    if (!tableFooterView_) return;
    Rect frame = tableFooterView_->frame();
    tableFooterView_->setFrame({0, frame.y, bounds().width, frame.height});
    tableFooterView_->setAutoresizing({.flexibleWidth = true});
    if (tableFooterView_->superview() != this) addSubview(tableFooterView_);
}

void TableView::didPlaceElements() {
    if (!tableFooterView_) return;
    // With a content height of 500 and a footer of 60, the footer starts at 440.
    double height = tableFooterView_->frame().height;
    tableFooterView_->setFrame({0, contentSize().height - height, bounds().width, height});
}

// Layout.

// Rows and titles are laid out between the table's margins.
void TableView::followMargins() {
    // Without this comparison, every layout pass would invalidate the layout again.
    if (layoutMargins() == followedMargins_) return;
    followedMargins_ = layoutMargins();
    rows().invalidateLayout();
    for (const auto& view : subviews()) view->setNeedsLayout();
}

void TableView::layoutSubviews() {
    followMargins();
    // Measuring follows the margins because row heights can depend on them, as in
    // TableViewCell::heightOfTexts(). The content is then moved by the same distance as the
    // visible rows, so that they seem to stay in place.
    double distance = rows().measure(visibleBounds());
    if (distance != 0) moveContentBy({0, distance});
    CollectionView::layoutSubviews();
}

}  // namespace ui
