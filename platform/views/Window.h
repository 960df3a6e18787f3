#pragma once

#include <string_view>

#include "platform/base/Observable.h"
#include "platform/input/TextInput.h"
#include "platform/input/Touch.h"
#include "platform/views/View.h"

namespace ui {

enum class WindowLevel { normal, statusBar, alert };

// The top of a view hierarchy. The host app must retain the window. A new window is hidden and as large as the screen.
// Its size follows the screen unless setAutoresizing() prevents that.
class Window : public View {
public:
    explicit Window(WindowLevel level = WindowLevel::normal);
    ~Window() override;

    WindowLevel level() const { return level_; }
    void setHidden(bool hidden) override;
    void setBounds(const Rect& bounds) override;
    bool isChanging() const { return isChanging_; }  // true while pages are notified of new size or traits
    Ref<ViewController> rootViewController() const { return page_; }
    // Removes the page from its former window, and loads its view as soon as this window is visible. Windows of the
    // normal level are white by default.
    void setRootViewController(Ref<ViewController> page);
    void setSafeAreaInsets(const EdgeInsets& insets);  // the area covered by the device's edges

    virtual bool canBecomeKey() const { return true; }
    void makeKey();
    // The window for menus and keyboard input: the window of the last makeKey() call if it is visible, else the
    // rearmost visible window of the normal level.
    static Ref<Window> key();
    static std::vector<Ref<Window>> all();  // in drawing order: by level, then by the time of showing

    // Runs `handler` before every layout pass of a turn, also those that its own changes cause. For views whose layout
    // depends on the position of views outside of them.
    [[nodiscard]] static Subscription beforeLayout(std::function<void()> handler);

    // Draws all visible windows together, so that blurred backgrounds show the window below.
    static void drawAll(Canvas& canvas);

    // Input from Display and tests, in screen coordinates. A Touch is valid until touchUp() or touchCancel().
    static Touch& touchDown(Point point);
    static void touchMove(Touch& touch, Point point);
    static void touchUp(Touch& touch, Point point);
    static void touchCancel(Touch& touch, Point point);
    static void scrollWheel(Point at, Point delta);  // scrolls the view at this point, as a drag by `delta` would
    static void insertText(std::string_view text);
    static void deleteBackward();
    static void deleteForward();
    static void pressReturn();
    static void moveCaret(CaretMove move);
    static void pressEscape();    // cancels the frontmost page if it is a dialog
    static void editNextField();  // on the frontmost page, in reading order; the first field follows the last
    static void editPreviousField();

    // Used by transitions; calls must be balanced. New touches and the wheel are ignored; existing touches continue.
    static void beginIgnoringTouches();
    static void endIgnoringTouches();

    Responder* nextResponder() override { return nullptr; }

private:
    friend class Device;

    static void layOutAll();
    static void screenDidChange();
    static void updateTraits();
    static void releaseCaches();
    void change(const Rect& bounds, const TraitCollection& traits);
    void placePage();
    void goToFront();
    static Ref<ViewController> keyPage();  // the frontmost page of the key window, or null
    static std::vector<Ref<View>> fieldsInFront();

    const WindowLevel level_;
    bool isChanging_ = false;
    Ref<ViewController> page_;
};

}  // namespace ui
