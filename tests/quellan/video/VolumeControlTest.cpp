/*
 * Opens a volume control by touch and by a change of the output volume, then drags its knob and
 * watches the control close by itself. The tests share one output volume, which the fixture first
 * sets to 0.5. Closing is timed, so they run the main queue for measured spans.
 */
#include "platform/media/AudioOutput.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/video/VolumeControl.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

class VolumeControlTest : public ui::WindowTest {
protected:
    VolumeControlTest() {
        // Has to come before the control is made, since a change of the volume expands it.
        ui::AudioOutput::setVolume(0.5);
        control = make<VolumeControl>();
        control->setFrame({100, 20, 190, 47});
        window->addSubview(control);
        settle();
    }

    // The knob's center in the window. The track of the expanded control ends at x = 158.
    static ui::Point knobAt(double level) {
        // Level 1 lies at 100 + 158 = 258 in the window, and 43.5 is the middle of the control's
        // height: 20 + 47 / 2.
        double start = 17 + bundleImage("VolumeMuted")->size().width;
        return {100 + start + (158 - start) * level, 43.5};
    }

    Ref<VolumeControl> control;
};

TEST_F(VolumeControlTest, ButtonOpensTheControlWhichClosesAutomatically) {
    tap(ui::Point(150, 40));  // beside the button
    EXPECT_FALSE(control->isExpanded());
    tap(ui::Point(260, 40));
    EXPECT_TRUE(control->isExpanded());
    ui::MainQueue::runFor(2.1);
    EXPECT_TRUE(control->isExpanded());
    ui::MainQueue::runFor(0.2);
    EXPECT_FALSE(control->isExpanded());

    ui::AudioOutput::setVolume(0.25);
    EXPECT_TRUE(control->isExpanded());
    EXPECT_EQ(control->volumeLevel(), 0.25);
}

TEST_F(VolumeControlTest, KnobSetsTheVolumeAndKeepsTheControlOpen) {
    tap(ui::Point(260, 40));
    ui::MainQueue::runFor(0.5);
    ui::Point knob = knobAt(0.5);
    drag({knob.x - 30, knob.y}, {knob.x + 30, knob.y});  // starts beside the knob
    EXPECT_EQ(ui::AudioOutput::volume(), 0.5);

    ui::Touch& touch = ui::Window::touchDown(knob);
    ui::Window::touchMove(touch, knobAt(0.75));
    EXPECT_NEAR(ui::AudioOutput::volume(), 0.75, 1e-9);
    // Far longer than the closing delay: a finger on the knob holds the control open.
    ui::MainQueue::runFor(10);
    EXPECT_TRUE(control->isExpanded());
    // Beyond the track's end at 258, so the level stops at 1.
    ui::Window::touchMove(touch, {400, knob.y});
    EXPECT_EQ(ui::AudioOutput::volume(), 1);
    ui::Window::touchCancel(touch, {400, knob.y});
    ui::MainQueue::runFor(2.1);
    EXPECT_FALSE(control->isExpanded());
}

}  // namespace
}  // namespace quellan
