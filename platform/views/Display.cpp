#include "platform/views/Display.h"

#include <SDL.h>
#include <X11/Xlib.h>
#include <X11/Xproto.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <map>
#include <stdexcept>

#include "platform/base/Application.h"
#include "platform/base/DisplayLink.h"
#include "platform/base/Fatal.h"
#include "platform/base/MainQueue.h"
#include "platform/base/Text.h"
#include "platform/base/Workspace.h"
#include "platform/graphics/Screen.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/views/Device.h"
#include "platform/views/Window.h"
#include "platform/views/WindowOutput.h"

namespace ui {

namespace {

// A clock whose wait ends at the next SDL event. The event stays queued until readEvents().
class DisplayClock : public SystemClock {
public:
    bool waitUntil(double time) override {
        constexpr double longestWait = 3600;
        for (double rest = time - this->time(); rest > 0; rest = time - this->time()) {
            int milliseconds = int(std::ceil(std::min(rest, longestWait) * 1000));
            if (!SDL_WaitEventTimeout(nullptr, milliseconds)) continue;
            SDL_FlushEvent(wakeEvent_);
            return false;
        }
        return true;
    }

    void wake() override {
        std::lock_guard lock(mutex_);
        if (isClosed_) return;
        SDL_Event event{};
        event.type = wakeEvent_;
        SDL_PushEvent(&event);
    }

    // Call before SDL shuts down, since workers may still call wake().
    void close() {
        std::lock_guard lock(mutex_);
        isClosed_ = true;
    }

private:
    const Uint32 wakeEvent_ = SDL_RegisterEvents(1);
    bool isClosed_ = false;
};

// Spreads each step of a notched wheel over a tenth of a second, so that lists scroll smoothly.
class WheelGlide {
public:
    void add(Point point, Point distance) {
        point_ = point;
        rest_ = rest_ + distance;
        frames_ = 6;
        if (!link_) link_ = make<DisplayLink>([this](DisplayLink&) { step(); });
    }

private:
    void step() {
        Point share{rest_.x / frames_, rest_.y / frames_};
        rest_ = rest_ - share;
        if (--frames_ == 0) link_ = {};
        Window::scrollWheel(point_, share);
    }

    Point point_, rest_;
    int frames_ = 0;
    Ref<DisplayLink> link_;
};

// Handles commands and editing keys. Typed text is a separate event, passed to type().
class Keys {
public:
    void press(const SDL_Keysym& key) {
        held_ = key.mod;
        if (key.mod & KMOD_CTRL && isLetter(key, SDLK_v, SDL_SCANCODE_V)) return paste();
        switch (meaning(key)) {
            case SDLK_BACKSPACE:
                return Window::deleteBackward();
            case SDLK_DELETE:
                return Window::deleteForward();
            case SDLK_RETURN:
            case SDLK_KP_ENTER:
                return Window::pressReturn();
            case SDLK_ESCAPE:
                return Window::pressEscape();
            case SDLK_TAB:
                if (isCommand()) return;
                return held_ & KMOD_SHIFT ? Window::editPreviousField() : Window::editNextField();
            case SDLK_LEFT:
                return Window::moveCaret(CaretMove::left);
            case SDLK_RIGHT:
                return Window::moveCaret(CaretMove::right);
            case SDLK_UP:
                return Window::moveCaret(CaretMove::up);
            case SDLK_DOWN:
                return Window::moveCaret(CaretMove::down);
            case SDLK_HOME:
                return Window::moveCaret(CaretMove::toStart);
            case SDLK_END:
                return Window::moveCaret(CaretMove::toEnd);
        }
    }

    void release(const SDL_Keysym& key) { held_ = key.mod; }

    // Called after press() of the same key. Ignores the letters that some keyboards send for keys with Ctrl or Alt.
    void type(const char* text) const {
        if (!isCommand()) Window::insertText(text);
    }

private:
    bool isCommand() const { return held_ & (KMOD_CTRL | KMOD_LALT | KMOD_GUI); }  // the right Alt types characters

