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

// A scroll test: the page it is for, and how that page's list is to be scrolled.
struct PerformanceTestCase {
    // From the host's options, which are texts under these names: "tab", "popToRoot" ("YES"), "pushToUrl",
    // "scrollIterations", "scrollDelta" and "searchTerm". Only the tab is needed; what cannot be read counts as absent.
    static std::optional<PerformanceTestCase> from(std::string name, const ui::Value::Map& options);

    std::string name;
    NavigationTab tab = NavigationTab::browse;
    bool popToRoot = false;            // before a page is opened
    std::optional<ui::Url> pushToUrl;  // a page to open in the tab
    int scrollIterations = 0;          // down and up again
    int scrollDelta = 0;               // points a frame
    std::optional<std::string> searchTerm;
};

// Who runs the tests. Their results come from the lists themselves, as ui::ScrollView::didEndScrollTest.
class PerformanceTestRunner {
public:
    virtual ~PerformanceTestRunner() = default;

    virtual void failTest(const PerformanceTestCase& test, const std::string& message) = 0;  // it cannot start
};

// A page that can run a scroll test. It first waits until its content has come, mostly before it returns.
class PerformanceTestable {
public:
    static constexpr double timeToSettle = 3;
    static constexpr const char* collectionViewMissing = "Collection view missing";  // for failTest

    virtual ~PerformanceTestable() = default;

    virtual void runPerformanceTest(const PerformanceTestCase& test, Ref<PerformanceTestRunner> runner) = 0;
};

// For these pages: all of the list, from where it stands.
void startScrollTest(ui::ScrollView& list, const PerformanceTestCase& test);
void startScrollTestFromTop(ui::ScrollView& list, const PerformanceTestCase& test);

}  // namespace quellan
