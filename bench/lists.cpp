/*
 * Measures opening, scrolling and changing long collection views with simple rows. Phone holds a
 * window and shows one Page at a time, which supplies the number, size and content of the rows;
 * ShelfPage replaces the rows with shelves that each contain a horizontal list. Cells are dequeued
 * empty and get their content in willDisplayCell(). The benchmarks set a manual clock first, then
 * show a page, and only then enter the timed loop.
 */
#include <benchmark/benchmark.h>

#include "bench/Memory.h"
#include "bench/Timing.h"
#include "platform/base/MainQueue.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/lists/FlowLayout.h"
#include "platform/text/Label.h"
#include "platform/views/Window.h"

// Long lists on a phone. Their cost should only depend on the visible rows.

namespace {

using namespace ui;

constexpr double rowHeight = 60;

class Row : public CollectionViewCell {
public:
    static const CellClass cellClass;

    Row() {
        title->setFont(Font::system(16, FontWeight::semibold));
        subtitle->setFont(Font::system(13));
        picture->setBackgroundColor(Color::white(0.8));
        // The list in braces needs one common type, so the labels are converted to Ref<View>.
        for (const Ref<View>& view : {picture, Ref<View>(title), Ref<View>(subtitle)}) contentView().addSubview(view);
    }
    void layoutSubviews() override {
        // 76 points before the texts and 16 after them. A row of 375 leaves 283 for text, and a
        // row of 100 in a shelf leaves 8.
        double width = bounds().width - 92;
        picture->setFrame({16, 6, 48, 48});
        title->setFrame({76, 10, width, title->sizeThatFits({width, 0}).height});
        subtitle->setFrame({76, 32, width, subtitle->sizeThatFits({width, 0}).height});
    }

    const Ref<View> picture = make<View>();
    const Ref<Label> title = make<Label>(), subtitle = make<Label>();
};

constinit const CellClass Row::cellClass{"Row", makeCell<Row>};

class Page : public Object, public CollectionViewDataSource, public FlowLayoutDelegate {
public:
    // The default width fills the phone. Shelves pass a smaller one, so that several rows fit side
    // by side.
    explicit Page(int rows, double width = 375) : rows(rows), width(width) {}

    int numberOfItems(CollectionView&, int) override { return rows; }
    Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath path) override {
        return list.dequeueCell(Row::cellClass.name, path);
    }
    void willDisplayCell(CollectionView&, CollectionViewCell& cell, IndexPath path) override {
        // The cast holds for pages whose cellForItem() returns a Row. A subclass that returns
        // other cells must override this method too, as ShelfPage does.
        auto& row = static_cast<Row&>(cell);
        std::string number = std::to_string(path.item % 1000);  // the same number of different texts in all lists
        row.title->setText("Episode " + number);
        row.subtitle->setText("A conversation about music, part " + number);
    }
    std::optional<Size> sizeForItem(CollectionView& list, FlowLayout&, IndexPath) override {
        return Size{width, rowHeight};
    }

    int rows;
    double width;
};

// A row that contains a horizontal list.
class Shelf : public CollectionViewCell {
public:
    static const CellClass cellClass;

    Shelf() {
        auto layout = make<FlowLayout>();
        layout->setScrollDirection(ScrollDirection::horizontal);
        list = make<CollectionView>(layout);
        list->registerCell(Row::cellClass);
        list->setDataSource(page);
        list->setDelegate(page);
        contentView().addSubview(list);
    }
    void layoutSubviews() override { list->setFrame(bounds()); }

    // 20 rows of 100 points, so the inner list is wider than the screen and can show only a part
    // of them. As a member, the page lives as long as the cell.
    const Ref<Page> page = make<Page>(20, 100);
    Ref<CollectionView> list;
};

constinit const CellClass Shelf::cellClass{"Shelf", makeCell<Shelf>};

// Takes the number and size of rows from Page, so a shelf is as high as a plain row.
class ShelfPage : public Page {
public:
    using Page::Page;

    Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath path) override {
        return list.dequeueCell(Shelf::cellClass.name, path);
    }
    void willDisplayCell(CollectionView&, CollectionViewCell& cell, IndexPath path) override {
        // All shelves have the same content. Reloading makes a reused shelf fill its inner list
        // again, as it would for new content.
        static_cast<Shelf&>(cell).list->reloadData();
    }
};

