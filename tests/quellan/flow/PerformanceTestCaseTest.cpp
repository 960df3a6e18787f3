/*
 * Checks how a performance test case is read from a map of options. Only the tab is required:
 * without a valid one there is no test case at all, whereas another option that cannot be read is
 * left at its default.
 */
#include "quellan/flow/PerformanceTestCase.h"

#include <gtest/gtest.h>

namespace quellan {
namespace {

using Options = ui::Value::Map;

TEST(PerformanceTestCaseTest, RequiresATab) {
    // Names and values are compared with their case, so neither "Browse" nor the key "Tab" is
    // recognised.
    for (const Options& options : {Options(), {{"tab", 2}}, {{"tab", "Browse"}}, {{"Tab", "browse"}}}) {
        EXPECT_FALSE(PerformanceTestCase::from("A", options)) << ui::Value(options).json();
    }
    // The key scrolldelta lacks its capital D, hence the delta of 0 below.
    auto test = PerformanceTestCase::from("A", {{"tab", "browse"}, {"scrolldelta", "40"}});
    ASSERT_TRUE(test);
    EXPECT_EQ(test->name, "A");
    EXPECT_EQ(test->tab, NavigationTab::browse);
    EXPECT_FALSE(test->popToRoot || test->pushToUrl || test->searchTerm);
    EXPECT_EQ(test->scrollIterations, 0);
    EXPECT_EQ(test->scrollDelta, 0);
}

TEST(PerformanceTestCaseTest, InvalidOptionsAreIgnored) {
    auto from = [](std::string name, ui::Value value) {
        return PerformanceTestCase::from("A", {{"tab", "search"}, {std::move(name), std::move(value)}}).value();
    };
    struct Number {
        ui::Value option;
        int read;
    };
    // Numbers have to be strings that are read as a whole, with at most one sign in front;
    // otherwise the result is 0. 2147483647 is the highest int of 32 bits, so 2147483648 is one
    // too many and gives 0. The lowest value is written as a subtraction because its digits alone
    // do not fit into an int.
    for (const Number& number : std::vector<Number>{{"10", 10},
                                                    {10, 0},
                                                    {"+12", 12},
                                                    {"-3", -3},
                                                    {"2147483647", 2147483647},
                                                    {"2147483648", 0},
                                                    {"-2147483648", -2147483647 - 1},
                                                    {"12a", 0},
                                                    {" 12", 0},
                                                    {"", 0},
                                                    {"+", 0},
                                                    {"+-3", 0}}) {
        SCOPED_TRACE(number.option.json());
        EXPECT_EQ(from("scrollIterations", number.option).scrollIterations, number.read);
        EXPECT_EQ(from("scrollDelta", number.option).scrollDelta, number.read);
    }
    EXPECT_TRUE(from("popToRoot", "YES").popToRoot);
    // Neither a lower-case yes nor a real boolean turns this on.
    for (const ui::Value& no : {ui::Value("yes"), ui::Value("1"), ui::Value(true)})
        EXPECT_FALSE(from("popToRoot", no).popToRoot);
    EXPECT_EQ(from("pushToUrl", "store:/charts").pushToUrl, ui::Url::parse("store:/charts"));
    EXPECT_FALSE(from("pushToUrl", "no address").pushToUrl);
    EXPECT_EQ(from("searchTerm", "").searchTerm, "");
}

}  // namespace
}  // namespace quellan
