/*
 * Turns the charts of a presenter into segments, under a title and beside a button that opens the
 * category picker. The presenter drives the page: viewDidLoad() starts it, its callbacks update
 * the title, the button and the segments, and a category chosen in the picker goes back to it.
 * Pages for the charts are created by loaders that the base class calls when it first shows them.
 */
#include "quellan/store/TopChartsPageViewController.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "kit/metrics/MetricsEventDispatcher.h"
#include "platform/base/MainQueue.h"
#include "quellan/store/TopChartSegmentViewController.h"
#include "quellan/store/TopChartsCategoriesDataSource.h"

namespace quellan {

// The button's title is read from presenter_, as the parameter has been moved from by then;
// presenter_ must therefore be declared before categoriesBarButton_.
TopChartsPageViewController::TopChartsPageViewController(Ref<TopChartsPagePresenter> presenter,
                                                         Ref<ArtworkLoader> artworkLoader)
    : SegmentedViewController(presenter, std::move(artworkLoader)),
      presenter_(std::move(presenter)),
      categoriesBarButton_(make<ui::BarButtonItem>(
          presenter_->categoriesButtonTitle(), [self = Weak<TopChartsPageViewController>(this)](ui::BarButtonItem&) {
              if (auto page = self.lock()) page->showCategories();
          })) {
    titleView_->setStyle(TitleHeaderView::Style::page);
    setHeaderView(titleView_);
    categoriesBarButton_->setEnabled(presenter_->numberOfCategories() > 0);
    navigationItem().setRightItem(categoriesBarButton_);
    navigationItem().setLargeTitleMode(ui::LargeTitleMode::never);
    presenter_->setView(this);
}

void TopChartsPageViewController::viewDidLoad() {
    SegmentedViewController::viewDidLoad();
    didChangeTitle();
    presenter_->viewDidLoad();
}

void TopChartsPageViewController::viewWillLayoutSubviews() {
    // Comes before the base class, which measures the title view for the height of the header.
    titleView_->setLayoutMargins(pageMarginInsets());
    SegmentedViewController::viewWillLayoutSubviews();
}

// Content.

void TopChartsPageViewController::didChangeTitle() { titleView_->titleLabel().setText(presenter_->title()); }

void TopChartsPageViewController::didChangeCategoriesButtonTitle() {
    categoriesBarButton_->setTitle(presenter_->categoriesButtonTitle());
}

// Both arguments are ignored: the segments are rebuilt as a whole, and pages created earlier are
// let go.
void TopChartsPageViewController::didReloadSegmentPresenters(int, int) {
    std::vector<Segment> segments;
    for (const auto& chart : presenter_->segmentPresenters()) {
        // The loader captures the chart and the artwork loader but not the page, so that segments
        // stored in the page hold no reference back to it.
        segments.push_back({chart->segmentTitle(), [chart, loader = artworkLoader()] {
                                return make<TopChartSegmentViewController>(chart, make<ArtworkLoader>(loader));
                            }});
    }
    // If the presenter's index doesn't fit the new segments, setSegments() picks one itself.
    setSegments(std::move(segments), presenter_->selectedSegmentIndex());
}

void TopChartsPageViewController::showCategories() {
    auto picker = make<SelectCategoryViewController>(make<TopChartsCategoriesDataSource>(presenter_),
                                                     make<ArtworkLoader>(artworkLoader()));
    picker->setTitle(localizedString("TITLE_CATEGORIES"));
    // Captures the presenter, not this page, so an open picker doesn't keep the page alive.
    picker->setSelectionHandler([presenter = presenter_](int row) { presenter->selectCategory(row); });
    picker->presentFrom(categoriesBarButton_, *this);
}

// Scrolls the selected chart, or the first one if none is selected.
void TopChartsPageViewController::runPerformanceTest(const PerformanceTestCase& test,
                                                     Ref<PerformanceTestRunner> runner) {
    if (segments().empty()) return runner->failTest(test, "No top chart segments loaded");
    // viewController() creates the chart's page if it doesn't exist yet, and max() turns a
    // negative index into 0. Segments were checked above, as the lookup throws on an empty list.
    auto chart = ui::as<TopChartSegmentViewController>(viewController(std::max(selectedIndex(), 0)));
    if (!chart) return runner->failTest(test, collectionViewMissing);
    // Lets the main queue work for a while, so that pending loading and layout don't fall into the
    // measured scrolling.
    ui::MainQueue::runFor(timeToSettle);
    startScrollTestFromTop(chart->collectionView(), test);
}

// Loading. The button for categories is disabled meanwhile, and afterwards if no categories are known.

void TopChartsPageViewController::showLoading() {
    categoriesBarButton_->setEnabled(false);
    SegmentedViewController::showLoading();
}

void TopChartsPageViewController::hideLoading() {
    // The same condition as in the constructor, asked again because loading may have changed the
    // number of categories.
    categoriesBarButton_->setEnabled(presenter_->numberOfCategories() > 0);
    SegmentedViewController::hideLoading();
}

void TopChartsPageViewController::showUpdateError(const Ref<ui::Error>& error) {
    SegmentedViewController::showUpdateError(error);
    auto url = presenter_->pageUrl();
    // The error is reported even if the page has no URL; the event then goes out without one.
    PageMetricsEvent event(error, url ? std::optional(url->text()) : std::nullopt);
    MetricsEventDispatcher(presenter_->storeDataProvider()).dispatch(event, {});
}

}  // namespace quellan
