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

// Presents how far the user has listened to one episode.
class PlaybackStatusPresenter : public StatePresenter<EpisodePlayState, PlaybackStatusViewProtocol> {
public:
    PlaybackStatusPresenter(const LibraryItemId& episode, const Ref<EpisodePlayStateController>& controller);

    // Shows the state of this episode at once, and goes on as long as the presenter is kept. Where the episode has no
    // identifier or there is no library, the view shows that it was not played, and there is no presenter.
    static Ref<PlaybackStatusPresenter> bind(const std::optional<LibraryItemId>& episode,
                                             PlaybackStatusViewProtocol& view);

protected:
    void show(PlaybackStatusViewProtocol& view, const EpisodePlayState& state) override { view.update(state); }
};

// By which its play state is kept: the store's, else the library's. Some have none.
std::optional<LibraryItemId> playStateId(const EpisodeLockup& episode);

EpisodePlayState currentPlayState(const EpisodeLockup& episode);  // without a view that follows it

}  // namespace quellan
