#pragma once

#include <optional>
#include <string>

#include "platform/base/Date.h"

namespace velmora {

// Localized texts for times and dates. Nullopt if a duration is negative or a value is not finite.
struct Localization {
    static std::optional<std::string> duration(double seconds);       // "1 hr 5 min"
    static std::optional<std::string> remainingTime(double seconds);  // "12 min left"

    // "today" or "Monday" if the date is less than a week old, otherwise "March 5".
    static std::optional<std::string> playedDate(std::optional<ui::Date> date);
};

}  // namespace velmora
