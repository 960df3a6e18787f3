#pragma once

#include <string_view>

#include "platform/input/Touch.h"
#include "platform/views/View.h"

namespace ui {

enum class WindowLevel { normal, statusBar, alert };

// The top of a tree of views. New ones are hidden and follow the screen's size.
class Window : public View {
public:
    explicit Window(WindowLevel level = WindowLevel::normal);
    ~Window() override;

    WindowLevel level() const { return level_; }
    void setLevel(WindowLevel level);
    virtual bool canBecomeKey() const { return true; }
    void makeKey();
    void setHidden(bool hidden) override;
    void setSafeAreaInsets(const EdgeInsets& insets);  // what the device's own edges cover

    static std::vector<Ref<Window>> all();  // lowest level first, later shown on top
    static Ref<Window> key();

    // All visible windows in one picture, so that glass shows the window below.
    static void drawAll(Canvas& canvas);

    // Input, from the display and from tests alike, in screen coordinates.
    static Touch& touchDown(Point point);
    static void touchMove(Touch& touch, Point point);
    static void touchUp(Touch& touch, Point point);
    static void touchCancel(Touch& touch, Point point);
    static void scrollWheel(Point at, Point delta);
    static void insertText(std::string_view text);
    static void deleteBackward();
    static void pressReturn();

    // Counted; transitions use them. A touch that has begun goes on.
    static void beginIgnoringTouches();
    static void endIgnoringTouches();

    Responder* nextResponder() override { return nullptr; }

private:
    friend class View;

    WindowLevel level_;
    EdgeInsets deviceInsets_;
};

}  // namespace ui
