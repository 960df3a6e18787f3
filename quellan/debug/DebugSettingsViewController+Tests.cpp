/*
 * Builds the default sections of the debug page and holds the functions behind its test rows. Each
 * function receives the page on which the row was tapped and opens a destination through the
 * nearest flow controller, pushes a page, or posts sample notifications. The sections are plain
 * data, which the page turns into rows. Builds that aren't internal get the first section alone.
 */
#include "kit/base/VLKClient.h"
#include "kit/base/VLKStorefrontChangeCoordinator.h"
#include "platform/base/MainQueue.h"
#include "platform/base/Url.h"
#include "platform/controllers/AlertController.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/debug/DebugNotificationCenter.h"
#include "quellan/debug/DebugSettingsViewController.h"
#include "quellan/flow/DebugSettings.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/views/LoadingViewController.h"

namespace quellan {

namespace {

using Page = DebugSettingsViewController;
using Setting = Page::Setting;
using Keys = DebugSettings::Keys;
using Style = DebugNotificationCenter::Style;

// Does nothing if the page has no flow controller near it.
void show(Page& page, const FlowDestination& destination) {
    if (auto flow = nearestFlowController(page)) flow->show(destination, FlowPresentationHints::standard);
}

void showTopCharts(Page& page) {
    show(page, {FlowDestination::TopCharts{nullptr, ui::Url::parse("https://podcasts.example/us/charts?genreId=36")}});
}

// This destination takes the URL itself, so the result of parse() is dereferenced and the text
// must remain a valid URL.
void showToday(Page& page) { show(page, {FlowDestination::Today{*ui::Url::parse("x-vl3-internal:/today/test")}}); }

void showPage(Page& page) { show(page, {FlowDestination::Page{nullptr, ui::Url::parse("x-vl3-internal:/test")}}); }

// Goes straight to the navigation controller instead of the flow, and does nothing if the page
// isn't in one.
void showLoadingScreen(Page& page) {
    auto* stack = page.navigationController();
    if (!stack) return;
    auto loading = make<LoadingViewController>();
    loading->setTitle("Loading");
    stack->push(loading, true);
}

void showAlert(Page& page) {
    auto alert =
        make<ui::AlertController>("Debug Notification", "You tapped a test notification!", ui::AlertStyle::alert);
    alert->addAction(make<ui::AlertAction>("OK"));
    show(page, {FlowDestination::ViewController{alert}});
}

// Shows how cards replace each other. If no other cards are there and none is tapped, the fourth
// message at 1.5 seconds exceeds the limit of three, so the first card leaves then, before its own
// 3 seconds are over.
void postNotifications(Page& page) {
    constexpr double timeOnScreen = 3;
    // The page may be closed before the tap, so it is held weakly. The cards are removed in either
    // case.
    auto tapped = [weakPage = Weak<Page>(page)] {
        if (auto page = weakPage.lock()) showAlert(*page);
        DebugNotificationCenter::shared().popAllCards();
    };
    auto post = [](double delay, const char* text, Style style, std::function<void()> action = {}) {
        // Copies the pointer `text`, not the characters, so callers must pass literals or other
        // text that outlives the delay.
        ui::MainQueue::after(delay, [=] { DebugNotificationCenter::shared().post(text, style, timeOnScreen, action); });
    };
    post(0, "This is an informative message", Style::informative);
    post(0.5, "This is a follow up warning message", Style::warning);
    post(1, "This is a follow up error message", Style::error);
    post(1.5, "This is a superfluous informative message follow up, tapping me shows an alert", Style::informative,
         tapped);
}

void postStickyNotifications(Page&) {
    // Any negative time would do: the card stack starts a timer only for popAfter >= 0.
    constexpr double untilTapped = -1;
    auto& center = DebugNotificationCenter::shared();
    // Three cards are just as many as the stack keeps open. One more message, or a second tap on
    // this row, pushes out the oldest.
    center.post("This is a sticky informative message, tap to dismiss", Style::informative, untilTapped);
    center.post("This is a sticky warning message, tap to dismiss", Style::warning, untilTapped);
    center.post("This is a sticky error message, tap to dismiss", Style::error, untilTapped);
}

void simulateStorefrontChange(Page&) { VLKStorefrontChangeCoordinator::shared().simulateStorefrontChange(); }

}  // namespace

// The order here is the order on screen. The metrics section isn't included;
// appendMetricsSection() adds it at the end of a page's own list.
std::vector<Page::Section> Page::makeDefaultSettings() {
    using Action = Setting::Action;
    using Switch = Setting::BoolSetting;
    // The switches give no default value, so they are off until the user has stored a choice.
    std::vector<Section> sections{{"Settings",
                                   {{Switch{"Enable Debug Notifications", Keys::debugNotificationsEnabled}},
                                    {Switch{"Enable Debug Screen Gesture", Keys::debugGestureEnabled}}}}};
    // Sections added above this line appear in every build, those below it just in internal ones.
    if (!VLKClient::current().isInternalBuild()) return sections;
    sections.push_back(
        {"Demo", {{Switch{"Scroll Tabs to Top", Keys::demoScrollTabsToTop}}, {Switch{"Demo Mode", Keys::demoMode}}}});
    // Plain functions serve as actions, since they get the page as an argument and need no state
    // of their own.
    sections.push_back({"Internal Tests",
                        {{Action{"Top Charts for US", showTopCharts}},
                         {Action{"Today Test", showToday}},
                         {Action{"Page", showPage}},
                         {Action{"Loading Screen", showLoadingScreen}},
                         {Action{"Debug Notifications", postNotifications}},
                         {Action{"Sticky Debug Notifications", postStickyNotifications}},
                         {Action{"Simulate Storefront Change", simulateStorefrontChange}}}});
    return sections;
}

}  // namespace quellan
