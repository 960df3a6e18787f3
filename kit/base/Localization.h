#pragma once

#include <optional>
#include <string>

#include "platform/base/Date.h"

namespace velmora {

// Times in words. There is none for a time that is negative or not finite.
struct Localization {
    static std::optional<std::string> duration(double seconds);       // "1 hr 5 min"
    static std::optional<std::string> remainingTime(double seconds);  // "12 min left"

    // Reads on from "Played" for a date that is less than a week old, and from "Played on" for any other.
    static std::optional<std::string> playedDate(std::optional<ui::Date> date);
};

}  // namespace velmora
