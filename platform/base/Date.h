#pragma once

#include <compare>

namespace ui {

struct Date {
    double secondsSince1970 = 0;

    static Date now();               // by MainQueue::clock()
    bool isLessThanWeekOld() const;  // in the past, by less than seven days

    friend auto operator<=>(const Date&, const Date&) = default;
};

}  // namespace ui
