// The sample podcast app: `host` opens its window, and with options it draws the screens or measures how they scroll.
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <iostream>
#include <span>

#include "host/Clips.h"
#include "host/FolderLock.h"
#include "host/PaintedScreen.h"
#include "host/Pictures.h"
#include "host/PodcastApp.h"
#include "host/ScrollTester.h"
#include "host/pages/Tabs.h"
#include "host/screens/SampleScreen.h"
#include "platform/base/MainQueue.h"
#include "platform/base/Workspace.h"
#include "platform/views/Display.h"

namespace {

using namespace ui;
namespace fs = std::filesystem;

// Printed by main() when the arguments are wrong, so it has to keep step with the words that
// Options accepts.
constexpr const char* help =
    "host                     opens the app\n"
    "    --open address       at any page, such as x-vl3-internal:/podcast/owl-hours\n"
    "    --slow [seconds]     with a store that takes its time: 3 seconds, or as many as given\n"
    "    --fail               with a store that cannot be reached\n"
    "host --screens folder    draws every screen to a PNG file in the folder\n"
    "    --only name          or those whose names begin so\n"
    "host --scroll-test name tab=browse scrollDelta=40\n"
    "                         scrolls the page of this tab and tells how long its frames took; also popToRoot=YES,\n"
    "                         pushToUrl=address, searchTerm=text, scrollIterations=times, size=1920x1080\n"
    "host --clips folder      draws the pictures of all videos, for tools/clips\n";

// Not a std::exception, so main() can tell wrong arguments from other failures and answer them
// with the help text.
struct UnknownArgument {};

// The command line in parsed form. The constructor walks through the words once: settings of a
// scroll test go to takeScrollOption(), the rest to take() with the word that follows, if that can
// be a value. Whatever neither understands ends in UnknownArgument.
struct Options {
    std::optional<fs::path> screens, clips;
    std::string onlyScreens;
    std::optional<std::string> scrollTest;
    Value::Map scrollOptions;
    Size windowSize = host::SampleScreen::phone;  // of the scroll test
    std::optional<Url> address;
    // Created here so that --slow and --fail can adjust it in any order. It behaves normally if
    // neither is given.
    Ref<host::Connection> connection = make<host::Connection>();

    explicit Options(std::span<char*> arguments) {
        for (size_t i = 0; i < arguments.size(); ++i) {
            std::string option = arguments[i];
            // Words such as tab=browse count only after --scroll-test. Before it they reach
            // take(), which refuses them.
            if (scrollTest && takeScrollOption(option)) continue;
            const char* value = i + 1 < arguments.size() ? arguments[i + 1] : nullptr;
            // A word with two dashes starts the next option. In "--slow --fail", --slow thus gets
            // no value and falls back to 3 seconds.
            if (value && std::string_view(value).starts_with("--")) value = nullptr;
            if (value) ++i;
            take(option, value);
        }
    }

private:
    bool takeScrollOption(const std::string& option) {
        size_t sign = option.find('=');
        // Splits at the first equals sign, so the value may contain more of them: "searchTerm=a=b"
        // gives the name searchTerm and the value "a=b".
        if (option.starts_with("--") || sign == std::string::npos) return false;
        std::string name = option.substr(0, sign), value = option.substr(sign + 1);
        if (name == "size")
            takeWindowSize(value);
        else
            scrollOptions[name] = value;
        return true;
    }

    void takeWindowSize(const std::string& value) {
        int width = 0, height = 0, end = 0;
        // %n stores how many characters were read, but only if both numbers matched. "1920x1080"
        // sets end to 9, its full length, while "1920x1080p" also stops at 9 and is refused for
        // its tenth character. Five digits at most keep the numbers within an int.
        std::sscanf(value.c_str(), "%5dx%5d%n", &width, &height, &end);
        if (end != int(value.size()) || width <= 0 || height <= 0) throw UnknownArgument();
        windowSize = {double(width), double(height)};
    }

