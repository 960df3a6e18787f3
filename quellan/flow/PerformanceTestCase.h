#pragma once

#include <optional>
#include <string>

#include "kit/actions/NavigationTab.h"
#include "platform/base/Url.h"
#include "platform/base/Value.h"
#include "quellan/Kit.h"

namespace ui {
class ScrollView;
}

namespace quellan {

// A scroll test: which page to open, and how to scroll its list.
struct PerformanceTestCase {
    // Reads the host's options, which are texts with these keys: "tab", "popToRoot" ("YES"), "pushToUrl",
    // "scrollIterations", "scrollDelta" and "searchTerm". Returns nullopt unless "tab" is valid; the rest is optional.
    static std::optional<PerformanceTestCase> from(std::string name, const ui::Value::Map& options);

    std::string name;
    NavigationTab tab = NavigationTab::browse;
    bool popToRoot = false;            // go back to the tab's first page before opening pushToUrl
    std::optional<ui::Url> pushToUrl;  // a page to open in the tab
    int scrollIterations = 0;          // how many times to scroll down and up again
    int scrollDelta = 0;               // in points per frame
    std::optional<std::string> searchTerm;
};

// Starts scroll tests. The lists post the results as ui::ScrollView::didEndScrollTest.
class PerformanceTestRunner {
public:
    virtual ~PerformanceTestRunner() = default;

    virtual void failTest(const PerformanceTestCase& test, const std::string& message) = 0;  // if the test can't start
};

// A page that can run a scroll test. Before scrolling, the page waits timeToSettle for its content; most pages run the
// main queue meanwhile.
class PerformanceTestable {
public:
    static constexpr double timeToSettle = 3;
    static constexpr const char* collectionViewMissing = "Collection view missing";  // message for failTest()

    virtual ~PerformanceTestable() = default;

    virtual void runPerformanceTest(const PerformanceTestCase& test, Ref<PerformanceTestRunner> runner) = 0;
};

// Scroll through the whole list, from its current position or from the top.
void startScrollTest(ui::ScrollView& list, const PerformanceTestCase& test);
void startScrollTestFromTop(ui::ScrollView& list, const PerformanceTestCase& test);

}  // namespace quellan
