/*
 * Makes an asynchronous scroll test look like a blocking call. run() posts start() and runs the
 * main queue until the end notification or failTest() stops it.
 */
#include "host/ScrollTester.h"

#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/base/Text.h"
#include "platform/lists/ScrollView.h"
#include "quellan/debug/ZPTViewControllerProxy.h"

namespace host {

using namespace ui;
using quellan::PerformanceTestCase;

ScrollTester::ScrollTester(Ref<TabBarController> tabs) : tabs_(std::move(tabs)) {}

std::vector<double> ScrollTester::run(const PerformanceTestCase& test) {
    std::vector<double> frameTimes;
    // Stands if something else stops the queue. It also remains after a success, so it means
    // something only when the result is empty.
    failure_ = "The test was interrupted";
    auto end =
        NotificationCenter::main().observe(std::string(ScrollView::didEndScrollTest), [&](const Notification& result) {
            frameTimes = result.value<std::vector<double>>("frameTimes").value_or(std::vector<double>());
            MainQueue::stop();
        });
    // Posted, so that a test that fails at once stops the queue while it is running.
    MainQueue::post([self = Ref<ScrollTester>(this), test] { self->start(test); });
    MainQueue::run();
    return frameTimes;
}

void ScrollTester::start(const PerformanceTestCase& test) {
    auto page = quellan::ZPTViewControllerProxy{tabs_}.makeViewControllerVisible(test);
    auto testable = as<quellan::PerformanceTestable>(page);
    testable ? testable->runPerformanceTest(test, this) : failTest(test, "This page has no scroll test");
}

void ScrollTester::failTest(const PerformanceTestCase&, const std::string& message) {
    failure_ = message;
    MainQueue::stop();
}

// Takes a copy, because it sorts the times. They must not be empty.
std::string summary(std::vector<double> frameTimes) {
    std::ranges::sort(frameTimes);
    // Picks by rank, rounded down: of 200 frames, 0.99 * 199 = 197.01 selects index 197.
    auto longestOf = [&](double part) { return fixedText(frameTimes.at(size_t(part * (frameTimes.size() - 1))), 2); };
    return std::to_string(frameTimes.size()) + " frames: half took at most " + longestOf(0.5) + " ms, 99 of 100 " +
           longestOf(0.99) + " ms, all " + longestOf(1) + " ms";
}

}  // namespace host
