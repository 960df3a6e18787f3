/*
 * Presents the shelves of a first page and appends those of its next pages. The first page is
 * either passed in or loaded by load(), and both ways end in setPage(), which updates the page,
 * its shelves and the next address together. Next pages go through loadPage(), which adds shelves
 * but leaves page_ alone, so title and URL remain those of the first page. Pages pass check_
 * before their shelves are used.
 */
#include "kit/presenters/BaseShelfPresenter.h"

namespace velmora {

static std::optional<std::string> textOf(const std::optional<ui::Url>& url) {
    return url ? std::optional(url->text()) : std::nullopt;
}

BaseShelfPresenter::BaseShelfPresenter(Ref<StoreDataProviderProtocol> store, const Ref<Page>& page,
                                       std::optional<ui::Url> pageUrl, PageCheck check)
    : store_(std::move(store)), pageUrl_(std::move(pageUrl)), check_(check) {
    if (page) setInitialPage(page);
}

void BaseShelfPresenter::setInitialPage(const Ref<Page>& page) {
    // The page's own URL wins over the constructor's. Must precede setPage(), which passes
    // pageUrl() on.
    if (page->url) pageUrl_ = page->url;
    auto initialPage = check_(page);
    setInitialContent(initialPage->shelves.empty() ? InitialContent::none : InitialContent::everything);
    setPage(initialPage);
}

std::optional<ui::Url> BaseShelfPresenter::pageUrl() const { return pageUrl_ || !page_ ? pageUrl_ : page_->url; }

std::optional<MetricsPage> BaseShelfPresenter::metricsPage() const {
    return MetricsPage{PageMetricsEvent(nullptr, textOf(pageUrl()))};
}

Load BaseShelfPresenter::load() {
    return {firstPage(), [this](const Ref<Page>& answer) -> Ref<ui::Error> {
                auto page = check_(answer);
                // Returns before setPage(), so an empty answer leaves the former page and shelves
                // in place.
                if (page->shelves.empty() && !mayBeEmpty())
                    return make<LoadError>(LoadError::Kind::empty, textOf(pageUrl()).value_or(""));
                setPage(page);
                return nullptr;
            }};
}

void BaseShelfPresenter::setPage(const Ref<Page>& page) {
    page_ = page;
    setShelves(page->shelves);
    setNextPage(textOf(page->nextPageUrl), textOf(pageUrl()));
}

void BaseShelfPresenter::showContent() {
    prepareToShow();
    if (auto view = viewAs<PagePresenterView>()) {
        // Needs page_, so a page must be set before content is shown.
        view->configure(page_->presentationOptions);
        view->reloadData();
    }
    loadDeferredShelves(store_, check_);
}

Load BaseShelfPresenter::loadPage(const std::string& address) {
    return {store_->page(*ui::Url::parse(address)), [this](const Ref<Page>& answer) {
                auto page = check_(answer);
                addShelves(page->shelves);
                setNextPage(textOf(page->nextPageUrl));
            }};
}

void BaseShelfPresenter::showNextPage() {
    // Names the base version, because this class's showContent() would configure the view again
    // from the first page.
    LoadingCycle::showContent();
    loadDeferredShelves(store_, check_);
}

// Reloads the last section, below which the page has shown a loading indicator.
void BaseShelfPresenter::didEndWithoutNextPage() {
    if (auto view = viewAs<PagePresenterView>()) view->reloadShelves({sectionCount() - 1});
}

}  // namespace velmora
