#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

enum class BadgeKind { rating, contentRating, chartPosition, editorsChoice, other };

// A short fact about a product, such as its rating. `kind` determines which of the values is set.
struct Badge : ModelProtocol {
    BadgeKind kind = BadgeKind::other;
    std::string caption;
    std::optional<std::string> compactCaption;  // may replace the caption if there are many badges or little space

    std::optional<double> rating;  // from 0 to 5
    std::optional<std::string> ratingFormatted, contentRating, chartPosition;
};

}  // namespace velmora
