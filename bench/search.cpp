/*
 * Times two parts of searching: the hints after a typed letter, and the next page of results in a
 * list that is already long. A stub store answers both requests at once with generated content, so
 * no waiting for a network is included. Each benchmark shows its page in a window, lets it settle,
 * times one action together with the work it queues, and then runs the queue for another second,
 * untimed, before the next action.
 */
#include <benchmark/benchmark.h>

#include "bench/Timing.h"
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Lockup.h"
#include "kit/providers/SearchAdsDataProvider.h"
#include "kit/providers/SearchResponse.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/search/SearchResultsViewController.h"
#include "quellan/search/SearchViewController.h"
#include "tests/support/ManualLibrary.h"

// Searching while typing, and the store's results in a long list. All responses are immediate.

namespace {

using namespace quellan;

// Returns finished values as promises. The counter continues across searches, so no two results of
// one store have the same title.
class Store : public ui::Object, public virtual StoreDataProviderProtocol {
public:
    Promise<std::vector<std::string>> searchHints(std::string term) override {
        std::vector<std::string> hints;
        for (int number = 0; number < 20; ++number)
            hints.push_back("Conversations " + std::to_string(number) + " about the " + term + " and the sea");
        return hints;
    }
    Promise<SearchResponse> search(SearchQuery) override {
        SearchResponse answer;
        for (int number = 0; number < 25; ++number) {
            auto lockup = make<Lockup>();
            lockup->title = "Game " + std::to_string(count_++);
            lockup->subtitles = {{"Harbour Radio"}};
            auto result = make<SearchResult>();
            result->value = SearchResult::Content{lockup};
            answer.results.push_back(result);
        }
        // A next page is always named, so the results never run out: the first answer names "25",
        // the second "50".
        answer.nextPage = std::to_string(count_);
        return answer;
    }

private:
    int count_ = 0;
};

struct Screen {
    Screen() {
        ui::MainQueue::setClock(make<ui::ManualClock>());
        window->setHidden(false);
    }
    // Runs the queue for a second after installing the page, so its first loading and layout are
    // over before the caller goes on.
    void show(Ref<ui::ViewController> page) {
        window->setRootViewController(std::move(page));
        ui::MainQueue::runFor(1);
    }

    const Ref<Store> store = make<Store>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<ui::Window> window = make<ui::Window>();
};

// Keeps each time in milliseconds for the median, and reports it in seconds, as manual timing
// expects.
template <class Work>
void measure(benchmark::State& state, std::vector<double>& times, const Work& work) {
    times.push_back(milliseconds(work));
    state.SetIterationTime(times.back() / 1000);
}

// Measures the time from typing a letter to the layout of 20 search hints.
void typedLetter(benchmark::State& state) {
    Screen screen;
    auto page = make<SearchViewController>(screen.store, make<ManualLibrary>(), nullptr, screen.loader);
    screen.show(page);
    SearchBar& field = page->baseSearchContainer()->searchHeaderView().searchBar();
    field.becomeFirstResponder();
    ui::MainQueue::runFor(1);
    std::vector<double> times;
    int letters = 0;
    for (auto _ : state) {
        // Clears the field before the first letter and after every eighth, so a term has at most
        // eight letters. This happens outside the measured work.
        if (letters++ % 8 == 0) {
            field.setText("");
            ui::MainQueue::runFor(1);
        }
        measure(state, times, [&] {
            // The counter has already been raised, so typing starts with "b", and the first term
            // grows to "bcdefghi".
            field.insertText(std::string(1, char('a' + letters % 26)));
            ui::MainQueue::runFor(0);
        });
        // Lets delayed work of this letter finish, so that it doesn't run into the next
        // measurement.
        ui::MainQueue::runFor(1);
    }
    state.counters["median ms"] = median(times);
}
BENCHMARK(typedLetter)->UseManualTime()->Unit(benchmark::kMillisecond);

// Adds 25 results to a list of a thousand.
void nextSearchResults(benchmark::State& state) {
    Screen screen;
    std::vector<double> times;
    Ref<SearchResultsViewController> page;
    for (auto _ : state) {
        // Keeps the list between about 1,000 and 1,500 results, so the times remain comparable.
        // Starting from 1,000, 21 loads of 25 lead to 1,525, and the next iteration builds a new
        // page.
        if (!page || page->presenter()->numberOfResults() > 1500) {
            auto presenter = make<SearchResultsPresenter>(screen.store, "sea");
            page = make<SearchResultsViewController>(presenter, screen.store, screen.loader);
            screen.show(page);
            // Ends only because each pass adds results: the store answers immediately and always
            // names another page.
            while (presenter->numberOfResults() < 1000) {
                presenter->loadNextPage();
                ui::MainQueue::runFor(0);
            }
            ui::MainQueue::runFor(1);
        }
        measure(state, times, [&] {
            page->presenter()->loadNextPage();
            ui::MainQueue::runFor(0);
        });
        ui::MainQueue::runFor(1);
    }
    state.counters["median ms"] = median(times);
}
BENCHMARK(nextSearchResults)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
