/*
 * Shows one chart at a time, starting over with the page of each segment it is given.
 */
#include "kit/presenters/TopChartSegmentPresenter.h"

namespace velmora {

void TopChartSegmentPresenter::setSegment(const TopChartsPage::Segment& segment) {
    segmentTitle_ = segment.title;
    headerTitle_ = segment.headerTitle;
    // An empty page replaces the former chart; it has no url to load.
    setInitialPage(segment.page ? segment.page : make<Page>());
}

// Loads a chart that has only a URL.
Promise<Ref<Page>> TopChartSegmentPresenter::firstPage() {
    if (page() && page()->url) return storeDataProvider()->page(*page()->url);
    return Promise<Ref<Page>>::rejected(make<LoadError>(LoadError::Kind::empty));
}

}  // namespace velmora
