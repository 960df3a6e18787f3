#pragma once

#include "kit/models/LibraryLockups.h"
#include "kit/providers/LibraryDataProviderProtocol.h"

namespace velmora {

// Whether the user can delete the episode. A podcast's list also contains episodes that are not in the library.
inline bool canDelete(const LibraryEpisodeLockup& episode, LibraryDataProviderProtocol& library) {
    auto machine = library.episodeStateController()->stateMachine(episode.episodeUuid);
    return !std::holds_alternative<EpisodeState::NotInLibrary>(machine->currentState().value);
}

}  // namespace velmora
