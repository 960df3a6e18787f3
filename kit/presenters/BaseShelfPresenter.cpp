#include "kit/presenters/BaseShelfPresenter.h"

#include <algorithm>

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
                if (page->shelves.empty()) return make<LoadError>(LoadError::Kind::empty);
                setPage(page);
                return nullptr;
            }};
}

void BaseShelfPresenter::setPage(const Ref<Page>& page) {
    page_ = page;
    shelvesSeen_ = 0;
    setShelves(page->shelves);
    setNextPage(textOf(page->nextPageUrl), textOf(pageUrl()));
}

void BaseShelfPresenter::showContent() {
    prepareToShow();
    if (auto view = viewAs<PagePresenterView>()) {
        view->configure(page_->presentationOptions);
        view->reloadData();
    }
    loadLateShelves();
}

Load BaseShelfPresenter::loadPage(const std::string& address) {
    return {store_->page(*ui::Url::parse(address)), [this](const Ref<Page>& answer) {
                auto page = check_(answer);
                auto all = shelves();
                all.insert(all.end(), page->shelves.begin(), page->shelves.end());
                setShelves(std::move(all));
                setNextPage(textOf(page->nextPageUrl));
            }};
}

void BaseShelfPresenter::showNextPage() {
    LoadingCycle::showContent();
    loadLateShelves();
}

// The last section has shown that more is coming, and does so until it is loaded again.
void BaseShelfPresenter::didEndWithoutNextPage() {
    if (auto view = viewAs<PagePresenterView>()) view->reloadShelves({sectionCount() - 1});
}

void BaseShelfPresenter::loadLateShelves() {
    for (; shelvesSeen_ < shelves().size(); ++shelvesSeen_) {
        auto placeholder = shelves()[shelvesSeen_];
        if (!placeholder->items.empty()) continue;
        Load(store_->shelf(*placeholder->url), [this, placeholder](const Ref<Shelf>& answer) {
            return takeLateShelf(answer, placeholder);
        }).whenAnswered([self = Weak<BaseShelfPresenter>(this), placeholder](const Load::Taking& take) {
            if (auto presenter = self.lock()) presenter->deliverLateShelf(take, placeholder);
        });
    }
}

Ref<ui::Error> BaseShelfPresenter::takeLateShelf(const Ref<Shelf>& answer, const Ref<Shelf>& placeholder) {
    auto page = make<Page>();
    page->url = placeholder->url;
    page->shelves = {answer};
    page = check_(page);
    if (page->shelves.empty() || page->shelves[0]->items.empty()) return make<LoadError>(LoadError::Kind::empty);
    auto all = shelves();
    *std::ranges::find(all, placeholder) = page->shelves[0];
    setShelves(std::move(all));
    return nullptr;
}

void BaseShelfPresenter::deliverLateShelf(const Load::Taking& take, const Ref<Shelf>& placeholder) {
    auto place = std::ranges::find(shelves(), placeholder);
    if (place == shelves().end()) return;  // the page has been loaded again
    int section = int(place - shelves().begin());
    auto error = take();
    auto view = viewAs<PagePresenterView>();
    if (!view) return;
    if (error) return view->showShelfError(error, section);  // without items it is hidden
    view->prepareToDisplay({contentType(section)});
    view->reloadShelves({section});
}

}  // namespace velmora