    // On keyboards without Latin letters, compares the key's position instead of its letter.
    static bool isLetter(const SDL_Keysym& key, SDL_Keycode letter, SDL_Scancode place) {
        constexpr SDL_Keycode lastLatinLetter = 0x24F;
        return key.sym > lastLatinLetter ? key.scancode == place : key.sym == letter;
    }

    // Maps the keys of the number pad to arrow and editing keys while Num Lock is off or Shift is pressed.
    static SDL_Keycode meaning(const SDL_Keysym& key) {
        if (key.mod & KMOD_NUM && !(key.mod & KMOD_SHIFT)) return key.sym;
        switch (key.scancode) {
            case SDL_SCANCODE_KP_1:
                return SDLK_END;
            case SDL_SCANCODE_KP_2:
                return SDLK_DOWN;
            case SDL_SCANCODE_KP_4:
                return SDLK_LEFT;
            case SDL_SCANCODE_KP_6:
                return SDLK_RIGHT;
            case SDL_SCANCODE_KP_7:
                return SDLK_HOME;
            case SDL_SCANCODE_KP_8:
                return SDLK_UP;
            case SDL_SCANCODE_KP_PERIOD:
                return SDLK_DELETE;
            default:
                return key.sym;
        }
    }

    static void paste() {
        std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
        if (text) Window::insertText(text.get());
    }

    Uint16 held_ = 0;  // modifier keys at the last key event
};

// Returns the id of the SDL window that received the event, or 0 for events without a window.
Uint32 windowOf(const SDL_Event& event) {
    switch (event.type) {
        case SDL_WINDOWEVENT:
            return event.window.windowID;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            return event.button.windowID;
        case SDL_MOUSEMOTION:
            return event.motion.windowID;
        case SDL_MOUSEWHEEL:
            return event.wheel.windowID;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return event.tfinger.windowID;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return event.key.windowID;
        case SDL_TEXTINPUT:
            return event.text.windowID;
        default:
            return 0;
    }
}

[[noreturn]] void failToOpen(const std::string& reason) {
    throw std::runtime_error("No window can be opened: " + reason);
}

// While a window closes, SDL sends a message to it over another connection. The X server may receive that after the
// window was destroyed, and Xlib would end the program because of this error.
void ignoreLateMessages() {
    static XErrorHandler formerHandler = XSetErrorHandler([](::Display* connection, XErrorEvent* error) {
        bool isLateMessage = error->error_code == BadWindow && error->request_code == X_SendEvent;
        return isLateMessage ? 0 : formerHandler(connection, error);
    });
}

// Throws if SDL has found no desktop and would draw off screen, unless the user has selected such a driver.
void connectToDesktop() {
    ignoreLateMessages();
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) failToOpen(SDL_GetError());
    std::string_view driver = SDL_GetCurrentVideoDriver();
    if (SDL_GetHint(SDL_HINT_VIDEODRIVER) || (driver != "offscreen" && driver != "dummy")) return;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    failToOpen("there is no desktop");
}

// Returns the number of SDL units in a point. Under X11, SDL measures windows in pixels, and the desktop's scale factor
// is Xft.dpi / 96. Implausible values are ignored.
double scaleOfDesktop() {
    constexpr double usual = 96, most = 5 * usual;
    if (std::string_view(SDL_GetCurrentVideoDriver()) != "x11") return 1;
    std::unique_ptr<::Display, decltype(&XCloseDisplay)> desktop(XOpenDisplay(nullptr), XCloseDisplay);
    const char* text = desktop ? XGetDefault(desktop.get(), "Xft", "dpi") : nullptr;
    double dotsPerInch = text ? std::strtod(text, nullptr) : usual;
    return dotsPerInch >= usual && dotsPerInch <= most ? dotsPerInch / usual : 1;
}

}  // namespace

