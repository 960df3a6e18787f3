#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

enum class BadgeKind { rating, contentRating, chartPosition, editorsChoice, other };

// One of the things said of a product in a few signs. Its kind tells which of the values it has.
struct Badge : ModelProtocol {
    BadgeKind kind = BadgeKind::other;
    std::string caption;
    std::optional<std::string> compactCaption;  // where there is little room

    std::optional<double> rating;  // of five
    std::optional<std::string> ratingFormatted, contentRating, chartPosition;
};

}  // namespace velmora
