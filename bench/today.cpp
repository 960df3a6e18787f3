/*
 * Scrolls a page of today cards and times layout and painting separately. newContent() makes one
 * shelf whose cards take their media and overlay from the card's number modulo 7, and a
 * OnePageStore passes it to the presenter of the page. Each iteration moves the list, lays out the
 * window, gives the main queue a sixtieth of a second and paints into a bitmap. The queue's share
 * is in neither time.
 */
#include <benchmark/benchmark.h>

#include "bench/StorePage.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "kit/models/TodayCardOverlay.h"
#include "tests/support/TodayPage.h"

// A today page with seven types of cards, two of them with an overlay.

namespace {

using namespace quellan;

constexpr double scale = 2;

template <class Item = Lockup>
Ref<Item> newItem(int number) {
    auto item = make<Item>();
    item->tolmId = TolmId(number);
    item->title = std::to_string(number) + " Games for One Free Hand";
    item->artwork = newArtwork(number);
    return item;
}

// Numbers start at the card's own, so neighbouring cards share items: card 2 lists 2 to 7, card 4
// shows 4 to 15.
std::vector<Ref<Lockup>> newItems(int number, int count) {
    std::vector<Ref<Lockup>> items;
    for (int i = 0; i < count; ++i) items.push_back(newItem(number + i));
    return items;
}

Ref<TodayCardMedia> newMedia(int number) {
    // Card 9, for example, has the remainder 2 and gets a list of the lockups 9 to 14. The default
    // stands for the remainder 6.
    switch (number % 7) {
        case 0: {
            auto media = make<TodayCardMediaArtwork>();
            media->artwork = newArtwork(number);
            return media;
        }
        case 1: {
            auto media = make<TodayCardMediaBrandedSingleApp>();
            media->icon = newArtwork(number);
            return media;
        }
        case 2: {
            auto media = make<TodayCardMediaList>();
            media->lockups = newItems(number, 6);
            return media;
        }
        case 3: {
            auto media = make<TodayCardInAppPurchase>();
            media->lockup = newItem<InAppPurchaseLockup>(number);
            return media;
        }
        case 4: {
            auto media = make<TodayCardMediaRiver>();
            media->lockups = newItems(number, 12);
            return media;
        }
        case 5: {
            auto media = make<TodayCardMediaAppIcon>();
            media->artwork = newArtwork(number);
            return media;
        }
        default: {
            auto media = make<TodayCardMediaGrid>();
            for (int i = 0; i < 9; ++i) media->items.push_back(newArtwork(number + i));
            return media;
        }
    }
}

Ref<TodayCardOverlay> newOverlay(int number) {
    // The remainders must fit those in newMedia(): 0 puts one lockup over a single artwork, 6 puts
    // four over the grid. Other cards have no overlay, which is what null means here.
    switch (number % 7) {
        case 0: {
            auto overlay = make<TodayCardLockupOverlay>();
            overlay->lockup = newItem(number);
            overlay->displaysArtwork = true;
            return overlay;
        }
        case 6: {
            auto overlay = make<TodayCardLockupListOverlay>();
            overlay->lockups = newItems(number, 4);
            return overlay;
        }
        default:
            return nullptr;
    }
}

Ref<Page> newContent() {
    // Ten cards of each of the seven types.
    constexpr int count = 70;
    auto shelf = make<Shelf>(ShelfContentType::todayCard);
    for (int number = 0; number < count; ++number) {
        auto card = make<TodayCard>();
        card->heading = "COLLECTION";
        card->title = std::to_string(number) + " Ways to Spend a Sunday";
        card->media = newMedia(number);
        card->overlay = newOverlay(number);
        shelf->items.push_back(card);
    }
    auto content = make<Page>();
    content->shelves = {shelf};
    return content;
}

// Scrolls by 40 points each frame. Medians: "layout" includes the content of new cards, "painting" the whole window.
void scrollingTodayCards(benchmark::State& state) {
    constexpr double step = 40;
    auto store = make<OnePageStore>();
    auto page = make<TodayPage>(make<TodayPagePresenter>(store, newContent()),
                                make<ArtworkLoader>(ClientConfiguration{.store = store}));
    auto window = make<ui::Window>();
    window->setHidden(false);
    window->setRootViewController(page);
    // Gives the page time to get its content before the first iteration. The loop reads
    // contentSize(), and with an empty list `y` would stay at 0.
    ui::MainQueue::runFor(1);

    ui::CollectionView& list = page->collectionView();
    // The bitmap is measured in pixels and the canvas in points, so both need the same scale. A
    // window 375 points wide gives 750 pixels.
    auto bitmap = make<ui::Bitmap>(int(window->bounds().width * scale), int(window->bounds().height * scale),
                                   ui::Bitmap::Format::opaque);
    ui::Canvas canvas(bitmap, scale);
    std::vector<double> layout, painting;
    for (auto _ : state) {
        double y = list.contentOffset().y + step;
        // Starts again at the top before the list would be scrolled past its end. With a content
        // of 10,000 and a height of 667, 9,320 is the last offset, as 9,360 + 667 is too much. The
        // jump is timed like other frames, but hardly moves a median.
        if (y + list.bounds().height > list.contentSize().height) y = 0;
        layout.push_back(milliseconds([&] {
            list.setContentOffset({0, y});
            window->layoutIfNeeded();
        }));
        // The decimal point matters: 1 / 60 would be 0 in integers.
        ui::MainQueue::runFor(1 / 60.0);
        painting.push_back(milliseconds([&] { ui::Window::drawAll(canvas); }));
        state.SetIterationTime((layout.back() + painting.back()) / 1000);
    }
    state.counters["layout"] = median(layout);
    state.counters["painting"] = median(painting);
}
// The fixed count makes runs comparable, since it sets which cards are passed and how often the
// list returns to the top.
BENCHMARK(scrollingTodayCards)->UseManualTime()->Iterations(1000)->Unit(benchmark::kMillisecond);

}  // namespace
