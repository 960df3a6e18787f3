/*
 * Formats durations and dates as localized texts. Durations are rounded before they are split into
 * units, so that no unit overflows. Recent dates are compared by calendar day, not by elapsed
 * time, and become a relative day or a weekday, while older ones are written as a date.
 */
#include "kit/base/Localization.h"

#include <cmath>

#include "kit/base/LocalizedString.h"
#include "platform/base/Text.h"

namespace velmora {

namespace {

constexpr double hour = 3600;

bool isSameDay(ui::Date one, ui::Date other) {
    constexpr std::string_view day = "yyyy-MM-dd";
    return ui::dateText(one, day) == ui::dateText(other, day);
}

// 24 hours ago may be today or the day before yesterday, since days with a clock change have 25 or 23 hours.
ui::Date yesterday() {
    double now = ui::Date::now().secondsSince1970;
    // At 15:00, 12 hours ago is 3:00 today, so 25 hours ago is taken: 14:00 yesterday. At 9:00, 12
    // hours ago is already 21:00 yesterday.
    ui::Date halfDayAgo{now - 12 * hour};
    return isSameDay(halfDayAgo, {now}) ? ui::Date{now - 25 * hour} : halfDayAgo;
}

}  // namespace

std::optional<std::string> Localization::duration(double seconds) {
    if (!std::isfinite(seconds) || seconds < 0) return {};
    seconds = std::round(seconds);
    if (seconds < 60) return localizedString("DURATION_SECONDS", ui::numberText(seconds));
    // 3599 seconds give 59.98, rounded to 60 minutes, and thus one hour instead of 60 minutes.
    // 3900 seconds give 65, split into 1 and 5.
    double minutes = std::round(seconds / 60);
    double hours = std::floor(minutes / 60);
    minutes -= hours * 60;
    if (hours == 0) return localizedString("DURATION_MINUTES", ui::numberText(minutes));
    if (minutes == 0) return localizedString("DURATION_HOURS", ui::numberText(hours));
    return localizedString("DURATION_HOURS_MINUTES", ui::numberText(hours), ui::numberText(minutes));
}

std::optional<std::string> Localization::remainingTime(double seconds) {
    auto time = duration(seconds);
    return time ? std::optional(localizedString("TIME_REMAINING", *time)) : std::nullopt;
}

std::optional<std::string> Localization::playedDate(std::optional<ui::Date> date) {
    if (!date || !std::isfinite(date->secondsSince1970)) return {};
    ui::Date now = ui::Date::now();
    if (date->isLessThanWeekOld()) {
        if (isSameDay(*date, now)) return localizedString("DAY_TODAY");
        if (isSameDay(*date, yesterday())) return localizedString("DAY_YESTERDAY");
        return ui::dateText(*date, "EEEE");
    }
    bool isThisYear = ui::dateText(*date, "yyyy") == ui::dateText(now, "yyyy");
    // The pattern is a localized text too, so each language can order day and month.
    return ui::dateText(*date, localizedString(isThisYear ? "DATE_PATTERN" : "DATE_PATTERN_WITH_YEAR"));
}

}  // namespace velmora