// A window with a list, painted like on a display.
struct Phone {
    Phone() { window->setHidden(false); }
    ~Phone() { window->setHidden(true); }

    // Replaces the previous list with a new one, so nothing is reused between pages. Both cell
    // classes are registered, as the page may be of either kind. The queue runs at the end to do
    // the work that this has caused.
    void show(Ref<Page> shown) {
        if (list) list->removeFromSuperview();
        page = shown;
        list = make<CollectionView>(make<FlowLayout>());
        list->registerCell(Row::cellClass);
        list->registerCell(Shelf::cellClass);
        list->setDataSource(page);
        list->setDelegate(page);
        list->setFrame(window->bounds());
        list->setBackgroundColor(Color::white());
        window->addSubview(list);
        MainQueue::runFor(0);
    }
    void paint() { screen.update({window->layer()}, window->bounds().size(), 2); }

    Ref<Window> window = make<Window>();
    Ref<Page> page;
    Ref<CollectionView> list;
    ScreenPicture screen;
};

// Time from creating the list to the first painted frame, without loading fonts, and the memory of the whole process.
void listsOpen(benchmark::State& state) {
    MainQueue::setClock(make<ManualClock>());
    Phone phone;
    // A single row uses both fonts, so they are loaded before the timed loop begins.
    phone.show(make<Page>(1));
    phone.paint();
    for (auto _ : state) {
        phone.show(make<Page>(100'000));
        phone.paint();
    }
    state.counters["resident MB"] = residentMegabytes();
}
BENCHMARK(listsOpen)->Iterations(1)->Unit(benchmark::kMillisecond);

// Scrolls by 40 points each frame: layout, reuse of cells and their new content.
void scroll(benchmark::State& state, Phone& phone) {
    // The largest offset that still fills the screen. With content 60,000 points high it is
    // 59,333, so the list goes to 59,320 and then back to 0.
    double last = phone.list->contentSize().height - 667, offset = 0;
    std::vector<double> times;
    for (auto _ : state) {
        offset = offset + 40 > last ? 0 : offset + 40;
        // Takes its own times besides those of the benchmark, which reports a mean. Single slow
        // frames hardly change the median.
        times.push_back(milliseconds([&] {
            phone.list->setContentOffset({0, offset});
            MainQueue::runFor(0);
        }));
    }
    state.counters["median us"] = median(times) * 1000;
}

void listsScroll(benchmark::State& state) {
    MainQueue::setClock(make<ManualClock>());
    Phone phone;
    phone.show(make<Page>(int(state.range(0))));
    scroll(state, phone);
}
// Both lengths show the same number of rows at once, so similar times mean that the hidden rows
// cost little.
BENCHMARK(listsScroll)->Arg(1000)->Arg(100'000)->Unit(benchmark::kMicrosecond);

void listsOfShelvesScroll(benchmark::State& state) {
    MainQueue::setClock(make<ManualClock>());
    Phone phone;
    phone.show(make<ShelfPage>(1000));
    scroll(state, phone);
}
BENCHMARK(listsOfShelvesScroll)->Unit(benchmark::kMicrosecond);

// Inserts, moves and deletes 100 rows each in a list of 10,000.
void listsBatch(benchmark::State& state) {
    MainQueue::setClock(make<ManualClock>());
    Phone phone;
    phone.show(make<Page>(10'000));
    for (auto _ : state) {
        // Inserts as many rows as it deletes, so the page's fixed number of rows stays right after
        // the batch. Each round has its own block of 70: the second deletes 70, moves 71 to 110
        // and inserts at 73. No path is used twice, and the highest, 99 * 70 + 40 = 6970, is
        // within the list.
        phone.list->performBatchUpdates([&] {
            std::vector<IndexPath> inserted, deleted;
            for (int i = 0; i < 100; ++i) {
                inserted.push_back({0, i * 70 + 3});
                deleted.push_back({0, i * 70});
                phone.list->moveItem({0, i * 70 + 1}, {0, i * 70 + 40});
            }
            phone.list->insertItems(inserted);
            phone.list->deleteItems(deleted);
        });
        MainQueue::runFor(0);
        state.PauseTiming();
        // Lets work that the batch left for later run for a second, uncounted, before the next
        // batch starts.
        MainQueue::runFor(1);
        state.ResumeTiming();
    }
}
BENCHMARK(listsBatch)->Unit(benchmark::kMillisecond);

}  // namespace
