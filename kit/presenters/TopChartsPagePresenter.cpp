/*
 * Shows a page of charts divided into segments and switches between categories. Selecting a
 * category only changes url_ and starts a reload; when the answer arrives, the callback made in
 * load records its URL in shownUrl_ and passes the page to setPage, which gives each segment to
 * the presenter at the same index. showContent then tells the view what to read again. While url_
 * and shownUrl_ differ, the content counts as outdated.
 */
#include "kit/presenters/TopChartsPagePresenter.h"

#include "kit/base/LocalizedString.h"

namespace velmora {

// The page's own URL wins over pageUrl. An empty page is not shown, but its URL is still the one
// that load requests.
TopChartsPagePresenter::TopChartsPagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<TopChartsPage>& page,
                                               std::optional<ui::Url> pageUrl)
    : store_(std::move(store)), url_(page && page->url ? page->url : std::move(pageUrl)), shownUrl_(url_) {
    if (!page || page->segments.empty()) return;
    setPage(page);
    setInitialContent(InitialContent::everything);
}

Load TopChartsPagePresenter::load() {
    // The URL is captured by value because the user may select another category while the request
    // runs. shownUrl_ must name what was loaded, not what was selected since.
    return {store_->topCharts(url_), [this, url = url_](const Ref<TopChartsPage>& page) -> Ref<ui::Error> {
                // Fails before anything is stored, so the previous page and shownUrl_ stay as they
                // were.
                if (page->segments.empty()) return make<LoadError>(LoadError::Kind::empty);
                shownUrl_ = url;
                setPage(page);
                return nullptr;
            }};
}

void TopChartsPagePresenter::setPage(const Ref<TopChartsPage>& page) {
    page_ = page;
    // Grows but never shrinks: after pages with 3 and then 2 segments, 3 presenters remain and
    // segmentPresenters() returns the first 2.
    while (presenters_.size() < page->segments.size()) {
        presenters_.push_back(make<TopChartSegmentPresenter>(store_));
    }
    for (size_t index = 0; index < page->segments.size(); ++index)
        presenters_[index]->setSegment(page->segments[index]);
}

void TopChartsPagePresenter::showContent() {
    auto view = viewAs<TopChartsPagePresenterView>();
    if (!view) return;
    view->didChangeTitle();
    view->didChangeCategoriesButtonTitle();
    int count = int(page_->segments.size());
    // exchange returns the count reported last and stores the new one: first 0 and 3, then 3 and
    // 2.
    view->didReloadSegmentPresenters(std::exchange(reportedSegments_, count), count);
    // Set after the view was called, so that it can still read the page's initial selection from
    // selectedSegmentIndex().
    hasShownSegments_ = true;
}

std::string TopChartsPagePresenter::title() const {
    return page_ && page_->title ? *page_->title : localizedString("TITLE_TOP_CHARTS");
}

std::string TopChartsPagePresenter::categoriesButtonTitle() const {
    auto selected = selectedCategory();
    auto title = selected ? categoryTitle(*selected) : std::nullopt;
    return title ? *title : localizedString("ALL_CATEGORIES_DEFAULT");
}

// Charts.

std::vector<Ref<TopChartSegmentPresenter>> TopChartsPagePresenter::segmentPresenters() const {
    size_t count = page_ ? page_->segments.size() : 0;
    return {presenters_.begin(), presenters_.begin() + long(count)};
}

int TopChartsPagePresenter::selectedSegmentIndex() const {
    return page_ && !hasShownSegments_ ? page_->selectedSegment : -1;
}

// Categories.

int TopChartsPagePresenter::numberOfCategories() const { return page_ ? int(page_->categories.size()) : 0; }

const TopChartsPage::Category* TopChartsPagePresenter::category(int index) const {
    return index >= 0 && index < numberOfCategories() ? &page_->categories[index] : nullptr;
}

std::optional<std::string> TopChartsPagePresenter::categoryTitle(int index) const {
    auto* category = this->category(index);
    return category ? category->title : std::nullopt;
}

Ref<Artwork> TopChartsPagePresenter::categoryArtwork(int index) const {
    auto* category = this->category(index);
    return category ? category->artwork : nullptr;
}

std::optional<int> TopChartsPagePresenter::selectedCategory() const {
    return page_ ? page_->selectedCategory : std::nullopt;
}

void TopChartsPagePresenter::selectCategory(int index) {
    auto* category = this->category(index);
    if (!category) return;
    url_ = category->url;
    reload(false);
}

}  // namespace velmora
