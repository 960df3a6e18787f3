/*
 * Builds the sample screens for the debug pages and the messages shown to engineers. The helpers
 * first create something to look at, such as notifications, a recorded purchase event or a page
 * with the wrong kind of cards, and the taps then open it. Many taps find their target by its
 * text, so the texts here must match the keys of the recorded event and the messages the app
 * shows.
 */
#include "host/screens/Visit.h"
#include "kit/metrics/MetricsEventDispatcher.h"
#include "kit/providers/CurrentStore.h"
#include "quellan/debug/DebugNotificationCenter.h"
#include "quellan/flow/DebugSettings.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/FlowDestination.h"

namespace host {

using namespace ui;

namespace {

using Act = SampleScreen::Act;

void openDebug(Window&) {
    quellan::rootFlowController()->show({quellan::FlowDestination::Place::debug},
                                        quellan::FlowPresentationHints::standard);
}

void switchNotificationsOn(Window&) { quellan::DebugSettings().setDebugNotificationsEnabled(true); }

void postNotifications(Window&) {
    using Style = quellan::DebugNotificationCenter::Style;
    constexpr double untilTapped = -1;
    auto& center = quellan::DebugNotificationCenter::shared();
    center.post("The library was read in 12 milliseconds", Style::informative, untilTapped);
    center.post("No cell for smallLockup shows this item: EpisodeLockup", Style::warning, untilTapped);
    center.post(
        "Could not complete POST https://catalog.quellan.example/rate/owl-hours, reason: the store answered with a "
        "page for people where the app had asked for data. Its first words are “Our shop is closed while we count the "
        "owls. Please come back after sunset, and bring a lamp if you have one to spare.”",
        Style::error, untilTapped);
}

// Records a metrics event with values of all types.
void recordPurchase(Window&) {
    using Map = Value::Map;
    // Later taps look for "purchase", "product" and "wayThere", so renaming these breaks the event
    // screens. The start time is in milliseconds and lies 640 before now: at 1000 seconds it would
    // be 1000000 - 640 = 999360.
    velmora::MetricsEvent purchase{{
        {"eventType", "purchase"},
        {"clientId", "7f3a-55c0-91e4"},
        {"isFirst", true},
        {"pageUrl", "https://catalog.quellan.example/app/grumpy-vegetables?from=charts&category=games&position=3"},
        {"price", 0.99},
        {"product", Map{{"name", "Grumpy Vegetables"}, {"number", 40710}, {"version", "2.1"}}},
        {"requestStartTime", Date::now().secondsSince1970 * 1000 - 640},
        {"wayThere", Value::List{"Browse", "Top Charts", Map{{"row", 3}, {"segment", "Paid Apps"}}}},
        {"voucher", Value()},
    }};
    velmora::MetricsEventDispatcher(velmora::currentStore()).dispatch(purchase, {});
}

// Takes the screen by value and returns the changed copy, so it can be wrapped directly around
// visit() or recordingTheSame().
SampleScreen atUsualAndLargestText(SampleScreen screen) {
    screen.sizes = {SampleScreen::phone, SampleScreen::tablet};
    screen.textSizes = {ContentSizeCategory::extraExtraExtraLarge};
    return screen;
}

// Simulates the app's launch. Otherwise the events would depend on the screens that this process has drawn before.
SampleScreen recordingTheSame(SampleScreen screen) {
    // The capture copies the old function before the assignment replaces it, so the new one calls
    // the old one and not itself.
    screen.open = [open = screen.open](Window& window) {
        // The launch has to be simulated before open(), whose way records the events that the page
        // lists.
        velmora::MetricsActivity("launch").becomeCurrent();
        velmora::PendingAppLaunch::didFinishLaunch(velmora::MetricsEventDispatcher(velmora::emptyStore()));
        open(window);
    };
    return screen;
}

}  // namespace

// Pages and messages for engineers.
std::vector<SampleScreen> debugScreens() {
    const Act toWrongPage = tappingFurtherDown("Today’s Cards on a Store Page"),
              toIncident = tapping("Only a today page can show today cards");
    const Act toEvent = tapping("purchase");
    // The purchase is recorded before the debug page opens, so the list of events already contains
    // it.
    const Visit toEvents{{tapping("Browse"), recordPurchase, openDebug, tappingFurtherDown("Show Metrics Events")}};
    Visit toArray = toEvents;
    // Goes on from a copy of the way to the events, so the first image already shows the list
    // inside the event. In "debug-events" the same tap on the event is a step with an image of its
    // own.
    toArray.way.insert(toArray.way.end(), {toEvent, tappingFurtherDown("wayThere")});
    // Notifications are switched on before anything that posts a message. In "debug" this is a
    // step instead, after the page has opened, so the images show the page before and after the
    // change.
    return {
        atUsualAndLargestText(
            visit("debug", {{openDebug}}, {{"switched-on", switchNotificationsOn}, scrolledTo("end", 1)})),
        atUsualAndLargestText(recordingTheSame(
            visit("debug-events", toEvents,
                  {{"event", toEvent}, scrolledTo("event-end", 1), {"dictionary", tappingFurtherDown("product")}}))),
        atUsualAndLargestText(visit("debug-array", toArray)),
        atUsualAndLargestText(visit("debug-cards", {{tapping("Browse"), switchNotificationsOn, postNotifications}})),
        atUsualAndLargestText(
            visit("incident", {{switchNotificationsOn, toWrongPage}, "page/samples"}, {{"alert", toIncident}})),
        atUsualAndLargestText(visit("incident-over-page",
                                    {{switchNotificationsOn, openDebug, tappingFurtherDown("Page"), toWrongPage}},
                                    {{"alert", toIncident}})),
    };
}

}  // namespace host
