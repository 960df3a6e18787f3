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

    // Ends with the test, or when somebody stops the main queue. Gives how many milliseconds each frame took; if there
    // are none, failure tells why.
    std::vector<double> run(const quellan::PerformanceTestCase& test);
    const std::string& failure() const { return failure_; }

    void failTest(const quellan::PerformanceTestCase& test, const std::string& message) override;

private:
    void start(const quellan::PerformanceTestCase& test);

    const ui::Ref<ui::TabBarController> tabs_;
    std::string failure_;
};

// What most frames took, and the slow ones.
std::string summary(std::vector<double> frameTimes);

}  // namespace host
