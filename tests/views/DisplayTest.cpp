/*
 * Feeds made-up SDL events into a Display and observes what arrives at the test window's views.
 * Events are pushed into SDL's queue and take effect when the main queue runs, through settle() or
 * run(), so results are checked after that. The tests cover the window's size, opened URLs, keys,
 * the mouse, and events that belong to another window. They need no desktop, but a Display must
 * exist before events are handled.
 */
#include "platform/views/Display.h"

#include <SDL.h>

#include <cstdlib>

#include "platform/base/Workspace.h"
#include "platform/lists/ScrollView.h"
#include "platform/text/TextField.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

// Uses SDL's dummy driver instead of a desktop.
class DisplayTest : public WindowTest {
protected:
    // SDL reads the variable when its video part starts, so it must be set before a test creates
    // its Display.
    DisplayTest() { setenv("SDL_VIDEODRIVER", "dummy", 1); }

    // Pushes what SDL sends for one key: the key itself and then the text it types, if there is
    // any. An empty text stands for a key that types nothing.
    static void press(SDL_Keycode sign, SDL_Scancode place, int held, const char* text) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym = {place, sign, Uint16(held), 0};
        SDL_PushEvent(&event);
        if (!*text) return;
        event = {};
        event.type = SDL_TEXTINPUT;
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        SDL_PushEvent(&event);
    }

    // Settles after each movement, so that the views receive the movements one by one.
    static void moveMouse(int y) {
        SDL_Event event{};
        event.motion = {.type = SDL_MOUSEMOTION, .x = 100, .y = y};
        SDL_PushEvent(&event);
        settle();
    }
};

TEST_F(DisplayTest, WindowsAreNoHigherThanTheDesktop) {  // the dummy desktop has 1024 × 768 pixels
    // A window as high as the desktop keeps its height of 768, but a higher one shrinks to 691,
    // not merely to 768.
    for (auto [wanted, height] : {std::pair(667.0, 667.0), {768, 768}, {1334, 691}}) {
        Display display("Test", {375, wanted});
        EXPECT_EQ(Screen::main().bounds(), Rect(0, 0, 375, height));
    }
}

TEST_F(DisplayTest, UrlsOpenOnTheDesktopUnlessTheHostHandlesThem) {
    std::vector<std::string> opened;
    auto open = [&](const Url& address) { opened.push_back(address.text()); };
    auto& workspace = Workspace::shared();
    Url address = *Url::parse("unknown:address");
    for (bool isHosts : {false, true}) {
        // The opener is set before the Display is created, which must not replace it. Without one,
        // the desktop is asked to open the unknown scheme, which fails and logs one message.
        workspace.setOpeners(isHosts ? open : Workspace::Opener(), {});
        Display display("Test", {375, 667});
        OutputCapture output;
        workspace.open(address);
        EXPECT_EQ(output.printed(), std::vector<std::string>());
        EXPECT_EQ(output.logged().size(), isHosts ? 0u : 1u);
    }
    EXPECT_EQ(opened, std::vector{address.text()});
    // The opener refers to the local list, so it must not stay in the shared Workspace.
    workspace.setOpeners({}, {});
}

