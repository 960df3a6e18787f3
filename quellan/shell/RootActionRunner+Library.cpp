/*
 * Carries out the offers for podcasts and episodes by calls to the library's data provider. Offers
 * for episodes and for podcasts of the library must be sent by the state machine of that item,
 * because its current state decides what happens. With another sender, or while no provider can be
 * reached, they do nothing. Both kinds of episode offers share offer() and differ only in how the
 * episode is added.
 */
#include "kit/actions/LibraryOfferActions.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "platform/base/Cases.h"
#include "quellan/flow/FlowController.h"
#include "quellan/shell/RootActionRunner.h"

namespace quellan {

namespace {

// Adds an episode, downloads it or cancels its download, depending on its state. For an episode of the store, the state
// contains the UUID for the download.
void offer(LibraryDataProviderProtocol& library, const EpisodeState& state, const LibraryItemId& episode,
           const std::function<void()>& add) {
    // Null if the id is not a UUID. Then the one from the state is used for the download.
    auto* uuid = std::get_if<std::string>(&episode);
    std::visit(
        ui::Cases{
            [&](const EpisodeState::InLibrary& known) { library.downloadEpisode(uuid ? *uuid : known.episodeUuid); },
            [&](const EpisodeState::Downloading&) { library.cancelDownload(episode); },
            [&](const EpisodeState::Unknown&) { add(); }, [&](const EpisodeState::NotInLibrary&) { add(); },
            [&](const auto&) { library.refreshEpisode(episode); }},
        state.value);
}

}  // namespace

// Looked up anew for each action, so the runner keeps no provider of its own. The result is null
// without a flow controller.
Ref<LibraryDataProviderProtocol> RootActionRunner::libraryDataProvider() const {
    auto flow = flowController();
    return flow ? flow->libraryDataProvider() : nullptr;
}

void RootActionRunner::carryOut(const PodcastOfferAction& action, const Sender&) {
    if (auto library = libraryDataProvider()) library->addPodcast(action.podcast, action.tolmId);
}

void RootActionRunner::carryOut(const EpisodeOfferAction& action, const Sender& from) {
    auto machine = ui::as<EpisodeStateMachine>(from);
    auto library = libraryDataProvider();
    if (!machine || !library) return;
    // The closure may capture by reference, since offer() calls it before returning, if at all.
    offer(*library, machine->currentState(), action.contentId, [&] { library->addStoreEpisode(action.episode); });
}

void RootActionRunner::carryOut(const LibraryEpisodeOfferAction& action, const Sender& from) {
    auto machine = ui::as<EpisodeStateMachine>(from);
    auto library = libraryDataProvider();
    if (!machine || !library) return;
    offer(*library, machine->currentState(), action.episodeUuid, [&] { library->addEpisode(action.episodeUuid); });
}

void RootActionRunner::carryOut(const LibraryPodcastOfferAction& action, const Sender& from) {
    auto machine = ui::as<PodcastStateMachine>(from);
    auto library = libraryDataProvider();
    if (!machine || !library) return;
    const PodcastState& state = machine->currentState();
    auto* known = std::get_if<PodcastState::InLibrary>(&state.value);
    bool isWaiting = std::holds_alternative<PodcastState::Waiting>(state.value);
    // A podcast that is in the library but not subscribed to is subscribed to here, like one that
    // is not there at all. While a change is pending or once subscribed, nothing happens.
    if (!isWaiting && !(known && known->isSubscribed)) library->subscribe(action.podcastUuid);
}

}  // namespace quellan
