/*
 * Times basic operations on a window with 10,000 views: an idle turn of the queue, the layout of
 * one deep view, a row that is added and removed, and a hit test. Each benchmark builds its own
 * Page, whose constructor ends with a turn, so that work caused by the new views is done before
 * the loop starts.
 */
#include <benchmark/benchmark.h>

#include "platform/base/MainQueue.h"
#include "platform/views/ImageView.h"
#include "platform/views/Window.h"

// Operations on views that each turn of the main queue or each row of a list needs.

namespace {

using namespace ui;

// 100 rows of 99 views each: 10,000 views, as on a page that was scrolled far.
struct Page {
    Page() {
        window->setHidden(false);
        for (int i = 0; i < 100; ++i) {
            rows.push_back(row());
            window->addSubview(rows.back());
        }
        MainQueue::runFor(0);
    }

    // With itself, its 9 groups and their 90 images, a row comes to 100 views.
    static Ref<View> row() {
        auto row = make<View>(Rect(0, 0, 375, 76));
        for (int i = 0; i < 9; ++i) {
            auto group = make<View>(Rect(i * 40, 0, 40, 76));
            for (int j = 0; j < 10; ++j) group->addSubview(make<ImageView>());
            row->addSubview(group);
        }
        return row;
    }

    const Ref<Window> window = make<Window>();
    std::vector<Ref<View>> rows;
};

void turnWithoutMarks(benchmark::State& state) {
    MainQueue::setClock(make<ManualClock>());
    Page page;
    for (auto _ : state) MainQueue::runFor(0);
}
BENCHMARK(turnWithoutMarks);

void layoutOfOneDeepView(benchmark::State& state) {
    Page page;
    View& deep = *page.rows[50]->subviews()[5]->subviews()[5];
    for (auto _ : state) {
        deep.setNeedsLayout();
        page.window->layoutIfNeeded();
    }
}
BENCHMARK(layoutOfOneDeepView);

void rowThatComesAndGoes(benchmark::State& state) {
    Page page;
    // Made once and reused, so that the time contains no creation of views.
    auto row = Page::row();
    for (auto _ : state) {
        page.window->addSubview(row);
        page.window->layoutIfNeeded();
        row->removeFromSuperview();
    }
}
BENCHMARK(rowThatComesAndGoes);

void hitTest(benchmark::State& state) {
    Page page;
    // The point is inside the rows, which lie on top of each other, but right of their last group,
    // which ends at 8 × 40 + 40 = 360.
    for (auto _ : state) benchmark::DoNotOptimize(page.window->hitTest({370, 70}));
}
BENCHMARK(hitTest);

}  // namespace
