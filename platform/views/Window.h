#pragma once

#include <string_view>

#include "platform/base/Observable.h"
#include "platform/input/TextInput.h"
#include "platform/input/Touch.h"
#include "platform/views/View.h"

namespace ui {

enum class WindowLevel { normal, statusBar, alert };

// The top of a tree of views. New ones are hidden and as large as the screen. They grow with it the way they would with
// a superview: flexible both ways until told otherwise. One lasts as long as its host keeps it.
class Window : public View {
public:
    explicit Window(WindowLevel level = WindowLevel::normal);
    ~Window() override;

    WindowLevel level() const { return level_; }
    void setHidden(bool hidden) override;
    void setBounds(const Rect& bounds) override;
    bool isChanging() const { return isChanging_; }  // to another size or other traits, which its pages are told of
    Ref<ViewController> rootViewController() const { return page_; }
    // Loaded when the window is first shown. A window of the normal level is white behind it, unless it has a colour.
    void setRootViewController(Ref<ViewController> page);
    void setSafeAreaInsets(const EdgeInsets& insets);  // what the device's own edges cover

    virtual bool canBecomeKey() const { return true; }
    void makeKey();
    // Where menus and keys go: the one made key, while visible, else the rearmost visible one of the normal level.
    static Ref<Window> key();
    static std::vector<Ref<Window>> all();  // lowest level first, later shown on top

    // Runs before the windows are laid out, and again after it has moved something. For views that depend on where
    // those around them stand.
    [[nodiscard]] static Subscription beforeLayout(std::function<void()> handler);

    // All visible windows in one picture, so that glass shows the window below.
    static void drawAll(Canvas& canvas);

    // Input, from the display and from tests alike, in screen coordinates. A touch lives until it is up or cancelled.
    static Touch& touchDown(Point point);
    static void touchMove(Touch& touch, Point point);
    static void touchUp(Touch& touch, Point point);
    static void touchCancel(Touch& touch, Point point);
    static void scrollWheel(Point at, Point delta);  // by this much, as a finger would drag
    static void insertText(std::string_view text);
    static void deleteBackward();
    static void deleteForward();
    static void pressReturn();
    static void moveCaret(CaretMove move);
    static void pressEscape();    // cancels the dialog in front
    static void editNextField();  // of the page in front, in reading order; after the last one comes the first
    static void editPreviousField();

    // Counted; transitions use them. They keep out the wheel and new touches; one that has begun goes on.
    static void beginIgnoringTouches();
    static void endIgnoringTouches();

    Responder* nextResponder() override { return nullptr; }

private:
    friend class Device;

    static void layOutAll();
    static void screenDidChange();
    static void takeTraitsAnew();
    static void saveMemory();
    void change(const Rect& bounds, const TraitCollection& traits);
    void placePage();
    void goToFront();
    static Ref<ViewController> keyPage();  // the uppermost of the key window, be it a dialog
    static std::vector<Ref<View>> fieldsInFront();

    const WindowLevel level_;
    bool isChanging_ = false;
    Ref<ViewController> page_;
};

}  // namespace ui
