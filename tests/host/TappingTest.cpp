/*
 * Checks that a simulated tap either reaches the button with the given title or throws. The
 * fixture puts a button into a clipping view and counts its taps; each case then makes the button
 * unreachable in one way, expects the error and restores the scene for the next case.
 */
#include <stdexcept>

#include "host/screens/SampleScreen.h"
#include "platform/controls/Button.h"
#include "platform/layers/Animation.h"
#include "tests/support/WindowTest.h"

namespace host {
namespace {

struct TappingTest : ui::WindowTest {
    TappingTest() {
        button->setFrame({20, 20, 100, 44});
        button->setTitle("Play");
        button->addTarget(*window, ui::ControlEvent::touchUpInside, [this](ui::Control&) { ++taps; });
        area->setFrame({0, 0, 200, 200});
        area->setClipsToBounds(true);
        area->addSubview(button);
        window->addSubview(area);
        settle();
    }

    const ui::Ref<ui::View> area = ui::make<ui::View>();
    const ui::Ref<ui::Button> button = ui::make<ui::Button>();
    int taps = 0;
};

// Without the error, the screen would be drawn as if the user had not tapped the control.
TEST_F(TappingTest, ATapThatDoesNotReachTheControlFails) {
    tapping("Play")(*window);
    EXPECT_EQ(taps, 1);

    // The cover has the frame of the area and is added to the window later, so it lies above the
    // button.
    auto cover = ui::make<ui::View>(area->frame());
    auto otherWindow = ui::make<ui::Window>(ui::WindowLevel::alert);
    struct {
        const char* name;
        std::function<void()> change, undo;
    } cases[] = {
        {"transparent", [&] { button->setAlpha(0); }, [&] { button->setAlpha(1); }},
        {"in a transparent view", [&] { area->setAlpha(0); }, [&] { area->setAlpha(1); }},
        {"clipped",
         [&] {
             // The area now shows heights 100 to 300, while the button spans 20 to 64.
             area->setBounds({0, 100, 200, 200});
         },
         [&] {
             area->setBounds({0, 0, 200, 200});
         }},
        {"covered", [&] { window->addSubview(cover); }, [&] { cover->removeFromSuperview(); }},
        {"below a window", [&] { otherWindow->setHidden(false); }, [&] { otherWindow->setHidden(true); }},
        {"during a transition", ui::Window::beginIgnoringTouches, ui::Window::endIgnoringTouches},
    };
    for (const auto& each : cases) {
        each.change();
        EXPECT_THROW(tapping("Play")(*window), std::runtime_error) << each.name;
        each.undo();
        // Finding the button again proves that the undo worked, without adding a tap.
        EXPECT_NO_THROW(placeOf("Play")) << each.name;
    }
    // The only tap counted is the first one.
    EXPECT_EQ(taps, 1);
}

}  // namespace
}  // namespace host
