#pragma once

#include <string>

#include "kit/models/ModelProtocol.h"
#include "platform/base/Url.h"

namespace velmora {

// Names a station, for the page that loads it.
struct StationDetail : ModelProtocol {
    std::string uuid;
    ui::Url url;
    std::string title;
};

}  // namespace velmora
