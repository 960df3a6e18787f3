/*
 * Checks how the fields of a metrics event are sorted into groups and turned into text. A
 * TermCollector first goes through all events, and each Event then uses its findings to divide its
 * own keys into element, timing and common ones. The grouping thus depends on the other events and
 * not just on the one shown. The tests compare whole lists of keys, since their order is part of
 * the result.
 */
#include "quellan/debug/Event.h"

#include <gtest/gtest.h>

#include <cmath>

#include "platform/base/Text.h"

namespace quellan {
namespace {

using Keys = Event::Keys;
using List = ui::Value::List;

TEST(EventTest, FieldsAreGroupedByTheirUseInAllEvents) {
    const std::vector<MetricsFields> fields = {
        {{"eventType", "click"}, {"eventTime", 1}, {"app", "podcasts"}, {"target", "Play"}, {"page", "browse"}},
        {{"eventType", "page"}, {"eventTime", 2}, {"app", "podcasts"}, {"page", "charts"}, {"clientId", 7}},
        {{"eventType", "page"}, {"loadTime", 3}, {"app", "podcasts"}, {"timestamp", 4}},
    };
    // The collector has to see all events before any of them is grouped. "loadTime" is a timing
    // although only one event has it, while "timestamp" is not. "clientId" is common although it
    // occurs once, but "page", found in events of two types, remains an element.
    TermCollector terms(fields);
    Event click(fields[0], &terms), page(fields[1], &terms), other(fields[2], &terms);
    EXPECT_EQ(click.sortedElementKeys(), (Keys{"eventType", "page", "target"}));
    EXPECT_EQ(click.sortedTimingKeys(), Keys{"eventTime"});
    EXPECT_EQ(click.sortedCommonKeys(), Keys{"app"});
    EXPECT_EQ(page.sortedCommonKeys(), (Keys{"app", "clientId"}));
    EXPECT_EQ(other.sortedElementKeys(), (Keys{"eventType", "timestamp"}));
    EXPECT_EQ(other.sortedTimingKeys(), Keys{"loadTime"});

    // With a single event there is nothing to compare, and only its type is left as an element.
    // Without a collector, nothing is grouped and all five keys are elements.
    TermCollector termsOfOne({fields[0]});
    EXPECT_EQ(Event(fields[0], &termsOfOne).sortedElementKeys(), Keys{"eventType"});
    EXPECT_EQ(Event(fields[0]).sortedElementKeys().size(), fields[0].size());
}

TEST(EventTest, TimingsOfAllTypesAreSorted) {
    const MetricsFields fields = {{"aTime", "soon"},
                                  {"bTime", ui::Value()},
                                  {"cTime", 20},
                                  {"dTime", 3.5},
                                  {"eTime", NAN},
                                  {"fTime", List{1}},
                                  {"gTime", "late"},
                                  {"hTime", 20.0},
                                  {"iTime", int64_t{-1}},
                                  {"jTime", MetricsFields{}},
                                  {"kTime", ui::Date{1e9}},
                                  {"lTime", INFINITY}};
    TermCollector terms({fields, {{"eventType", "other"}}});
    // Numbers come first, by value and whatever their type: -1, 3.5, 20, 20.0, infinity. The two
    // equal ones keep the order of their keys. Texts follow, "late" before "soon", and then all
    // other values by key. NaN is among these, as it can't be compared with numbers.
    EXPECT_EQ(Event(fields, &terms).sortedTimingKeys(), (Keys{"iTime", "dTime", "cTime", "hTime", "lTime", "gTime",
                                                              "aTime", "bTime", "eTime", "fTime", "jTime", "kTime"}));
}

TEST(EventTest, ValuesAreReadable) {
    // The expected texts depend on the language and region, so these are fixed for the test.
    ui::LocaleGuard locale("en_US");
    const Event event({{"eventTime", int64_t{1'500'000'000'000}},
                       {"startTime", "yesterday"},
                       {"endTime", INFINITY},
                       {"count", int64_t{1'500'000'000'000}},
                       {"share", 0.25},
                       {"nothing", ui::Value()},
                       {"list", List{1, "two"}}});
    // Milliseconds become a date only under a timing key: 1,500,000,000,000 is 14 July, 02:40 UTC,
    // for "eventTime" but stays a plain number for "count". Infinity has no date and is written as
    // a number. Null is shown as text, whereas a missing key gives an empty value, and a list is
    // returned unchanged so that it can be opened.
    const std::pair<const char*, ui::Value> cases[] = {
        {"eventTime", "14/07 02:40:00.00"}, {"startTime", "yesterday"}, {"endTime", "inf"},
        {"count", "1500000000000"},         {"share", "0.25"},          {"nothing", "Null"},
        {"list", List{1, "two"}},           {"missing", ui::Value()},
    };
    for (const auto& [key, value] : cases) EXPECT_EQ(event[key], value) << key;
}

}  // namespace
}  // namespace quellan
