/*
 * Reads a scroll test from text options and starts it on a list. Only the tab can prevent a test;
 * other options that are absent leave their field at zero, false or empty.
 */
#include "quellan/flow/PerformanceTestCase.h"

#include <charconv>
#include <cmath>

#include "platform/lists/ScrollView.h"

namespace quellan {

namespace {

// Parses an integer with an optional sign. Returns 0 for any other text.
int wholeNumber(std::string_view text) {
    // from_chars() accepts a minus but no plus, so "+12" loses its sign and gives 12. "+-5" keeps
    // the plus, fails to parse and gives 0 instead of -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    int number = 0;
    const char* end = text.data() + text.size();
    auto [next, error] = std::from_chars(text.data(), end, number);
    // Trailing text, as in "12px", and numbers too large for an int also give 0.
    return error == std::errc() && next == end ? number : 0;
}

}  // namespace

std::optional<PerformanceTestCase> PerformanceTestCase::from(std::string name, const ui::Value::Map& options) {
    auto text = [&](std::string_view key) {
        auto option = options.find(key);
        return option == options.end() ? std::nullopt : option->second.text();
    };
    auto tab = navigationTab(text("tab").value_or(""));
    if (!tab) return {};
    auto url = text("pushToUrl");
    return PerformanceTestCase{
        .name = std::move(name),
        .tab = *tab,
        .popToRoot = text("popToRoot") == "YES",
        .pushToUrl = url ? ui::Url::parse(*url) : std::nullopt,
        .scrollIterations = wholeNumber(text("scrollIterations").value_or("")),
        .scrollDelta = wholeNumber(text("scrollDelta").value_or("")),
        .searchTerm = text("searchTerm"),
    };
}

void startScrollTest(ui::ScrollView& list, const PerformanceTestCase& test) {
    list.performScrollTest(test.name, test.scrollIterations, test.scrollDelta, std::trunc(list.contentSize().height));
}

void startScrollTestFromTop(ui::ScrollView& list, const PerformanceTestCase& test) {
    // The test begins at the current position, so the list must be moved first.
    list.setContentOffset({});
    startScrollTest(list, test);
}

}  // namespace quellan