    void take(const std::string& option, const char* value) {
        if (option == "--screens" && value) {
            screens = value;
        } else if (option == "--clips" && value) {
            clips = value;
        } else if (option == "--only" && value) {
            onlyScreens = value;
        } else if (option == "--scroll-test" && value) {
            scrollTest = value;
        } else if (option == "--open" && value) {
            address = Url::parse(value);
            if (!address) throw UnknownArgument();
        } else if (option == "--slow") {
            char* end = nullptr;
            // strtod() leaves `end` at the first character that it can't use: "2.5" is accepted,
            // "2.5s" is not. Without a value `end` stays null and the check is skipped.
            connection->delay = value ? std::strtod(value, &end) : 3;
            if (end && *end) throw UnknownArgument();
        } else if (option == "--fail" && !value) {
            connection->failure = velmora::LoadError::Kind::failed;
        } else {
            throw UnknownArgument();
        }
    }
};

// The folder for the app's files. nullopt if the environment names no data or home folder.
std::optional<fs::path> folderOfUser() {
    // A relative XDG_DATA_HOME counts as missing. With HOME=/home/me the result is then
    // /home/me/.local/share/quellanui.
    const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
    fs::path folder = data ? data : "";
    if (!folder.is_absolute() && home) folder = fs::path(home) / ".local/share";
    return folder.is_absolute() ? std::optional(folder / "quellanui") : std::nullopt;
}

// Quits the app properly when its terminal is closed. Apps started with `nohup` continue.
void endWithTerminal() {
    // signal() returns the handler that was set before. `nohup` starts programs with SIGHUP
    // ignored, and that choice is put back.
    auto former = std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
    if (former == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

void runApp(const Options& options) {
    auto folder = folderOfUser();
    // Lives until the function returns, so the folder stays locked while the app runs. It is
    // checked before the settings and library files are opened, which two processes must not write
    // at once.
    std::optional<host::FolderLock> lock;
    if (folder) lock.emplace(*folder);
    if (lock && lock->isLockedByOtherProcess()) throw std::runtime_error("The app is already open in another window.");
    // Without a folder the stores are created without a file.
    auto file = [&](const char* name) { return folder ? make<UserDefaults>(*folder / name) : make<UserDefaults>(); };

    Display display("QuellanUI", host::SampleScreen::phone);
    endWithTerminal();
    UserDefaults::setStandard(file("settings.json"));
    // The last connection is a fresh one, which --slow and --fail don't affect.
    auto app =
        make<host::PodcastApp>(options.connection, file("library.json"), file("device.json"), make<host::Connection>());
    auto window = make<Window>();
    app->openIn(*window);
    if (options.address) app->open(*options.address);
    // The shared workspace keeps this function, so it holds the app weakly. Addresses outside the
    // catalogue go to the desktop, as do those that arrive after the app is gone.
    auto open = [weakApp = Weak<host::PodcastApp>(app)](const Url& url) {
        auto app = weakApp.lock();
        app && !host::Catalogue::address(url).empty() ? app->open(url) : Display::openOnDesktop(url);
    };
    Workspace::shared().setOpeners(open, open);
    MainQueue::run();
}

void drawScreens(const fs::path& folder, const std::string& nameStart) {
    fs::create_directories(folder);
    std::cout << host::drawPictures(folder, nameStart) << " pictures of the screens are in " << folder.string() << "\n";
}

// Opens a window on the desktop, or paints to a bitmap if there is no desktop.
std::shared_ptr<void> makeScreen(Size size) {
    for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY"}) {
        const char* desktop = std::getenv(name);
        if (desktop && *desktop) return std::make_shared<Display>("QuellanUI", size);
    }
    return std::make_shared<host::PaintedScreen>(size, 1);
}

void testScrolling(const Options& options) {
    auto test = quellan::PerformanceTestCase::from(*options.scrollTest, options.scrollOptions);
    if (!test) throw std::runtime_error("A scroll test needs a tab: tab=listenNow, library, browse or search");
    // Has to exist before the window is made, and stays until the test is over.
    auto screen = makeScreen(options.windowSize);
    auto app = make<host::PodcastApp>(options.connection);
    auto window = make<Window>();
    app->openIn(*window);
    auto tester = make<host::ScrollTester>(app->tabs());
    std::vector<double> frameTimes = tester->run(*test);
    // No frame times mean that the test could not run. The exception makes the process return 1,
    // so scripts notice.
    if (frameTimes.empty()) throw std::runtime_error(test->name + ": " + tester->failure());
    std::cout << test->name << ": " << host::summary(frameTimes) << "\n";
}

}  // namespace

// The try block spans the whole function, so errors while parsing are caught, too. If several
// modes are given, clips come before screens, and screens before the scroll test. The exit code is
// 2 for wrong arguments and 1 for other failures.
int main(int argc, char** argv) try {
    Options options(std::span(argv, argc).subspan(1));
    if (options.clips) {
        host::drawClips(*options.clips);
    } else if (options.screens) {
        drawScreens(*options.screens, options.onlyScreens);
    } else if (options.scrollTest) {
        testScrolling(options);
    } else {
        runApp(options);
    }
    return 0;
} catch (const UnknownArgument&) {
    std::cerr << help;
    return 2;
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
