/*
 * Times a podcast episode's row in two situations: a new cell that is measured, filled and laid
 * out, and the repeated measurement of one unchanged episode. A shared fixture installs a
 * recording flow controller as the root, and each episode it makes also gets a play state in that
 * controller's library. The first benchmark pauses the clock around making the model and
 * discarding the cell, so only the row's appearance counts.
 */
#include <benchmark/benchmark.h>

#include "kit/models/LibraryLockups.h"
#include "platform/base/MainQueue.h"
#include "platform/views/Window.h"
#include "quellan/podcast/EpisodeModelView.h"
#include "tests/support/PageTraits.h"
#include "tests/support/RecordingFlow.h"

// The row of an episode in progress: artwork, a title of two lines and a summary of 200 characters.

namespace {

using namespace quellan;

using Cell = EpisodeWithArtworkCollectionViewCell;

// The root flow controller is global, so the destructor resets it and later benchmarks don't find
// this one's.
struct Screen {
    Screen() {
        ui::MainQueue::setClock(make<ui::ManualClock>());
        setRootFlowController(flow);
        window->setHidden(false);
    }
    ~Screen() { setRootFlowController(nullptr); }

    Ref<LibraryEpisodeLockup> episode(int number) const {
        auto episode = make<LibraryEpisodeLockup>();
        episode->episodeUuid = std::to_string(number);
        episode->caption = "March 3";
        episode->title = std::to_string(number) + " conversations about music, machines and the sea";
        episode->summary = std::to_string(number) + " people went out in the fog and ";
        while (episode->summary->size() < 200) *episode->summary += "came back with another story, ";
        // Whole phrases are appended until the text is long enough, and the excess is cut off
        // here. For episode 1, the first 33 characters and six phrases of 30 make 213, of which
        // 200 remain.
        episode->summary->resize(200);
        // The state is stored under the same identifier that the model carries, which is what
        // connects the two.
        flow->library->playStateController()->setState(episode->episodeUuid, {EpisodePlayState::InProgress{30, 120}});
        return episode;
    }
    ui::Size sizeFor(const EpisodeLockup& episode) const {
        return Cell::cellClass.size(episode, {375, 667}, false, *page);
    }

    const Ref<RecordingFlow> flow = make<RecordingFlow>(nullptr);
    const Ref<const PageTraitEnvironment> page = pageTraits();
    const Ref<ui::Window> window = make<ui::Window>();
};

void episodeRowAppears(benchmark::State& state) {
    Screen screen;
    int number = 0;
    for (auto _ : state) {
        state.PauseTiming();
        // The number rises with each iteration, so the title and summary differ from those of all
        // earlier rows.
        auto episode = screen.episode(++number);
        state.ResumeTiming();
        auto cell = make<Cell>();
        cell->setFrame({{}, screen.sizeFor(*episode)});
        screen.window->addSubview(cell);
        cell->applyModel(*episode, ModelViewLayoutAxis::vertical, false, {}, *screen.page);
        cell->layoutIfNeeded();
        state.PauseTiming();
        cell->removeFromSuperview();
        // Drops the cell while the timing is paused. Otherwise this reference would last until the
        // end of the iteration, and releasing it would be timed.
        cell = nullptr;
        state.ResumeTiming();
    }
}
BENCHMARK(episodeRowAppears)->Unit(benchmark::kMicrosecond);

void episodeRowIsMeasuredAgain(benchmark::State& state) {
    Screen screen;
    auto episode = screen.episode(1);
    for (auto _ : state) benchmark::DoNotOptimize(screen.sizeFor(*episode));
}
BENCHMARK(episodeRowIsMeasuredAgain)->Unit(benchmark::kMicrosecond);

}  // namespace
