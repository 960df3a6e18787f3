#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct HttpTemplateAction;

struct Ratings : ModelProtocol {
    float average = 0;
    std::optional<std::vector<int>> ratingCounts;  // five stars first
    int totalCount = 0;
};

// An app's page shows it only to who has the app.
struct TapToRate : ModelProtocol {
    std::optional<std::string> title;
    Ref<HttpTemplateAction> rateAction;  // needed; its first parameter takes the stars
};

}  // namespace velmora
