/*
 * Lists image sequences for the store's pages: browsing, slow and failed loading, refreshing,
 * purchases, touches and transitions. Many of them depend on timing. A step's image is taken a set
 * time after its act, so an answer slower than that shows the loading state, and the next step
 * waits for the answer before it goes on. Acts that need slow answers share a Connection with the
 * visit and change its delay while the screen is open. They set the delay back to 0 at their end,
 * because later steps, and other screens with the same connection, expect quick answers.
 */
#include "host/screens/Visit.h"
#include "host/services/SampleLibrary.h"
#include "host/services/Storefront.h"
#include "kit/actions/FlowAction.h"
#include "kit/base/NetworkObserver.h"
#include "kit/models/EpisodeLockup.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/TabBarController.h"
#include "quellan/flow/FlowController.h"

namespace host {

using namespace ui;

namespace {

using velmora::LoadError;
using Act = SampleScreen::Act;

// Longer than timeToSettle, which is 2 seconds, so that the image of a step shows the page still
// loading.
constexpr double slowAnswer = 5;

// Scrolls to this distance from the page's top. Negative: beyond the top.
Act scrollingBy(double way) {
    return [way](Window& window) {
        ScrollView* list = window.rootViewController()->contentScrollView();
        // The range's start is the resting position at the top, which is not 0 if the page has a
        // top inset. The result is not limited to the range, so -80 shows the page pulled down.
        list->setContentOffset({0, list->offsetRange().y + way});
    };
}

// Waits for a slow response first.
Act afterLoading(Act act) {
    return [act = std::move(act)](Window& window) {
        // The step before took its image after 2 seconds, with up to 3 seconds of loading left; 5
        // more are enough.
        MainQueue::runFor(slowAnswer);
        act(window);
    };
}

// Refreshes the page.
void pullDown() { drag({100, 300}, {100, 500}); }

// Refreshes the page with a slow response.
Act pullingDown(Ref<Connection> connection) {
    return [connection](Window&) {
        // The delay is raised just for the drag and its release, in which the refresh begins.
        connection->delay = slowAnswer;
        pullDown();
        connection->delay = 0;
    };
}

// Scrolls to the end while the next page is loading. Refreshes first, since large windows have already loaded it.
Act scrollingToFooter(Ref<Connection> connection) {
    // Both scrolling acts are made once and find the page when they run. scrolledTo() returns a
    // step, of which the act alone is needed here.
    return [connection, toTop = scrollingBy(0), scroll = scrolledTo({}, 1).act](Window& window) {
        connection->delay = slowAnswer;
        // Pulling down refreshes a page that rests at its top, and the earlier steps have scrolled
        // it.
        toTop(window);
        pullDown();
        // Lets the slow refresh finish. The delay stays raised, so that the next page, requested
        // by the scrolling below, is slow too.
        MainQueue::runFor(slowAnswer);
        scroll(window);
        // Runs the work that is already due, without letting time pass. The content may have grown
        // by then, so the second scroll goes to the new end.
        MainQueue::runFor(0);
        scroll(window);
        connection->delay = 0;
    };
}

// Performs the action of the episode's row, which need not be visible. The second time, it pauses the episode.
Act playing(std::string episode) {
    return [=](Window& window) {
        velmora::EpisodeLockup lockup;
        // Builds the same kind of lockup that a row shows and takes its action, so no row has to
        // be found or touched.
        Storefront(Catalogue::shared()).fill(lockup, episode);
        quellan::perform(*window.rootViewController(), lockup.clickAction, nullptr);
    };
}

// Adds an episode to the library, over a slow connection, and downloads another one.
Act addingEpisodes(Ref<Connection> connection) {
    return [connection](Window&) {
        auto library = quellan::hostLibrary();
        // Adding stays unfinished in the images: the steps of the screen take little more than 12
        // seconds in all. The download is started with the delay back at 0.
        connection->delay = 60;
        library->addEpisode(SampleLibrary::uuid("episode/paper-comet/4"));
        connection->delay = 0;
        library->downloadEpisode(SampleLibrary::uuid("episode/small-hours-physics/7"));
    };
}

SampleScreen episodesScreen() {
    // The visit and its first act hold the same connection; with separate ones, the delay would
    // not reach the screen.
    auto connection = ui::make<Connection>();
    const Act first = playing("episode/last-boat-to-ostrelle/8"), last = playing("episode/invoice-pending/3");
    return inAllVariants(visit(
        "episode-shelves", {.way = {addingEpisodes(connection)}, .address = "page/episodes", .connection = connection},
        {{"playing", first},
         {"paused", first},
         scrolledTo("middle", 0.4),
         {"played-below", last},
         scrolledTo("end", 1),
         {"press", pressing("Eleven Stops to the Sea")}}));
}

Act network(bool isReachable, bool isAirplaneModeOn) {
    // Replaces the state for the whole app. The next OpenScreen reports a working network again.
    return [=](Window&) { velmora::NetworkObserver::report(isReachable, isAirplaneModeOn, true); };
}

// Touches the view with this text below the heading. Cancels the touch after the image.
SampleScreen::Step touched(std::string name, const std::string& heading, const std::string& text) {
    constexpr double untilPicture = 0.3, moment = 0.01;
    auto touch = [text, scroll = scrolledToText({}, heading).act](Window& window) {
        // The previous image came 0.3 seconds after its touch, which is canceled at 0.31. Running
        // for 0.02 seconds reaches 0.32, so that two touches never overlap.
        MainQueue::runFor(2 * moment);  // until the previous touch is canceled
        scroll(window);
        // Gives the views their new places, which placeOf() needs to find one that can be touched.
        window.layoutIfNeeded();
        Ref<Touch> finger = Window::touchDown(placeOf(text));
        // The finger stays down past the end of the act, so that the image shows the pressed look.
        // The queued function keeps the touch alive until then.
        MainQueue::after(untilPicture + moment, [finger] { Window::touchCancel(*finger, finger->location()); });
    };
    // The image is taken after 0.3 seconds, 0.01 before the cancellation.
    return {std::move(name), touch, untilPicture};
}

void goBack(Window& window) {
    // Expects tabs at the root and a navigation controller in the selected tab. The animated pop
    // lets "popping" catch the transition midway.
    as<NavigationController>(as<TabBarController>(window.rootViewController())->selectedViewController())->pop(true);
}

// Opens the account page like the account button on tablets.
void openAccount(Window& window) {
    auto open = ui::make<velmora::FlowAction>(velmora::FlowPage::account);
    open->presentationContext = velmora::FlowPresentationContext::presentFormSheet;
    quellan::perform(*window.rootViewController(), open, nullptr);
}

}  // namespace

// Pages of the store.
std::vector<SampleScreen> pagesScreens() {
    // Short enough to catch an animation before its end. The `wait` step that follows each such
    // image shows the result.
    constexpr double underWay = 0.12;
    const Act toBrowse = tapping("Browse");
    // Shared by "browse-error" and "page".
    auto connection = ui::make<Connection>();
    // The apps' times add up: the images come 0.5, 2 and 5 seconds after the tap on the price. In
    // "browse", "last-page" scrolls to the end a second time, since reaching it once can load more
    // content.
    return {
        inAllVariants(visit("browse", {{toBrowse}},
                            {scrolledTo("middle", 0.5), scrolledTo("end", 1), scrolledTo("last-page", 1)})),
        visit("browse-loading", {.way = {toBrowse}, .delay = 60}),
        visit("browse-error", {.way = {toBrowse}, .failure = LoadError::Kind::failed, .connection = connection},
              {{"airplane", network(false, true)},
               {"network-back", network(true, false)},
               {"retry", retrying(connection)}}),
        visit("preview", {{toBrowse, pressing("Night Listening")}}),
        inAllVariants(visit("page", {.address = "page/long-evenings", .connection = connection},
                            {{"pulled-down", scrollingBy(-80)},
                             {"refreshing", pullingDown(connection)},
                             {"header-half-gone", afterLoading(scrollingBy(100))},
                             {"next-page-loading", scrollingToFooter(connection)},
                             {"next-page", afterLoading(scrolledTo({}, 1).act)},
                             scrolledTo("middle", 0.5)})),
        inAllVariants(visit("apps", {.address = "page/apps"},
                            {scrolledTo("middle", 0.5),
                             scrolledTo("end", 1),
                             {"bought", tapping("$0.99"), 0.5},
                             {"downloading", wait, 1.5},
                             {"installed", wait, 3}})),
        visit("samples", {.address = "page/samples"},
              {scrolledTo("quarter", 0.25), scrolledTo("middle", 0.5), scrolledTo("three-quarters", 0.75),
               scrolledTo("end", 1)}),
        visit("touched", {.address = "page/samples"},
              {touched("row", "Ways to Other Pages", "Episodes"), touched("offer", "smallLockup", "Update"),
               touched("button", "roundedButton", "Share This Page")}),
        visit("changes", {{toBrowse}},
              {{"pushing", tapping("Night Listening"), underWay},
               {"pushed", wait},
               {"popping", goBack, underWay},
               {"popped", wait},
               {"rising", openAccount, underWay},
               {"risen", wait}}),
        episodesScreen(),
        visit("wrong-address", {.address = "podcast/no-such-podcast"}, {{"back", toBrowse}}),
    };
}

}  // namespace host
