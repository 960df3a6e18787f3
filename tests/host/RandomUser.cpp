/*
 * Drives the app with touches, typing, addresses and changes of the device, all chosen by one
 * seeded generator. takeStep() draws a step, which draws its details, prints a line and acts, and
 * then a pause is drawn. Since all draws come from the same sequence, one more or one fewer shifts
 * those that follow for that number.
 */
#include "tests/host/RandomUser.h"

#include <iostream>

#include "host/screens/SampleScreen.h"
#include "platform/graphics/Screen.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/views/Device.h"

namespace host {

using namespace ui;

namespace {

constexpr std::string_view debugPage = "x-vl3-internal://debug";

// One address for each kind of page, and some that fail. Add new pages here.
constexpr std::string_view addresses[] = {
    "page/browse",
    "page/long-evenings",
    "page/samples",
    "page/broken",
    "page/empty",
    "page/videos",
    "page/media",
    "gallery/media",
    "today/today",
    "article/small-lights",
    "charts",
    "charts/fiction",
    "podcast/owl-hours",
    "podcast/no-such-podcast",
    "app/snail-regatta",
    "app/keeper-of-small-lights",
    "purchase/snail-regatta/disco",
    "found/the",
    "reviews/owl-hours",
    "write-review/owl-hours",
    "updates",
    "purchases",
    "account",
    "finance",
    "library",
    "library/shows",
    "library/savedEpisodes",
    "library/downloadingEpisodes",
    "station/on-the-way",
    "station-settings/on-the-way",
    "new-station",
    "episode/last-boat-to-ostrelle/8",
    "episode/owl-hours/3",
    debugPage,
};

// std::endl flushes each line, so it is not lost in a buffer if the step crashes.
void say(const auto&... parts) { ((std::cout << "  ") << ... << parts) << std::endl; }

bool isOnTablet() { return Device::current().idiom() == InterfaceIdiom::tablet; }

}  // namespace

RandomUser::RandomUser(unsigned number, PodcastApp& app) : random_(number), app_(app) {
    std::cout << "Random use " << number << std::endl;
    // The first draw picks the idiom, which resizeWindow() reads later.
    Device::current().setIdiom(random(2) ? InterfaceIdiom::tablet : InterfaceIdiom::phone);
}

void RandomUser::takeStep() {
    using Step = void (RandomUser::*)();  // each has a probability in percent
    // The numbers must add up to 100: with less, some draws would do nothing and skip the pause;
    // with more, the last entries would lose part of their share.
    static constexpr std::pair<int, Step> steps[] = {
        {48, &RandomUser::tap},
        {18, &RandomUser::drag},
        {6, &RandomUser::hold},
        {10, &RandomUser::openAddress},
        {4, &RandomUser::resizeWindow},
        {4, &RandomUser::changeTextSize},
        {2, &RandomUser::changeDirection},
        {4, &RandomUser::type},
        {4, &RandomUser::listen},
    };
    int choice = random(100);
    for (auto [often, step] : steps) {
        // A draw of 70 leaves 22 after tap and 4 after drag, and falls below 0 at hold.
        choice -= often;
        if (choice < 0) {
            (this->*step)();
            return wait();
        }
    }
}

void RandomUser::wait() {
    constexpr double moment = 0.4;
    MainQueue::runFor(random(4) * moment);
}

Point RandomUser::randomPlace() {
    // Read each time, since resizeWindow() changes the bounds. Both draws end one short of the
    // width or height, which keeps the place on the screen.
    Rect screen = Screen::main().bounds();
    double x = random(int(screen.width));
    return {x, double(random(int(screen.height)))};
}

void RandomUser::tap() {
    Point place = randomPlace();
    say("tap ", place.x, ", ", place.y);
    Window::touchUp(Window::touchDown(place), place);
}

void RandomUser::hold() {
    Point place = randomPlace();
    say("hold ", place.x, ", ", place.y);
    Touch& touch = Window::touchDown(place);
    MainQueue::runFor(1);
    Window::touchUp(touch, place);
}

void RandomUser::drag() {
    Point from = randomPlace(), to = randomPlace();
    // About half of the drags are exactly vertical, the others go in any direction.
    if (random(2)) to.x = from.x;
    say("drag ", from.x, ", ", from.y, " to ", to.x, ", ", to.y);
    host::drag(from, to);
}

void RandomUser::type() {
    say("type");
    Window::insertText("Owl");
    if (random(2)) Window::pressReturn();
}

void RandomUser::listen() {
    double seconds = random(3) * 1800;  // often reaches the end
    say("play or pause, and ", seconds, " seconds on");
    app_.episodes()->playEpisode(SampleLibrary::uuid(episode));
    app_.episodes()->player()->skip(seconds);
}

void RandomUser::openAddress() {
    std::string_view address = addresses[random(std::size(addresses))];
    say("open ", address);
    // The debug page is a complete address with its own scheme, while the others are paths that
    // Catalogue::url() turns into one.
    app_.open(address == debugPage ? *Url::parse(address) : Catalogue::url(address));
}

void RandomUser::resizeWindow() {
    constexpr Size smallPhone{320, 568};
    Size size = random(2) ? SampleScreen::phone : smallPhone;
    // A tablet window is 320 to 1219 wide and up to 499 higher than the phone size drawn above.
    // Draws of 680 and 100 with the small phone give 1000 × 668.
    if (isOnTablet()) size = {320.0 + random(900), size.height + random(500)};
    say("resize to ", size.width, " × ", size.height);
    Screen::main().setBounds({{}, size});
}

void RandomUser::changeTextSize() {
    // Gives 1 up to and including the largest category; 0 is never drawn.
    auto size = ContentSizeCategory(1 + random(int(ContentSizeCategory::accessibilityExtraExtraExtraLarge)));
    say("text size ", int(size));
    ContentSizePreference::shared().setCategory(size);
}

void RandomUser::changeDirection() {
    bool isReversed = Device::current().layoutDirection() == LayoutDirection::rightToLeft;
    say("read from ", isReversed ? "left to right" : "right to left");
    Device::current().setLayoutDirection(isReversed ? LayoutDirection::leftToRight : LayoutDirection::rightToLeft);
}

}  // namespace host
