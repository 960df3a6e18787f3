/*
 * Checks how a progress bar turns its value into the frame of its filled part, and when an
 * activity indicator is hidden.
 */
#include <limits>

#include "platform/controls/ActivityIndicator.h"
#include "platform/controls/ProgressBar.h"
#include "tests/support/ClockedTest.h"

namespace ui {
namespace {

class ProgressTest : public ClockedTest {};

TEST_F(ProgressTest, BarIsFilledFromTheLeadingEdge) {
    Ref<ProgressBar> bar = make<ProgressBar>();
    bar->setFrame({0, 0, 200, 2});
    struct Case {
        float given;
        double length;
    };
    // Values are limited to the range from 0 to 1, and NaN counts as 0: on a width of 200, 0.25
    // fills 50 and 3 fills 200.
    for (const Case& test :
         {Case{0.25, 50}, Case{3, 200}, Case{-1, 0}, Case{std::numeric_limits<float>::quiet_NaN(), 0}}) {
        bar->setProgress(test.given);
        bar->layoutIfNeeded();
        EXPECT_EQ(bar->subviews().back()->frame(), Rect(0, 0, test.length, 2));
    }
    bar->setProgress(0.25);
    bar->setLayoutDirectionOverride(LayoutDirection::rightToLeft);
    bar->layoutIfNeeded();
    // From right to left the filled part starts at 200 - 50 = 150.
    EXPECT_EQ(bar->subviews().back()->frame(), Rect(150, 0, 50, 2));
}

TEST_F(ProgressTest, IndicatorIsVisibleWhileAnimating) {
    Ref<ActivityIndicator> indicator = make<ActivityIndicator>();
    EXPECT_TRUE(indicator->isHidden());
    for (int repeat = 0; repeat < 2; ++repeat) indicator->start();
    EXPECT_TRUE(indicator->isAnimating());
    EXPECT_FALSE(indicator->isHidden());
    for (int repeat = 0; repeat < 2; ++repeat) indicator->stop();
    EXPECT_TRUE(indicator->isHidden());
    indicator->setHidesWhenStopped(false);
    // Changing the setting shows an already stopped indicator at once, without another start().
    EXPECT_FALSE(indicator->isHidden());
    indicator->start();
    indicator->stop();
    EXPECT_FALSE(indicator->isHidden());
}

}  // namespace
}  // namespace ui
