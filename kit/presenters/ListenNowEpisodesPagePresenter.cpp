#include "kit/presenters/ListenNowEpisodesPagePresenter.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "kit/base/VLKLog.h"
#include "kit/models/LibraryLockups.h"
#include "kit/providers/StoreReachability.h"

namespace velmora {

ListenNowEpisodesPagePresenter::ListenNowEpisodesPagePresenter(Ref<StoreDataProviderProtocol> store,
                                                               Ref<LibraryDataProviderProtocol> library)
    : BasePagePresenter(std::move(store), nullptr, {}), library_(std::move(library)) {
    library_->observeChanges(this, [self = Weak<ListenNowEpisodesPagePresenter>(this)](LibraryChange change) {
        auto changed = self.lock();
        if (!changed || change != LibraryChange::episodes) return;
        changed->loadEpisodes().then([self](const Done&) {
            if (auto presenter = self.lock()) presenter->showEpisodes();
        });
    });
    storeReturns_ = whenStoreReturns([this] {
        if (lacksStorePage()) refresh();
    });
}

// The store and the library are asked at the same time. Without the one, the other is enough.
Promise<Ref<Page>> ListenNowEpisodesPagePresenter::firstPage() {
    Promise<Ref<Page>> whole;
    auto pageOfStore = storeDataProvider()->listenNowPage();
    awaitEpisodes().then([=, weakPresenter = Weak<ListenNowEpisodesPagePresenter>(this)](const Done&) {
        auto finish = [=](const Ref<Page>& page, const Ref<ui::Error>& error) {
            auto presenter = weakPresenter.lock();
            if (!presenter) return;
            bool areEpisodesEnough = !presenter->isCompact_ && !presenter->episodes_.empty();
            if (page && !page->shelves.empty()) {
                whole.resolve(presenter->withEpisodes(page));
            } else if (areEpisodesEnough) {
                whole.resolve(presenter->withEpisodes(make<Page>()));
            } else {
                error ? whole.reject(error) : whole.resolve(page);
            }
        };
        pageOfStore.then([finish](const Ref<Page>& page) { finish(page, nullptr); },
                         [finish](const Ref<ui::Error>& error) { finish(nullptr, error); });
    });
    return whole;
}

// But not for ever. Episodes that come later join the page then, unless it is being loaded, which brings them along.
Promise<Done> ListenNowEpisodesPagePresenter::awaitEpisodes() {
    constexpr double patience = 3;
    Promise<Done> isEnough;
    auto episodes = loadEpisodes();
    auto showLate = [weakPresenter = Weak<ListenNowEpisodesPagePresenter>(this)](const Done&) {
        auto presenter = weakPresenter.lock();
        if (presenter && !presenter->isLoading()) presenter->showEpisodes();
    };
    Weak<ui::Task> end = ui::MainQueue::after(patience, [=] {
        isEnough.resolve(Done());
        episodes.then(showLate);
    });
    episodes.then([=](const Done&) {
        if (auto task = end.lock()) task->cancel();
        isEnough.resolve(Done());
    });
    return isEnough;
}

// Settles in any case.
Promise<Done> ListenNowEpisodesPagePresenter::loadEpisodes() {
    Promise<Done> isOver;
    library_->listenNowEpisodes().then(
        [isOver, number = ++newestEpisodesLoad_,
         weakPresenter = Weak<ListenNowEpisodesPagePresenter>(this)](const Episodes& episodes) {
            auto presenter = weakPresenter.lock();
            if (presenter && presenter->newestEpisodesLoad_ == number) {
                presenter->episodes_ = episodes;
                std::erase(presenter->episodes_, nullptr);
            }
            isOver.resolve(Done());
        },
        [isOver](const Ref<ui::Error>& error) {
            VLKLog("Could not load the next episodes, reason: " + error->description(), LogType::error);
            isOver.resolve(Done());
        });
    return isOver;
}

Ref<Page> ListenNowEpisodesPagePresenter::withEpisodes(const Ref<Page>& page) const {
    if (episodes_.empty()) return page;
    auto shelf = make<Shelf>(ShelfContentType::episodeWithArtwork);
    shelf->title = localizedString("LISTEN_NOW_EPISODES");
    shelf->items.assign(episodes_.begin(), episodes_.end());
    shelf->isHorizontal = true;
    auto whole = make<Page>();
    static_cast<PageContent&>(*whole) = *page;
    whole->shelves.insert(whole->shelves.begin(), shelf);
    return whole;
}

bool ListenNowEpisodesPagePresenter::beginsWithEpisodes() const {
    if (!page() || page()->shelves.empty()) return false;
    const auto& items = page()->shelves[0]->items;
    return !items.empty() && ui::as<LibraryEpisodeLockup>(items[0]);
}

bool ListenNowEpisodesPagePresenter::lacksStorePage() const {
    return !isLoading() && (!hasContent() || (beginsWithEpisodes() && page()->shelves.size() == 1));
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
    if (lacksStorePage()) refresh();
}

// The store's part of the page stays as it is, unless there was no shelf for them yet.
void ListenNowEpisodesPagePresenter::showEpisodes() {
    bool hasFailed = !hasContent() && !isLoading();
    if (beginsWithEpisodes()) {
        setItems(0, {episodes_.begin(), episodes_.end()});
        if (auto view = viewAs<PagePresenterView>()) view->reloadShelves({0});
    } else if (!episodes_.empty() && (hasContent() || (hasFailed && !isCompact_))) {
        refresh();
    }
}

}  // namespace velmora
