#pragma once

#include <vector>

#include "kit/providers/LibraryDataProviderProtocol.h"

namespace velmora {

// Loads the episodes to listen to next. Loads may overlap: a result is dropped once there is a newer one.
class ListenNowEpisodes : public ui::Object {
public:
    explicit ListenNowEpisodes(Ref<LibraryDataProviderProtocol> library) : library_(std::move(library)) {}

    // Resolves when this load or a newer one has finished, even with an error.
    Promise<Done> load();

    const std::vector<Ref<LibraryEpisodeLockup>>& episodes() const { return episodes_; }  // unchanged if a load fails
    const Ref<ui::Error>& error() const { return error_; }  // null unless the last load has failed

private:
    const Ref<LibraryDataProviderProtocol> library_;
    std::vector<Ref<LibraryEpisodeLockup>> episodes_;
    Ref<ui::Error> error_;
    int startedLoads_ = 0;
    int finishedLoad_ = 0;  // the highest number of a load that has finished
    Promise<Done> newestLoad_;
};

}  // namespace velmora
