#pragma once

#include <string>
#include <vector>

#include "platform/controllers/TabBarController.h"
#include "quellan/flow/PerformanceTestCase.h"

namespace host {

// Runs scroll tests in the app, one at a time.
class ScrollTester : public ui::Object, public virtual quellan::PerformanceTestRunner {
public:
    explicit ScrollTester(ui::Ref<ui::TabBarController> tabs);

    // Runs the main queue until the test has ended or MainQueue::stop() is called. Returns the milliseconds that each
    // frame took. Empty: the test failed, and failure() has the reason.
    std::vector<double> run(const quellan::PerformanceTestCase& test);
    const std::string& failure() const { return failure_; }

    void failTest(const quellan::PerformanceTestCase& test, const std::string& message) override;

private:
    void start(const quellan::PerformanceTestCase& test);

    const ui::Ref<ui::TabBarController> tabs_;
    std::string failure_;
};

// Describes the frame times: the median, the 99th percentile and the maximum.
std::string summary(std::vector<double> frameTimes);

}  // namespace host
