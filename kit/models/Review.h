#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct Review : ModelProtocol {
    struct Response {
        std::optional<std::string> dateText, text;
    };

    std::optional<std::string> title, dateText;
    unsigned rating = 0;  // in stars
    std::optional<std::string> reviewerName, text;
    std::optional<Response> response;  // from the developer
};

// An app's page shows this only to users who have bought the app.
struct ReviewActions : ModelProtocol {
    Ref<Action> writeReviewAction, supportAction;
};

}  // namespace velmora
