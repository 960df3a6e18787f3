#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct HttpTemplateAction;

struct Ratings : ModelProtocol {
    float average = 0;
    std::optional<std::vector<int>> ratingCounts;  // beginning with the number of five-star ratings
    int totalCount = 0;
};

// An app's page shows this only to users who have bought the app.
struct TapToRate : ModelProtocol {
    std::optional<std::string> title;
    Ref<HttpTemplateAction> rateAction;  // required; its first parameter is set to the number of stars
};

}  // namespace velmora
