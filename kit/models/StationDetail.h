#pragma once

#include <string>

#include "kit/models/ModelProtocol.h"
#include "platform/base/Url.h"

namespace velmora {

// Identifies a station: page data for FlowPage::station and FlowPage::stationSettings.
struct StationDetail : ModelProtocol {
    std::string uuid;
    ui::Url url;
    std::string title;
};

}  // namespace velmora
