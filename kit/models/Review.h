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
    std::optional<Response> response;  // of the developer
};

// An app's page shows it only to who has the app.
struct ReviewActions : ModelProtocol {
    Ref<Action> writeReviewAction, supportAction;
};

}  // namespace velmora
