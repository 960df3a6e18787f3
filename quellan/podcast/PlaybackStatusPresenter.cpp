/*
 * Connects a view to the state machine of one episode, and finds the identifier and the current
 * state of an episode. bind() and currentPlayState() both fall back to the default state if the
 * library or the identifier is missing, so a height measured without a view matches what the view
 * then shows.
 */
#include "quellan/podcast/PlaybackStatusPresenter.h"

#include "kit/models/LibraryLockups.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "quellan/flow/FlowController.h"

namespace quellan {

PlaybackStatusPresenter::PlaybackStatusPresenter(const LibraryItemId& episode,
                                                 const Ref<EpisodePlayStateController>& controller)
    : StatePresenter(controller->stateMachine(episode)) {
    controller->refreshState(episode);
}

Ref<PlaybackStatusPresenter> PlaybackStatusPresenter::bind(const std::optional<LibraryItemId>& episode,
                                                           PlaybackStatusViewProtocol& view) {
    auto library = hostLibrary();
    if (!library || !episode) {
        // The view may still show a former episode, so it is reset although nothing will update it
        // afterwards.
        view.update({});
        return {};
    }
    auto presenter = make<PlaybackStatusPresenter>(*episode, library->playStateController());
    presenter->setView(view);
    return presenter;
}

std::optional<LibraryItemId> playStateId(const EpisodeLockup& episode) {
    // The store's identifier wins even if the episode is a library episode with a UUID as well.
    if (episode.tolmId != TolmId::missingTolmId) return episode.tolmId;
    auto* known = dynamic_cast<const LibraryEpisodeLockup*>(&episode);
    return known ? std::optional<LibraryItemId>(known->episodeUuid) : std::nullopt;
}

EpisodePlayState currentPlayState(const EpisodeLockup& episode) {
    auto library = hostLibrary();
    auto id = playStateId(episode);
    return library && id ? library->playStateController()->stateMachine(*id)->currentState() : EpisodePlayState();
}

}  // namespace quellan
