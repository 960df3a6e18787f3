#include "platform/views/Display.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "platform/base/Application.h"
#include "platform/base/DisplayLink.h"
#include "platform/base/Fatal.h"
#include "platform/base/MainQueue.h"
#include "platform/base/Text.h"
#include "platform/graphics/Screen.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/views/Device.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

// Real time. Waiting ends with the next event, which stays in line for the turn that follows.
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
        SDL_Event event{};
        event.type = wakeEvent_;
        SDL_PushEvent(&event);
    }

private:
    const Uint32 wakeEvent_ = SDL_RegisterEvents(1);
};

// Spreads the steps of a notched wheel over a tenth of a second, so that lists glide instead of jumping.
class WheelGlide {
public:
    void add(Point place, Point way) {
        place_ = place;
        rest_ = rest_ + way;
        frames_ = 6;
        if (!link_) link_ = make<DisplayLink>([this](DisplayLink&) { step(); });
    }

private:
    void step() {
        Point share{rest_.x / frames_, rest_.y / frames_};
        rest_ = rest_ - share;
        if (--frames_ == 0) link_ = {};
        Window::scrollWheel(place_, share);
    }

    Point place_, rest_;
    int frames_ = 0;
    Ref<DisplayLink> link_;
};

[[noreturn]] void failToOpen() { fatal(std::string("No window can be opened: ") + SDL_GetError()); }

}  // namespace

class Display::Desktop {
public:
    Desktop(const std::string& title, Size size) {
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        if (SDL_Init(SDL_INIT_VIDEO) != 0) failToOpen();
        SDL_EnableScreenSaver();
        window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.width),
                                   int(size.height), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        if (window_) renderer_ = SDL_CreateRenderer(window_, -1, 0);
        if (!renderer_) failToOpen();
        SDL_SetWindowMinimumSize(window_, leastWidth, leastHeight);
        SDL_StartTextInput();

        MainQueue::setClock(make<DisplayClock>());
        Device::current().setIdiom(InterfaceIdiom::tablet);  // a narrow window gets the phone's layout by its width
        followSize();
        input_ = MainQueue::addStep(MainQueue::Step::input, [this] { readEvents(); });
        drawing_ = MainQueue::addStep(MainQueue::Step::drawing, [this] { show(); });
        MainQueue::requestFrame();
    }

    ~Desktop() {
        input_.reset();
        drawing_.reset();
        MainQueue::setClock(make<SystemClock>());
        SDL_DestroyTexture(texture_);
        SDL_DestroyRenderer(renderer_);
        SDL_DestroyWindow(window_);
        SDL_Quit();
    }

private:
    static constexpr int leastWidth = 320, leastHeight = 480;

    void readEvents() {
        SDL_Event event;
        while (SDL_PollEvent(&event)) handle(event);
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
                Window::insertText(event.text.text);
                break;
            case SDL_KEYDOWN:
                pressKey(event.key.keysym);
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

    // Fingers, of which the mouse is one.

    static constexpr SDL_FingerID mouse = -1;

    template <class Event>
    static Point mousePoint(const Event& event) {
        return {double(event.x), double(event.y)};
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

    // Whole notches are a wheel's, parts of them a trackpad's, which is smooth already.
    void turnWheel(const SDL_MouseWheelEvent& wheel) {
        constexpr double pointsPerNotch = 40;
        Point place{double(wheel.mouseX), double(wheel.mouseY)};
        Point way{-wheel.preciseX * pointsPerNotch, wheel.preciseY * pointsPerNotch};
        bool hasNotches = wheel.preciseX == float(wheel.x) && wheel.preciseY == float(wheel.y);
        hasNotches ? wheel_.add(place, way) : Window::scrollWheel(place, way);
    }

    static void pressKey(const SDL_Keysym& pressed) {
        SDL_Keycode key = pressed.sym;
        if (key == SDLK_v && pressed.mod & KMOD_CTRL) paste();
        if (key == SDLK_BACKSPACE) Window::deleteBackward();
        if (key == SDLK_DELETE) Window::deleteForward();
        if (key == SDLK_RETURN || key == SDLK_KP_ENTER) Window::pressReturn();
        if (key == SDLK_LEFT) Window::moveCaret(CaretMove::left);
        if (key == SDLK_RIGHT) Window::moveCaret(CaretMove::right);
        if (key == SDLK_UP) Window::moveCaret(CaretMove::up);
        if (key == SDLK_DOWN) Window::moveCaret(CaretMove::down);
        if (key == SDLK_HOME) Window::moveCaret(CaretMove::toStart);
        if (key == SDLK_END) Window::moveCaret(CaretMove::toEnd);
    }

    static void paste() {
        std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
        if (text) Window::insertText(text.get());
    }

    // The window.

    void followWindow(Uint8 event) {
        switch (event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED:
            case SDL_WINDOWEVENT_DISPLAY_CHANGED:
                followSize();
                break;
            case SDL_WINDOWEVENT_EXPOSED:
                MainQueue::requestFrame();
                break;
            case SDL_WINDOWEVENT_MINIMIZED:
                if (!std::exchange(isMinimized_, true)) Application::enterBackground();
                break;
            case SDL_WINDOWEVENT_RESTORED:
                if (std::exchange(isMinimized_, false)) Application::enterForeground();
                break;
        }
    }

    // Hairlines need two pixels to a point. A coarser screen is painted twice as fine, and shown as the mean.
    void followSize() {
        int width, height, pixelWidth, pixelHeight;
        SDL_GetWindowSize(window_, &width, &height);
        SDL_GetRendererOutputSize(renderer_, &pixelWidth, &pixelHeight);
        double scale = double(pixelWidth) / width;
        Screen::main().setScale(scale < 2 ? 2 * scale : scale);
        Screen::main().setBounds({0, 0, double(width), double(height)});
        MainQueue::requestFrame();
    }

    void show() {
        int formerWidth = 0, formerHeight = 0;
        if (texture_) SDL_QueryTexture(texture_, nullptr, nullptr, &formerWidth, &formerHeight);
        auto changes = paintWindows(picture_);
        Bitmap& pixels = *picture_.bitmap();
        if (pixels.width() != formerWidth || pixels.height() != formerHeight) {
            SDL_DestroyTexture(texture_);
            texture_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STREAMING, pixels.width(),
                                         pixels.height());
        }
        auto bytesInRow = (pixels.row(1) - pixels.row(0)) * sizeof(*pixels.row(0));
        for (const Rect& area : changes) {
            SDL_Rect place{int(area.x), int(area.y), int(area.width), int(area.height)};
            SDL_UpdateTexture(texture_, &place, pixels.row(place.y) + place.x, int(bytesInRow));
        }
        SDL_RenderCopy(renderer_, texture_, nullptr, nullptr);
        SDL_RenderPresent(renderer_);
    }

    SDL_Window* window_ = nullptr;
    SDL_Renderer* renderer_ = nullptr;
    SDL_Texture* texture_ = nullptr;
    ScreenPicture picture_;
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
    logLine("No program of the desktop opens this address");
}

std::vector<Rect> paintWindows(ScreenPicture& picture) {
    std::vector<Ref<Layer>> layers;
    for (const auto& window : Window::all()) layers.emplace_back(window->layer());
    return picture.update(layers, Screen::main().bounds().size(), Screen::main().scale());
}

}  // namespace ui
