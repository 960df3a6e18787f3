/*
 * Shows one chart as a shelf list that adapts to its container. isColumn() looks up the enclosing
 * SegmentedViewController each time it is asked, so margins and title follow the current traits
 * without any state kept here. In a column the side margins vanish and a global header shows the
 * title; as a single page the list has no such header.
 */
#include "quellan/store/TopChartSegmentViewController.h"

#include "quellan/store/SegmentedViewController.h"

namespace quellan {

namespace {

constexpr ui::ElementKind globalHeader = CollectionViewTableFlowLayout::globalHeaderElementKind;

}  // namespace

// The base class and the data source take copies of the presenter; only presenter_, initialized
// last, moves it.
TopChartSegmentViewController::TopChartSegmentViewController(Ref<TopChartSegmentPresenter> presenter,
                                                             Ref<ArtworkLoader> artworkLoader)
    : BaseShelfViewController(presenter, std::move(artworkLoader), make<ShelfDataSource>(presenter)),
      presenter_(std::move(presenter)) {}

void TopChartSegmentViewController::viewDidLoad() {
    BaseShelfViewController::viewDidLoad();
    // viewForSupplementary() dequeues by this kind and class name, so the view has to be
    // registered under both.
    collectionView().registerSupplementary(globalHeader, TitleHeaderView::cellClass);
}

bool TopChartSegmentViewController::isColumn() const {
    auto* container = segmentedViewController(*this);
    // A page without a container is treated as a single page.
    return container && container->isColumnar();
}

ui::EdgeInsets TopChartSegmentViewController::pageMarginInsets() const {
    ui::EdgeInsets margins = BaseShelfViewController::pageMarginInsets();
    if (isColumn()) margins.left = margins.right = 0;
    return margins;
}

std::optional<ui::EdgeInsets> TopChartSegmentViewController::insetForSection(ui::CollectionView& list,
                                                                             ui::FlowLayout& layout, int section) {
    auto inset = BaseShelfViewController::insetForSection(list, layout, section);
    // Only the top and bottom are cleared; an empty result from the base class is passed on as it
    // is.
    if (inset) inset->top = inset->bottom = 0;
    return inset;
}

// Title of a column.

double TopChartSegmentViewController::heightForGlobalHeaderView(ui::CollectionView&, ui::FlowLayout&) {
    // A height of 0 means no title: outside a column the chart's segment in the container's
    // control already names it.
    if (!isColumn() || !presenter_->headerTitle()) return 0;
    return TitleHeaderView::Style::sectionWithSeparator.height(0, 0, traitCollection());
}

Ref<ui::ReusableView> TopChartSegmentViewController::viewForSupplementary(ui::CollectionView& list,
                                                                          ui::ElementKind kind, ui::IndexPath path) {
    if (kind != globalHeader) return BaseShelfViewController::viewForSupplementary(list, kind, path);
    return list.dequeueSupplementary(kind, TitleHeaderView::cellClass.name, path);
}

void TopChartSegmentViewController::willDisplaySupplementary(ui::CollectionView& list, ui::ReusableView& view,
                                                             ui::ElementKind kind, ui::IndexPath path) {
    if (kind != globalHeader) return BaseShelfViewController::willDisplaySupplementary(list, view, kind, path);
    auto& header = dynamic_cast<TitleHeaderView&>(view);
    // Set at each display, not once, because the margins change when the page becomes a column or
    // stops being one.
    header.setLayoutMargins(pageMarginInsets());
    header.setSeparatorInset(pageMarginInsets());
    header.titleLabel().setText(presenter_->headerTitle());
}

}  // namespace quellan