class Display::Desktop {
public:
    Desktop(const std::string& title, Size size) {
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        connectToDesktop();
        SDL_EnableScreenSaver();
        scale_ = scaleOfDesktop();
        int height = heightFor(std::max(size.height, leastHeight));
        window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, widthFor(size.width),
                                   height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        if (window_) output_ = WindowOutput::make(*window_);
        if (!output_) failToOpen(SDL_GetError());
        SDL_SetWindowMinimumSize(window_, widthFor(leastWidth), std::min(heightFor(leastHeight), height));
        SDL_StartTextInput();

        clock_ = make<DisplayClock>();
        MainQueue::setClock(clock_);
        Device::current().setIdiom(InterfaceIdiom::tablet);  // narrow windows have the phone's layout anyway
        followSize();
        input_ = MainQueue::addStep(MainQueue::Step::input, [this] { readEvents(); });
        drawing_ = MainQueue::addStep(MainQueue::Step::drawing, [this] { show(); });
        if (!Workspace::shared().hasOpeners()) Workspace::shared().setOpeners(openOnDesktop, openOnDesktop);
        MainQueue::requestFrame();
    }

    ~Desktop() {
        input_.reset();
        drawing_.reset();
        MainQueue::setClock(make<SystemClock>());
        clock_->close();
        output_.reset();
        SDL_DestroyWindow(window_);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

private:
    static constexpr double leastWidth = 320, leastHeight = 480;

    int widthFor(double points) const { return int(std::ceil(points * scale_)); }

    // Limited to the desktop's height, or the title bar could be off screen.
    int heightFor(double points) const {
        int height = int(std::ceil(points * scale_));
        SDL_Rect room;
        bool isTooHigh = SDL_GetDisplayUsableBounds(0, &room) == 0 && height > room.h;
        return isTooHigh ? room.h * 9 / 10 : height;
    }

    void readEvents() {
        SDL_Event event;
        while (SDL_PollEvent(&event)) {
            Uint32 window = windowOf(event);  // not window_ if the host has SDL windows of its own
            if (!window || window == SDL_GetWindowID(window_)) handle(event);
        }
    }

    void handle(const SDL_Event& event) {
        switch (event.type) {
            case SDL_MOUSEBUTTONDOWN:
                if (event.button.button != SDL_BUTTON_LEFT) break;
                SDL_CaptureMouse(SDL_TRUE);
                touchDown(mouse, mousePoint(event.button));
                break;
            case SDL_MOUSEMOTION:
                touchMove(mouse, mousePoint(event.motion));
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button != SDL_BUTTON_LEFT) break;
                SDL_CaptureMouse(SDL_FALSE);
                touchUp(mouse, mousePoint(event.button));
                break;
            case SDL_FINGERDOWN:
                touchDown(event.tfinger.fingerId, fingerPoint(event.tfinger));
                break;
            case SDL_FINGERMOTION:
                touchMove(event.tfinger.fingerId, fingerPoint(event.tfinger));
                break;
            case SDL_FINGERUP:
                touchUp(event.tfinger.fingerId, fingerPoint(event.tfinger));
                break;
            case SDL_MOUSEWHEEL:
                turnWheel(event.wheel);
                break;
            case SDL_TEXTINPUT:
                keys_.type(event.text.text);
                break;
            case SDL_KEYDOWN:
                keys_.press(event.key.keysym);
                break;
            case SDL_KEYUP:
                keys_.release(event.key.keysym);
                break;
            case SDL_WINDOWEVENT:
                followWindow(event.window.event);
                break;
            case SDL_APP_LOWMEMORY:
                Application::reportLowMemory();
                break;
            case SDL_QUIT:
                MainQueue::stop();
                break;
        }
    }

    // Touches. The mouse is treated as a finger.

    static constexpr SDL_FingerID mouse = -1;

    template <class Event>
    Point mousePoint(const Event& event) const {
        return {event.x / scale_, event.y / scale_};
    }

    static Point fingerPoint(const SDL_TouchFingerEvent& event) {
        Size screen = Screen::main().bounds().size();
        return {event.x * screen.width, event.y * screen.height};
    }

    void touchDown(SDL_FingerID finger, Point point) { touches_[finger] = Window::touchDown(point); }

    void touchMove(SDL_FingerID finger, Point point) {
        if (auto touch = touches_.find(finger); touch != touches_.end()) Window::touchMove(*touch->second, point);
    }

