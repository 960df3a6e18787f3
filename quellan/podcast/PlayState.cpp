/*
 * Converts the play state of an episode into the simpler one for display.
 */
#include "quellan/podcast/PlayState.h"

#include "platform/base/Cases.h"

namespace quellan {

// Elapsed 600 of 2400 seconds gives {0.25, 1800}. A duration of 0 gives a progress of 0 instead of
// a division by zero.
static PlayState::Partial partial(double elapsed, double duration) {
    return {duration > 0 ? elapsed / duration : 0, duration - elapsed};
}

// States without a case here keep the default, Unplayed.
PlayState::PlayState(const EpisodePlayState& state) {
    std::visit(
        ui::Cases{[&](const EpisodePlayState::InProgress& begun) { value = partial(begun.elapsed, begun.duration); },
                  [&](const EpisodePlayState::Current& now) { value = partial(now.elapsed, now.duration); },
                  [&](const EpisodePlayState::Played& played) { value = Played{played.date}; }, [](const auto&) {}},
        state.value);
}

}  // namespace quellan
