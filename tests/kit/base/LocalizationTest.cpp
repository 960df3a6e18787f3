/*
 * Checks the English and host-translated texts for durations, remaining times and played dates.
 * Most cases are tables of input and expected text, run through one loop, so a new rule usually
 * means a new row. Dates depend on a fixed clock, locale and time zone, which the date test sets
 * before it asks for a text. Input without a sensible text is expected to give nullopt, not an
 * empty string.
 */
#include "kit/base/Localization.h"

#include <cmath>
#include <limits>

#include "platform/base/Text.h"
#include "tests/support/ClockedTest.h"
#include "tests/support/HostTexts.h"

namespace velmora {
namespace {

TEST(LocalizationTest, DurationsHaveTheirTwoLargestUnits) {
    // Seconds are rounded before units are chosen: 59.6 becomes 60 and so "1 min". Minutes are
    // rounded too: 3569 is 59 min 29 sec and stays "59 min", while 3599 rounds up to 60 minutes
    // and becomes "1 hr". A zero second unit is dropped, and hours don't roll over into days.
    for (auto [seconds, text] : {std::pair(0.0, "0 sec"),
                                 {59.4, "59 sec"},
                                 {59.6, "1 min"},
                                 {3569.0, "59 min"},
                                 {3599.0, "1 hr"},
                                 {3900.0, "1 hr 5 min"},
                                 {90'000.0, "25 hr"}}) {
        EXPECT_EQ(Localization::duration(seconds), text);
        EXPECT_EQ(Localization::remainingTime(seconds), std::string(text) + " left");
    }
    for (double seconds : {-1.0, std::numeric_limits<double>::infinity(), std::nan("")}) {
        EXPECT_EQ(Localization::duration(seconds), std::nullopt);
        EXPECT_EQ(Localization::remainingTime(seconds), std::nullopt);
    }
}

TEST(LocalizationTest, TheHostCanTranslateTexts) {
    // Seconds have no translation here, so 20 keeps the built-in "20 sec" inside the translated
    // frame. The duration is formatted first and then put into the placeholder of TIME_REMAINING.
    ui::HostTexts german(R"({"DURATION_MINUTES": "{} Min.", "TIME_REMAINING": "noch {}"})");
    EXPECT_EQ(Localization::remainingTime(120), "noch 2 Min.");
    EXPECT_EQ(Localization::remainingTime(20), "noch 20 sec");
}

using PlayedDateTest = ui::ClockedTest;

TEST_F(PlayedDateTest, RecentDatesAreNamedByTheirDay) {
    ui::LocaleGuard guard("en_US", "Europe/Berlin");
    constexpr double march5 = 1'709'593'800;     // 00:10
    constexpr double october27 = 1'730'068'200;  // 23:30, a day of 25 hours
    constexpr double april1 = 1'711'924'200;     // 00:30, after a day of 23 hours
    struct Case {
        double now, date;
        std::string text;
    };
    // Days are counted by the calendar in Berlin, not in blocks of 24 hours. In October the
    // "today" date lies 24 h 20 min back, yet falls on the same long day. In April 23 h 40 min
    // back is already Saturday, two dates earlier, because Sunday was short. Older dates lose the
    // weekday, and those of another year gain the year.
    for (const auto& [now, date, text] : {Case{march5, 1'709'593'260, "today"},
                                          {march5, 1'709'593'140, "yesterday"},
                                          {march5, 1'709'463'600, "Sunday"},
                                          {march5, 1'708'945'200, "February 26"},
                                          {march5, 1'700'996'400, "Nov 26, 2023"},
                                          {march5, march5 + 600, "March 5"},  // a date in the future
                                          {october27, 1'729'980'600, "today"},
                                          {october27, 1'729'979'400, "yesterday"},
                                          {april1, 1'711'840'200, "yesterday"},
                                          {april1, 1'711'839'000, "Saturday"}}) {
        clock->setDate({now});
        EXPECT_EQ(Localization::playedDate(ui::Date{date}), text);
    }
    EXPECT_EQ(Localization::playedDate({}), std::nullopt);
}

}  // namespace
}  // namespace velmora
