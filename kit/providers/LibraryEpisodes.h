#pragma once

#include "kit/models/LibraryLockups.h"
#include "kit/providers/LibraryDataProviderProtocol.h"

namespace velmora {

// A podcast's list also names episodes that are not in the library, or no longer.
inline bool canDelete(const LibraryEpisodeLockup& episode, LibraryDataProviderProtocol& library) {
    auto machine = library.episodeStateController()->stateMachine(episode.episodeUuid);
    return !std::holds_alternative<EpisodeState::NotInLibrary>(machine->currentState().value);
}

}  // namespace velmora
