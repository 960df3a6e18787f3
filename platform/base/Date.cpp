/*
 * Reads the current date from the main queue's clock, so a ManualClock also controls age checks.
 */
#include "platform/base/Date.h"

#include "platform/base/MainQueue.h"

namespace ui {

Date Date::now() { return MainQueue::clock()->date(); }

bool Date::isLessThanWeekOld() const {
    constexpr double week = 7 * 24 * 60 * 60;
    double age = now().secondsSince1970 - secondsSince1970;
    return age >= 0 && age < week;
}

}  // namespace ui