TEST_F(DisplayTest, KeysInsertTextAndPerformCommands) {
    Display display("Test", {375, 667});
    // SDL's clipboard needs the video part, which the Display has started by now.
    SDL_SetClipboardText("pasted");
    auto field = make<TextField>(Rect(0, 0, 200, 40));
    window->addSubview(field);
    field->becomeFirstResponder();

    // The sign depends on the keyboard layout, the place is the physical key. Commands need both,
    // as the cases with Control show.
    struct Case {
        const char* what;
        SDL_Keycode sign;
        SDL_Scancode place;
        int held;
        const char* text;
        const char* result;
    };
    // With Control, a Latin letter counts by its sign, wherever it is: K at the place of V doesn't
    // paste. A Russian sign has no Latin letter, so its place decides, and its text is dropped.
    // Left Alt and Super also suppress the text, but right Alt types characters such as "€" on
    // many layouts.
    for (const Case& each : std::vector<Case>{
             {"letter", SDLK_v, SDL_SCANCODE_V, KMOD_NONE, "v", "abv"},
             {"Latin, command", SDLK_v, SDL_SCANCODE_V, KMOD_RCTRL, "", "abpasted"},
             {"Latin V at another position", SDLK_v, SDL_SCANCODE_PERIOD, KMOD_LCTRL, "", "abpasted"},
             {"Latin K at the position of V", SDLK_k, SDL_SCANCODE_V, KMOD_LCTRL, "", "ab"},
             {"Russian, command", 0x43C, SDL_SCANCODE_V, KMOD_LCTRL, "м", "abpasted"},
             {"Russian, letter", 0x43C, SDL_SCANCODE_V, KMOD_NONE, "м", "abм"},
             {"left Alt", SDLK_f, SDL_SCANCODE_F, KMOD_LALT, "f", "ab"},
             {"right Alt", SDLK_e, SDL_SCANCODE_E, KMOD_RALT, "€", "ab€"},
             {"Super", SDLK_x, SDL_SCANCODE_X, KMOD_LGUI, "x", "ab"},
             {"digit", SDLK_KP_4, SDL_SCANCODE_KP_4, KMOD_NUM, "4", "ab4"},
             {"no digit", SDLK_KP_4, SDL_SCANCODE_KP_4, KMOD_NONE, "", "a|b"},
             {"no digit with Shift", SDLK_KP_4, SDL_SCANCODE_KP_4, KMOD_NUM | KMOD_LSHIFT, "", "a|b"},
         }) {
        field->setText("ab");
        press(each.sign, each.place, each.held, each.text);
        settle();
        // Without Num Lock, or with Shift held, the key moves the cursor to the left. The inserted
        // bar makes its position visible between "a" and "b".
        if (std::string(each.result) == "a|b") Window::insertText("|");
        EXPECT_EQ(field->text(), each.result) << each.what;
    }
}

TEST_F(DisplayTest, AListFollowsTheMouseOnlyWhileTheLeftButtonIsPressed) {
    Display display("Test", {375, 667});
    auto list = make<ScrollView>(Rect(0, 0, 375, 667));
    list->setContentSize({375, 5000});
    window->addSubview(list);
    settle();

    SDL_Event event{};
    for (Uint8 button : {SDL_BUTTON_RIGHT, SDL_BUTTON_LEFT}) {
        event.button = {.type = SDL_MOUSEBUTTONDOWN, .button = button, .x = 100, .y = 500};
        SDL_PushEvent(&event);
        for (int y : {450, 410}) moveMouse(y);
        // The mouse moves by 90, from 500 to 410, and the list follows by 80, so the first 10
        // don't scroll. The right button comes first, while the offset is still 0.
        EXPECT_EQ(list->contentOffset().y, button == SDL_BUTTON_LEFT ? 80 : 0);
    }

    // SDL does not report the release of the button after the window was minimized.
    event = {};
    event.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED};
    SDL_PushEvent(&event);
    for (int y : {350, 300}) moveMouse(y);
    EXPECT_EQ(list->contentOffset().y, 80);
}

TEST_F(DisplayTest, OtherWindowsOfTheAppDoNotAffectTheDisplay) {
    Display display("Test", {375, 667});
    auto field = make<TextField>(Rect(0, 0, 200, 40));
    window->addSubview(field);
    field->becomeFirstResponder();
    SDL_Window* other = SDL_CreateWindow("Other", 0, 0, 100, 100, 0);
    auto close = [](Uint32 window) {
        SDL_Event event{};
        event.window = {.type = SDL_WINDOWEVENT, .windowID = window, .event = SDL_WINDOWEVENT_CLOSE};
        SDL_PushEvent(&event);
    };
    // Events for the other window go into the queue first. Neither its closing nor its text may
    // reach the display or the focused field.
    close(SDL_GetWindowID(other));
    SDL_Event typing{};
    typing.text = {.type = SDL_TEXTINPUT, .windowID = SDL_GetWindowID(other), .text = "a"};
    SDL_PushEvent(&typing);

    bool isStillOpen = false;
    // The delay lets run() handle the events above first. If closing the other window ended it,
    // isStillOpen would remain false.
    MainQueue::after(0.1, [&] {
        isStillOpen = true;
        close(0);
    });
    // Ends the loop after five seconds, so that a failure is reported instead of hanging. It is
    // cancelled afterwards, or it could fire during a later test.
    auto timeout = MainQueue::after(5, [] {
        ADD_FAILURE() << "Closing the display's own window does not end run()";
        MainQueue::stop();
    });
    MainQueue::run();
    timeout->cancel();
    EXPECT_TRUE(isStillOpen);
    EXPECT_EQ(field->text(), "");
    SDL_DestroyWindow(other);
}

}  // namespace
}  // namespace ui
