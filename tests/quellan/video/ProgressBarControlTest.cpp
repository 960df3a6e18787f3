/*
 * Checks how wide the filled part of a progress bar is, first in fixed steps and then growing with
 * the time between start and stop.
 */
#include "quellan/video/ProgressBarControl.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

class ProgressBarControlTest : public ui::WindowTest {
protected:
    ProgressBarControlTest() {
        bar->setFrame({0, 0, 200, 8});
        window->addSubview(bar);
    }

    double fillWidth() const {
        // The pending layout has to run first, or the frame read below could be out of date.
        bar->layoutIfNeeded();
        return bar->subviews().front()->subviews().front()->frame().width;
    }

    const Ref<ProgressBarControl> bar = make<ProgressBarControl>();
};

TEST_F(ProgressBarControlTest, FillsInSteps) {
    // Without a type set, a step is 20 of the 200 points, so 3 steps give 60, while -1 and 12 are
    // held at the two ends.
    for (auto [steps, width] : {std::pair(3, 60), {-1, 0}, {12, 200}}) {
        bar->setIncrementalProgress(steps);
        EXPECT_EQ(fillWidth(), width);
    }
    bar->setProgressType({ProgressType::Incremental{0, 0}});
    EXPECT_EQ(fillWidth(), 0);
}

TEST_F(ProgressBarControlTest, FillsContinuously) {
    bar->setProgressType({ProgressType::Continuous{2, 20}});
    EXPECT_EQ(fillWidth(), 20);
    // Two seconds add 2 / 20 = 0.1 to the 0.1 from the start, and the five seconds after stop()
    // add nothing.
    for (double after : {0.2, 0.3}) {
        bar->start();
        ui::MainQueue::runFor(2);
        bar->stop();
        ui::MainQueue::runFor(5);
        EXPECT_NEAR(bar->continuousProgress(), after, 0.002);
    }
    // From 0.3, two seconds before the removal and two after the new start make 0.5.
    bar->start();
    ui::MainQueue::runFor(2);
    bar->removeFromSuperview();
    ui::MainQueue::runFor(5);
    window->addSubview(bar);
    bar->start();
    ui::MainQueue::runFor(2);
    EXPECT_NEAR(bar->continuousProgress(), 0.5, 0.004) << "the time after the removal does not count";
}

}  // namespace
}  // namespace quellan