    void touchUp(SDL_FingerID finger, Point point) {
        if (auto touch = touches_.extract(finger)) Window::touchUp(*touch.mapped(), point);
    }

    // Called when the window is minimized, since SDL does not report the release of the button then.
    void cancelMouse() {
        SDL_CaptureMouse(SDL_FALSE);
        if (auto touch = touches_.extract(mouse)) Window::touchCancel(*touch.mapped(), touch.mapped()->location());
    }

    // Whole steps come from a notched wheel. Trackpads send fractions and need no smoothing.
    void turnWheel(const SDL_MouseWheelEvent& wheel) {
        constexpr double pointsPerNotch = 40;
        Point point{wheel.mouseX / scale_, wheel.mouseY / scale_};
        Point distance{-wheel.preciseX * pointsPerNotch, wheel.preciseY * pointsPerNotch};
        bool hasNotches = wheel.preciseX == float(wheel.x) && wheel.preciseY == float(wheel.y);
        hasNotches ? wheel_.add(point, distance) : Window::scrollWheel(point, distance);
    }

    // The window.

    void followWindow(Uint8 event) {
        switch (event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED:
            case SDL_WINDOWEVENT_DISPLAY_CHANGED:
                followSize();
                break;
            case SDL_WINDOWEVENT_EXPOSED:
                showAll();
                break;
            case SDL_WINDOWEVENT_FOCUS_GAINED:
                Application::setHasFocus(true);
                break;
            case SDL_WINDOWEVENT_FOCUS_LOST:
                Application::setHasFocus(false);
                break;
            case SDL_WINDOWEVENT_MINIMIZED:
                cancelMouse();
                if (!std::exchange(isMinimized_, true)) Application::enterBackground();
                break;
            case SDL_WINDOWEVENT_RESTORED:
                if (std::exchange(isMinimized_, false)) Application::enterForeground();
                break;
            case SDL_WINDOWEVENT_CLOSE:  // SDL_QUIT only follows for the app's last window
                MainQueue::stop();
                break;
        }
    }

    void followSize() {
        int width, height;
        SDL_GetWindowSize(window_, &width, &height);
        Size pixels = output_->sizeInPixels();
        Screen::main().setScale(scale_ * std::max(pixels.width / width, pixels.height / height));
        Screen::main().setBounds({0, 0, width / scale_, height / scale_});
        showAll();
    }

    void showAll() {
        isNew_ = true;
        MainQueue::requestFrame();
    }

    void show() {
        auto changes = drawWindows(picture_);
        Bitmap& pixels = *picture_.bitmap();
        if (std::exchange(isNew_, false)) changes = {{0, 0, double(pixels.width()), double(pixels.height())}};
        if (!changes.empty()) output_->show(pixels, changes);
    }

    double scale_ = 1;  // SDL units in a point, see scaleOfDesktop()
    Ref<DisplayClock> clock_;
    SDL_Window* window_ = nullptr;
    std::unique_ptr<WindowOutput> output_;
    ScreenPicture picture_;
    bool isNew_ = true;  // draw the whole window: it is new, resized or was covered
    Keys keys_;
    std::map<SDL_FingerID, Ref<Touch>> touches_;
    WheelGlide wheel_;
    bool isMinimized_ = false;
    Subscription input_, drawing_;
};

Display::Display(const std::string& title, Size size) : desktop_(std::make_unique<Desktop>(title, size)) {}
Display::~Display() = default;

void Display::openOnDesktop(const Url& address) {
    for (const char* kind : {"https:", "http:", "mailto:", "tel:"})
        if (lowerCased(address.text()).starts_with(kind) && SDL_OpenURL(address.text().c_str()) == 0) return;
    logLine("The desktop has no program that opens this URL");
}

std::vector<Rect> drawWindows(ScreenPicture& picture) {
    std::vector<Ref<Layer>> layers;
    for (const auto& window : Window::all()) layers.emplace_back(window->layer());
    return picture.update(layers, Screen::main().bounds().size(), Screen::main().scale());
}

}  // namespace ui
