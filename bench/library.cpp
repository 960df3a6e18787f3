/*
 * Measures opening and scrolling of the episodes list and the library page with much content.
 * OpenPage puts a page in a window while its data is still pending; the derived EpisodesPage and
 * LibraryPage add the library, the content and a load() that resolves the promise. The two
 * benchmark templates work with either page through load(), list() and window. They report their
 * own measured times, so creating content and counting cells stay out of the result.
 */
#include <benchmark/benchmark.h>

#include <set>

#include "bench/Timing.h"
#include "kit/models/EpisodeList.h"
#include "kit/models/StationDetail.h"
#include "kit/presenters/StationActionsPresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/base/MainQueue.h"
#include "platform/views/Window.h"
#include "quellan/podcast/EpisodesTableViewController.h"
#include "quellan/podcast/LibraryViewController.h"
#include "quellan/podcast/RecentlyUpdatedViewController.h"

// Lists of a large library: 10,000 episodes, and the library's page with 1,000 recently updated shows.

namespace {

using namespace quellan;

constexpr int episodeCount = 10'000, showCount = 1'000;

// Puts all episodes in one section. Identifiers and titles differ, while caption and summary are
// the same everywhere.
Ref<EpisodeList> newEpisodes() {
    auto list = make<EpisodeList>();
    auto& episodes = list->sections.emplace_back().episodes;
    for (int number = 0; number < episodeCount; ++number) {
        auto episode = make<LibraryEpisodeLockup>();
        episode->episodeUuid = std::to_string(number);
        episode->title = std::to_string(number) + " Conversations About the Sea";
        episode->caption = "Monday";
        episode->summary = "A ferry, a storm and two people who do not agree on which of them is the captain.";
        episodes.push_back(episode);
    }
    return list;
}

std::vector<Ref<LibraryShowLockup>> newShows() {
    std::vector<Ref<LibraryShowLockup>> shows;
    for (int number = 0; number < showCount; ++number) {
        auto show = make<LibraryShowLockup>();
        show->podcastUuid = std::to_string(number);
        show->title = "Show " + std::to_string(number);
        show->subtitles = {{"Harbour Radio"}};
        shows.push_back(show);
    }
    return shows;
}

// The benchmarks resolve the promises to load the pages.
class Library : public ui::Object, public virtual LibraryDataProviderProtocol {
public:
    Promise<Ref<EpisodeList>> episodes(EpisodeListType) override { return episodes_; }
    Promise<std::vector<Ref<Action>>> menu() override { return {{}}; }
    Promise<std::vector<Ref<StationDetail>>> stations() override { return {{}}; }
    Promise<std::vector<Ref<LibraryShowLockup>>> recentlyUpdatedShows() override { return shows_; }

    // Pages receive these promises when they ask for data. Resolving them here reaches a page that
    // asked before.
    Promise<Ref<EpisodeList>> episodes_;
    Promise<std::vector<Ref<LibraryShowLockup>>> shows_;
};

// The page is declared before the window, so it exists when the constructor body shows it. The
// queue then runs once, so that work from opening isn't counted in load().
struct OpenPage {
    explicit OpenPage(const std::function<Ref<ui::ViewController>(const Ref<ArtworkLoader>&)>& makePage)
        : page(makePage(make<ArtworkLoader>(ClientConfiguration{}))) {
        window->setHidden(false);
        window->setRootViewController(page);
        ui::MainQueue::runFor(0);
    }

    const Ref<ui::ViewController> page;
    const Ref<ui::Window> window = make<ui::Window>();
};

struct EpisodesPage : OpenPage {
    // The lambda runs while the base is being constructed, before the members of this struct
    // exist. It therefore uses the parameter called library, not the member of the same name,
    // which is set only afterwards.
    explicit EpisodesPage(const Ref<Library>& library = make<Library>())
        : OpenPage([&](const auto& loader) {
              EpisodeListType type{EpisodeListType::Library::allEpisodes};
              return make<EpisodesTableViewController>(make<EpisodesPresenter>(library, type), loader);
          }),
          library(library) {}

