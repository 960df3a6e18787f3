#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <set>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Artwork.h"
#include "kit/models/Brick.h"
#include "kit/models/Lockup.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/shelves/HorizontalShelfCollectionViewCell.h"
#include "quellan/shelves/PageViewController.h"

// A page of the store with 200 shelves of 50 items each. Every second one scrolls sideways.

namespace {

using namespace quellan;
using Clock = std::chrono::steady_clock;

constexpr int shelfCount = 200, itemCount = 50;

Ref<Artwork> newArtwork(int number) {
    static const Ref<ui::Bitmap> bitmap = make<ui::Bitmap>(320, 320, ui::Bitmap::Format::opaque);
    auto artwork = make<Artwork>();
    artwork->urlTemplate = std::to_string(number);
    artwork->width = artwork->height = 600;
    artwork->imageProvider = [](ui::Size, const auto& completion) { completion(make<ui::Image>(bitmap, 2)); };
    return artwork;
}

Ref<ModelProtocol> newItem(ShelfContentType type, int number) {
    std::string title = std::to_string(number) + " Conversations About the Sea";
    if (type == ShelfContentType::action) {
        auto action = make<Action>();
        action->title = title;
        return action;
    }
    if (type == ShelfContentType::brick) {
        auto brick = make<Brick>();
        brick->artwork = newArtwork(number);
        return brick;
    }
    auto lockup = make<Lockup>();
    lockup->title = title;
    lockup->subtitles = {{"Harbour Radio"}};
    lockup->artwork = newArtwork(number);
    return lockup;
}

Ref<Page> newPage() {
    using enum ShelfContentType;
    constexpr ShelfContentType types[] = {action, brick, largeLockup, largeLockup};
    auto page = make<Page>();
    for (int index = 0; index < shelfCount; ++index) {
        auto shelf = make<Shelf>(types[index % std::size(types)]);
        shelf->title = "Shelf " + std::to_string(index);
        shelf->isHorizontal = index % 2 == 1;
        for (int item = 0; item < itemCount; ++item)
            shelf->items.push_back(newItem(shelf->contentType, index * itemCount + item));
        page->shelves.push_back(shelf);
    }
    return page;
}

// Answers when it is told to.
class Store : public ui::Object, public virtual StoreDataProviderProtocol {
public:
    Promise<Ref<Page>> page(ui::Url) override { return answer; }

    Promise<Ref<Page>> answer;
};

struct OpenPage {
    OpenPage() {
        window->setHidden(false);
        window->setRootViewController(page);
        ui::MainQueue::runFor(0);
    }

    void load() {
        store->answer.resolve(content);
        ui::MainQueue::runFor(0);
    }

    const Ref<Page> content = newPage();
    const Ref<Store> store = make<Store>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<PagePresenter> presenter = make<PagePresenter>(store, nullptr, ui::Url::parse("store:/new"));
    const Ref<PageViewController> page = make<PageViewController>(presenter, loader);
    const Ref<ui::Window> window = make<ui::Window>();
};

// From the store's answer until the first frame is laid out.
void openingShelfPage(benchmark::State& state) {
    for (auto _ : state) {
        OpenPage open;
        auto start = Clock::now();
        open.load();
        state.SetIterationTime(std::chrono::duration<double>(Clock::now() - start).count());
    }
}
BENCHMARK(openingShelfPage)->UseManualTime()->Unit(benchmark::kMillisecond);

// The median of the frames of a long way down. "newCells": those made once every kind of shelf has been on the screen.
void scrollingShelfPage(benchmark::State& state) {
    constexpr double step = 40, wayPastAllKinds = 12'000;
    OpenPage open;
    open.load();
    ui::CollectionView& list = open.page->collectionView();
    std::set<ui::Object*> known;
    std::vector<Ref<ui::Object>> cells;
    auto noteCells = [&] {
        auto note = [&](const Ref<ui::Object>& cell) {
            if (cell && known.insert(cell.get()).second) cells.push_back(cell);
        };
        for (const auto& cell : list.visibleCells()) {
            note(cell);
            auto row = ui::as<HorizontalShelfCollectionViewCell>(cell);
            for (int item = 0; row && item < itemCount; ++item) note(row->shelfView()->viewForItem(item));
        }
    };
    std::vector<double> frames;
    size_t cellsAtFirst = 0;
    for (auto _ : state) {
        double y = list.contentOffset().y + step;
        if (y + 667 > list.contentSize().height) y = 0;
        auto start = Clock::now();
        list.setContentOffset({0, y});
        open.window->layoutIfNeeded();
        std::chrono::duration<double, std::milli> frame = Clock::now() - start;
        frames.push_back(frame.count());
        state.SetIterationTime(frame.count() / 1000);
        noteCells();
        if (y < wayPastAllKinds) cellsAtFirst = cells.size();
        ui::MainQueue::runFor(0);
    }
    std::ranges::nth_element(frames, frames.begin() + frames.size() / 2);
    state.counters["median"] = frames[frames.size() / 2];
    state.counters["newCells"] = double(cells.size() - cellsAtFirst);
}
BENCHMARK(scrollingShelfPage)->UseManualTime()->Iterations(3000)->Unit(benchmark::kMillisecond);

}  // namespace
