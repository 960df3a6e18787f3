#pragma once

#include "platform/graphics/Screen.h"
#include "platform/input/TouchDelivery.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/Label.h"
#include "platform/views/Device.h"
#include "platform/views/Window.h"
#include "tests/support/ClockedTest.h"

namespace ui {

// Resets the device at the end of a test: to a phone with the default text size, direction and tint color.
struct DeviceRestorer {
    ~DeviceRestorer() {
        Screen::main().setBounds({0, 0, 375, 667});
        Device::current().setIdiom(InterfaceIdiom::phone);
        Device::current().setLayoutDirection(LayoutDirection::leftToRight);
        ContentSizePreference::shared().setCategory(ContentSizeCategory::large);
        View::setDefaultTintColor({});
        View::setFallbackTintColor(Color::tintBlue());
    }
};

// Fixture with a visible window. Its functions simulate touches.
class WindowTest : public ClockedTest {
protected:
    WindowTest() {
        TouchDelivery::shared() = TouchDelivery();  // the previous test may have ended during a touch
        window->setHidden(false);
        window->makeKey();
    }

    static void settle() { MainQueue::runFor(0); }  // runs the turns that are due

    static void tap(Point point) { Window::touchUp(Window::touchDown(point), point); }
    static void tap(const View& view) { tap(middle(view)); }

    static void drag(Point from, Point to, double seconds = 0.25) {
        constexpr double frame = 1 / 60.0;
        Touch& touch = Window::touchDown(from);
        int steps = std::max(1, int(seconds / frame));
        for (int step = 1; step <= steps; ++step) {
            MainQueue::runFor(seconds / steps);
            double done = double(step) / steps;
            Window::touchMove(touch, {from.x + (to.x - from.x) * done, from.y + (to.y - from.y) * done});
        }
        Window::touchUp(touch, to);
    }

    static Ref<Label> label(const View& view, const std::string& text) {
        for (const auto& subview : view.subviews()) {
            auto found = as<Label>(subview);
            if (!found || found->text() != text) found = label(*subview, text);
            if (found) return found;
        }
        return {};
    }

    static Point middle(const View& view) { return convertPoint(view.bounds().center(), &view, nullptr); }

    const DeviceRestorer restorer;
    const Ref<Window> window = make<Window>();
};

}  // namespace ui