    void load() {
        library->episodes_.resolve(content);
        ui::MainQueue::runFor(0);
    }
    // The cast holds because the constructor above creates exactly this controller.
    ui::CollectionView& list() { return static_cast<EpisodesTableViewController&>(*page).tableView(); }

    const Ref<Library> library;
    // Created together with the page, so that load() only delivers it.
    const Ref<EpisodeList> content = newEpisodes();
};

struct LibraryPage : OpenPage {
    explicit LibraryPage(const Ref<Library>& library = make<Library>())
        : OpenPage([&](const auto& loader) {
              return make<LibraryViewController>(make<LibraryMenuPresenter>(library),
                                                 make<StationActionsPresenter>(library),
                                                 make<RecentlyUpdatedPresenter>(library, false), loader);
          }),
          library(library) {}

    // Needs two runs of the queue: the first delivers the shows, and the second does the work that
    // this has queued.
    void load() {
        library->shows_.resolve(content);
        ui::MainQueue::runFor(0);
        ui::MainQueue::runFor(0);  // the page lays out its sections
    }
    ui::CollectionView& list() { return static_cast<LibraryViewController&>(*page).collectionView(); }

    const Ref<Library> library;
    const std::vector<Ref<LibraryShowLockup>> content = newShows();
};

// Walks through all subviews, also those inside cells, so cells of nested lists count too. The set
// holds plain addresses: a cell that is met again in a later frame counts once, and nothing here
// keeps it alive.
void addCells(const ui::View& view, std::set<const ui::View*>& cells) {
    if (dynamic_cast<const ui::CollectionViewCell*>(&view)) cells.insert(&view);
    for (const auto& subview : view.subviews()) addCells(*subview, cells);
}

// Measures the time from the library's response to the layout of the first frame, and counts the created cells.
template <class Page>
void openingList(benchmark::State& state) {
    for (auto _ : state) {
        Page open;
        // The benchmark library expects seconds, so 25 milliseconds become 0.025.
        state.SetIterationTime(milliseconds([&] { open.load(); }) / 1000);
        std::set<const ui::View*> cells;
        addCells(open.list(), cells);
        // Each iteration opens a new page and overwrites the counter, so the last one is reported.
        state.counters["cells"] = double(cells.size());
    }
}
BENCHMARK(openingList<EpisodesPage>)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(openingList<LibraryPage>)->UseManualTime()->Unit(benchmark::kMillisecond);

// The median duration of frames while scrolling far down, and the number of cells that are created.
template <class Page>
void scrollingList(benchmark::State& state) {
    constexpr double step = 40;
    Page open;
    open.load();
    // Lets a second of queued work pass, so that what follows loading doesn't fall into the first
    // frames.
    ui::MainQueue::runFor(1);
    std::vector<double> frames;
    std::set<const ui::View*> cells;
    for (auto _ : state) {
        double y = open.list().contentOffset().y + step;
        // Returns to the top when the next step would show less than a full screen of 667 points.
        if (y + 667 > open.list().contentSize().height) y = 0;
        frames.push_back(milliseconds([&] {
            open.list().setContentOffset({0, y});
            open.window->layoutIfNeeded();
        }));
        state.SetIterationTime(frames.back() / 1000);
        // Collects cells after every frame, outside the measured time. The set grows only when the
        // list shows a cell not seen before, so good reuse keeps it small.
        addCells(open.list(), cells);
        ui::MainQueue::runFor(0);
    }
    state.counters["median"] = median(frames);
    state.counters["cells"] = double(cells.size());
}
// With a fixed count, each run scrolls the same way of up to 3000 * 40 = 120,000 points, and the
// numbers of cells can be compared.
BENCHMARK(scrollingList<EpisodesPage>)->UseManualTime()->Iterations(3000)->Unit(benchmark::kMillisecond);
BENCHMARK(scrollingList<LibraryPage>)->UseManualTime()->Iterations(3000)->Unit(benchmark::kMillisecond);

}  // namespace
