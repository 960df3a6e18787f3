#pragma once

#include "kit/models/EpisodeLockup.h"
#include "kit/presenters/StatePresenter.h"
#include "kit/state/EpisodeState.h"
#include "quellan/Kit.h"

namespace quellan {

class PlaybackStatusViewProtocol {
public:
    virtual ~PlaybackStatusViewProtocol() = default;

    virtual void update(const EpisodePlayState& state) = 0;
};

// Updates a view with the play state of an episode.
class PlaybackStatusPresenter : public StatePresenter<EpisodePlayState, PlaybackStatusViewProtocol> {
public:
    PlaybackStatusPresenter(const LibraryItemId& episode, const Ref<EpisodePlayStateController>& controller);

    // Shows the episode's state at once, and updates it while the returned presenter exists. Without an identifier or a
    // library, this returns null, and the view shows an unplayed episode.
    static Ref<PlaybackStatusPresenter> bind(const std::optional<LibraryItemId>& episode,
                                             PlaybackStatusViewProtocol& view);

protected:
    void show(PlaybackStatusViewProtocol& view, const EpisodePlayState& state) override { view.update(state); }
};

// The identifier of the episode's play state: that of the store, else that of the library, else nullopt.
std::optional<LibraryItemId> playStateId(const EpisodeLockup& episode);

EpisodePlayState currentPlayState(const EpisodeLockup& episode);  // for measuring without a view

}  // namespace quellan
