#include "kit/presenters/ListenNowEpisodesPagePresenter.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "kit/models/LibraryLockups.h"
#include "kit/providers/StoreReachability.h"

namespace velmora {

ListenNowEpisodesPagePresenter::ListenNowEpisodesPagePresenter(Ref<StoreDataProviderProtocol> store,
                                                               Ref<LibraryDataProviderProtocol> library)
    : BasePagePresenter(std::move(store), nullptr, {}), episodes_(make<ListenNowEpisodes>(library)) {
    library->observeChanges(this, [weakPresenter = Weak<ListenNowEpisodesPagePresenter>(this)](LibraryChange change) {
        auto presenter = weakPresenter.lock();
        if (presenter && change == LibraryChange::episodes) presenter->episodesDidChange();
    });
    storeReturns_ = whenStoreReturns([this] {
        if (lacksStorePage()) refresh();
    });
}

// Loads the store's page and the episodes at the same time. If the store has shelves, they wait only a few seconds for
// the episodes. Otherwise the page waits until the episodes are loaded, since it may be empty without them.
Promise<Ref<Page>> ListenNowEpisodesPagePresenter::firstPage() {
    Promise<Ref<Page>> whole;
    auto episodes = episodes_->load(), episodesInTime = withTimeLimit(episodes);
    storeDataProvider()->listenNowPage().whenSettled(
        [=, self = Weak<ListenNowEpisodesPagePresenter>(this)](const Ref<Page>* answer, const Ref<ui::Error>& error) {
            auto storePage = answer ? *answer : nullptr;
            bool hasShelves = storePage && !storePage->shelves.empty();
            (hasShelves ? episodesInTime : episodes).then([=](const Done&) {
                if (auto presenter = self.lock()) presenter->settle(whole, storePage, error);
            });
        });
    return whole;
}

// Resolves after some seconds even if the episodes are still loading. They are then added to the page as soon as they
// are loaded. If the page is loading at that moment, it includes them anyway.
Promise<Done> ListenNowEpisodesPagePresenter::withTimeLimit(const Promise<Done>& episodes) {
    constexpr double limit = 3;
    Promise<Done> episodesInTime;
    auto showLate = [self = Weak<ListenNowEpisodesPagePresenter>(this)](const Done&) {
        auto presenter = self.lock();
        if (presenter && !presenter->isLoading()) presenter->showEpisodes();
    };
    Weak<ui::Task> timeout = ui::MainQueue::after(limit, [=] {
        episodesInTime.resolve(Done());
        episodes.then(showLate);
    });
    episodes.then([=](const Done&) {
        if (auto task = timeout.lock()) task->cancel();
        episodesInTime.resolve(Done());
    });
    return episodesInTime;
}

// Resolves the promise if there are shelves from the store or, in wide windows, episodes. Otherwise rejects it with the
// error of the store or, in wide windows, of the episodes, or resolves it with an empty page if neither has failed. An
// unsupported store has not failed.
void ListenNowEpisodesPagePresenter::settle(const Promise<Ref<Page>>& whole, const Ref<Page>& storePage,
                                            const Ref<ui::Error>& storeError) const {
    logEpisodesError();
    if (storePage && !storePage->shelves.empty()) {
        whole.resolve(withEpisodes(storePage));
    } else if (!isCompact_ && !episodes_->episodes().empty()) {
        whole.resolve(withEpisodes(make<Page>()));
    } else if (storeError && !isUnsupported(storeError)) {
        whole.reject(storeError);
    } else if (!isCompact_ && episodes_->error()) {
        whole.reject(episodes_->error());
    } else {
        whole.resolve(storeError ? make<Page>() : storePage);
    }
}

// In a narrow window, the table loads the same episodes and logs the error.
void ListenNowEpisodesPagePresenter::logEpisodesError() const {
    if (!isCompact_ && episodes_->error()) logFailure("Could not load the next episodes", episodes_->error());
}

void ListenNowEpisodesPagePresenter::episodesDidChange() {
    episodes_->load().then(
        [hadFailed = bool(episodes_->error()), self = Weak<ListenNowEpisodesPagePresenter>(this)](const Done&) {
            auto presenter = self.lock();
            if (!presenter) return;
            bool isErrorOutdated = hadFailed && !presenter->episodes_->error() && !presenter->hasContent();
            isErrorOutdated && !presenter->isLoading() ? presenter->refresh() : presenter->showEpisodes();
        });
}

Ref<Page> ListenNowEpisodesPagePresenter::withEpisodes(const Ref<Page>& page) const {
    const auto& episodes = episodes_->episodes();
    if (episodes.empty()) return page;
    auto shelf = make<Shelf>(ShelfContentType::episodeWithArtwork);
    shelf->title = localizedString("LISTEN_NOW_EPISODES");
    shelf->items.assign(episodes.begin(), episodes.end());
    shelf->isHorizontal = true;
    auto whole = page->copy();
    whole->shelves.insert(whole->shelves.begin(), shelf);
    return whole;
}

bool ListenNowEpisodesPagePresenter::beginsWithEpisodes() const {
    if (!page() || page()->shelves.empty()) return false;
    const auto& items = page()->shelves[0]->items;
    return !items.empty() && ui::as<LibraryEpisodeLockup>(items[0]);
}

bool ListenNowEpisodesPagePresenter::isEmpty() const {
    for (int section = 0; section < sectionCount(); ++section)
        if (!isShelfHidden(section)) return false;
    return true;
}

bool ListenNowEpisodesPagePresenter::lacksStorePage() const {
    return !isLoading() && (sectionCount() == 0 || (beginsWithEpisodes() && page()->shelves.size() == 1));
}

bool ListenNowEpisodesPagePresenter::isShelfHidden(int section) const {
    return (isCompact_ && section == 0 && beginsWithEpisodes()) || BasePagePresenter::isShelfHidden(section);
}

int ListenNowEpisodesPagePresenter::rowsPerColumn(int section) const {
    constexpr int most = 3;
    bool isOfEpisodes = section == 0 && beginsWithEpisodes();
    return isOfEpisodes ? std::clamp(numberOfRows(0), 1, most) : BasePagePresenter::rowsPerColumn(section);
}

void ListenNowEpisodesPagePresenter::setIsCompact(bool isCompact) {
    if (isCompact == isCompact_) return;
    isCompact_ = isCompact;
    auto view = viewAs<PagePresenterView>();
    if (view && beginsWithEpisodes()) view->reloadData();
    if (!lacksStorePage()) return;
    if (isCompact || !isEmpty()) return refresh();
    setInitialContent(InitialContent::none);  // the page may lack episodes because the table showed them
    reload(true);
}

// Updates the shelf of the episodes. Without such a shelf, the whole page reloads to insert it.
void ListenNowEpisodesPagePresenter::showEpisodes() {
    logEpisodesError();
    const auto& episodes = episodes_->episodes();
    if (beginsWithEpisodes()) {
        setItems(0, {episodes.begin(), episodes.end()});
        if (auto view = viewAs<PagePresenterView>()) view->reloadShelves({0});
    } else if (!episodes.empty() && (sectionCount() > 0 || (!isLoading() && !isCompact_))) {
        refresh();
    }
}

}  // namespace velmora
