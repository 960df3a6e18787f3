#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"
#include "kit/models/TolmId.h"

namespace velmora {

struct Lockup;

// Names a podcast of the library, for the page that loads it.
struct PodcastDetail : ModelProtocol {
    std::string podcastUuid;
    std::optional<TolmId> tolmId;
    Ref<Lockup> lockup;  // a copy without action: one whose clickAction leads here would hold itself for ever
};

}  // namespace velmora
