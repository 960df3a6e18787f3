/*
 * Times how a page of reviews goes from the store's answer to its first layout. The page is opened
 * first with a store that has not answered yet, then the content is built, and only the delivery
 * of the answer and the work it queues are timed. Each iteration opens a new page, so no cells or
 * layout carry over in it.
 */
#include <benchmark/benchmark.h>

#include "bench/StorePage.h"
#include "kit/models/Review.h"
#include "quellan/reviews/ReviewsViewController.h"

// A page with 1,000 reviews, most of them long.

namespace {

using namespace quellan;

constexpr int reviewCount = 1'000;

Ref<Page> newReviews() {
    auto shelf = make<Shelf>(ShelfContentType::reviews);
    for (int number = 0; number < reviewCount; ++number) {
        auto review = make<Review>();
        review->title = "Review " + std::to_string(number);
        review->dateText = "3 March";
        // Ratings cycle from 1 to 5: review 0 gets 1, review 4 gets 5 and review 5 gets 1 again.
        review->rating = unsigned(number % 5 + 1);
        review->reviewerName = "lamplighter";
        // The text is optional and must hold a string before the loop appends to it.
        review->text.emplace();
        // The length varies with the number: reviews 0, 40 and 80 keep an empty text, while review
        // 39 gets 39 sentences, or 1,638 characters.
        for (int line = 0; line < number % 40; ++line)
            *review->text += std::to_string(number) + " times I have heard it on the way home. ";
        review->response = {"4 March", "Thank you, " + std::to_string(number) + " times."};
        shelf->items.push_back(review);
    }
    auto page = make<Page>();
    page->shelves = {shelf};
    return page;
}

// The order of the fields matters: the loader is made from the store, and the page from both.
struct OpenReviewsPage {
    OpenReviewsPage() {
        window->setHidden(false);
        window->setRootViewController(page);
        ui::MainQueue::runFor(0);
    }

    // Only the address is set, so the reviews have to come from the store's answer.
    static Ref<ReviewsPage> unloadedPage() {
        auto page = make<ReviewsPage>();
        page->url = ui::Url::parse("store:/reviews");
        return page;
    }

    const Ref<OnePageStore> store = make<OnePageStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<ReviewsViewController> page =
        make<ReviewsViewController>(make<ReviewsPagePresenter>(store, unloadedPage()), loader);
    const Ref<ui::Window> window = make<ui::Window>();
};

// Measures the time from the store's response to the layout of the first frame.
void openingReviews(benchmark::State& state) {
    for (auto _ : state) {
        OpenReviewsPage opened;
        auto content = newReviews();
        double time = milliseconds([&] {
            opened.store->answer.resolve(content);
            ui::MainQueue::runFor(0);
        });
        state.SetIterationTime(time / 1000);
        // Without visible cells, the time would be that of an empty page, so the run is reported
        // as an error.
        if (opened.page->collectionView().visibleCells().empty()) state.SkipWithError("There are no reviews");
    }
}
BENCHMARK(openingReviews)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
