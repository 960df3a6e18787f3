#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"
#include "kit/models/TolmId.h"

namespace velmora {

struct Lockup;

// Identifies a podcast in the library: page data for FlowPage::podcast.
struct PodcastDetail : ModelProtocol {
    std::string podcastUuid;
    std::optional<TolmId> tolmId;
    Ref<Lockup> lockup;  // must not have a clickAction that holds this object: the reference cycle would leak
};

}  // namespace velmora
