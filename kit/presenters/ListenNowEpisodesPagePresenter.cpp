#include "kit/presenters/ListenNowEpisodesPagePresenter.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "kit/models/LibraryLockups.h"
#include "kit/providers/StoreReachability.h"

namespace velmora {

ListenNowEpisodesPagePresenter::ListenNowEpisodesPagePresenter(Ref<StoreDataProviderProtocol> store,
                                                               Ref<LibraryDataProviderProtocol> library)
    : BasePagePresenter(std::move(store), nullptr, {}), library_(std::move(library)) {
    library_->observeChanges(this, [weakPresenter = Weak<ListenNowEpisodesPagePresenter>(this)](LibraryChange change) {
        auto presenter = weakPresenter.lock();
        if (presenter && change == LibraryChange::episodes) presenter->episodesDidChange();
    });
    storeReturns_ = whenStoreReturns([this] {
        if (lacksStorePage()) refresh();
    });
}

// The store and the library are asked at the same time. Without the one, the other is enough. Nothing at all is no
// error, but that is known only when both have answered.
Promise<Ref<Page>> ListenNowEpisodesPagePresenter::firstPage() {
    Promise<Ref<Page>> whole;
    auto episodes = loadEpisodes(), isEnough = awaitPatiently(episodes);
    auto finish = [=, weakPresenter = Weak<ListenNowEpisodesPagePresenter>(this)](const Ref<Page>& page,
                                                                                  const Ref<ui::Error>& error) {
        bool hasStorePage = page && !page->shelves.empty();
        (hasStorePage ? isEnough : episodes).then([=](const Done&) {
            auto presenter = weakPresenter.lock();
            if (!presenter) return;
            bool areEpisodesEnough = !presenter->isCompact_ && !presenter->episodes_.empty();
            if (hasStorePage) {
                whole.resolve(presenter->withEpisodes(page));
            } else if (areEpisodesEnough) {
                whole.resolve(presenter->withEpisodes(make<Page>()));
            } else if (error && !isUnsupported(error)) {
                whole.reject(error);
            } else if (presenter->errorOfEpisodes_ && !presenter->isCompact_) {
                whole.reject(presenter->errorOfEpisodes_);
            } else {
                whole.resolve(error ? make<Page>() : page);
            }
        });
    };
    storeDataProvider()->listenNowPage().then([finish](const Ref<Page>& page) { finish(page, nullptr); },
                                              [finish](const Ref<ui::Error>& error) { finish(nullptr, error); });
    return whole;
}

// But not for ever. Episodes that come later join the page then, unless it is being loaded, which brings them along.
Promise<Done> ListenNowEpisodesPagePresenter::awaitPatiently(const Promise<Done>& episodes) {
    constexpr double patience = 3;
    Promise<Done> isEnough;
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

// Settles in any case. An answer counts unless a newer one has come, an error only if nothing newer was asked for.
Promise<Done> ListenNowEpisodesPagePresenter::loadEpisodes() {
    Promise<Done> isOver;
    isOver.then([older = std::exchange(newestEpisodesLoad_, isOver)](const Done&) { older.resolve(Done()); });
    auto finish = [isOver, number = ++episodesLoads_, weakPresenter = Weak<ListenNowEpisodesPagePresenter>(this)](
                      const Episodes* episodes, const Ref<ui::Error>& error) {
        auto presenter = weakPresenter.lock();
        if (!presenter || number < presenter->answeredEpisodesLoad_) return;
        if (error && number != presenter->episodesLoads_) return;
        presenter->answeredEpisodesLoad_ = number;
        if (episodes) presenter->episodes_ = withoutMissing(*episodes);
        presenter->errorOfEpisodes_ = error;
        // Whoever shows them on a narrow screen has asked for them, too, and tells the log.
        if (error && !presenter->isCompact_) logFailure("Could not load the next episodes", error);
        isOver.resolve(Done());
    };
    library_->listenNowEpisodes().then([finish](const Episodes& episodes) { finish(&episodes, nullptr); },
                                       [finish](const Ref<ui::Error>& error) { finish(nullptr, error); });
    return isOver;
}

// Where an error stands, it is news that there are none, too.
void ListenNowEpisodesPagePresenter::episodesDidChange() {
    loadEpisodes().then(
        [hadFailed = bool(errorOfEpisodes_), weakPresenter = Weak<ListenNowEpisodesPagePresenter>(this)](const Done&) {
            auto presenter = weakPresenter.lock();
            if (!presenter) return;
            if (hadFailed && !presenter->errorOfEpisodes_ && !presenter->hasContent() && !presenter->isLoading())
                return presenter->refresh();
            presenter->showEpisodes();
        });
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
    setInitialContent(InitialContent::none);  // that there was nothing below the table says nothing of this page
    reload(true);
}

// The store's part of the page stays as it is, unless there was no shelf for them yet.
void ListenNowEpisodesPagePresenter::showEpisodes() {
    if (beginsWithEpisodes()) {
        setItems(0, {episodes_.begin(), episodes_.end()});
        if (auto view = viewAs<PagePresenterView>()) view->reloadShelves({0});
    } else if (!episodes_.empty() && (sectionCount() > 0 || (!isLoading() && !isCompact_))) {
        refresh();
    }
}

}  // namespace velmora
