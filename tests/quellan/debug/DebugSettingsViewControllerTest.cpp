/*
 * Opens the debug page over the running app and operates it by taps, as a user would. The helpers
 * read the table of whichever page is on top of the navigation stack, so the same calls serve the
 * settings and the pages of recorded events. Settings are changed both through the switches and
 * from outside, and each side must follow the other. The kind of build decides which rows exist,
 * so it is set before the page is shown.
 */
#include "quellan/debug/DebugSettingsViewController.h"

#include "kit/base/VLKClient.h"
#include "platform/base/Url.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controls/Switch.h"
#include "platform/lists/TableViewCell.h"
#include "quellan/flow/FlowDestination.h"
#include "tests/support/AppTest.h"
#include "tests/support/DebugCards.h"

namespace quellan {
namespace {

using Texts = std::vector<std::string>;

class DebugSettingsViewControllerTest : public AppTest {
protected:
    // The client is shared, so an internal build would otherwise remain set for later tests.
    ~DebugSettingsViewControllerTest() override { VLKClient::current().setInternalBuild(false); }

    // Presents the page over the app, like the debug gesture.
    void open(bool isInternalBuild = true) {
        VLKClient::current().setInternalBuild(isInternalBuild);
        ui::Screen::main().setBounds({0, 0, 375, 1000});  // high enough for all rows
        start();
        // The recorder is handed to the root controller, which is ready once the app has started,
        // and before the page that lists its events is shown.
        RootFlowController::shared()->setDebugMetricsRecorder(recorder);
        RootFlowController::shared()->show({FlowDestination::Place::debug}, FlowPresentationHints::standard);
        ui::MainQueue::runFor(1);
        // The cast gives null if something else, or nothing, is presented. The second before it
        // lets the presentation finish.
        stack = dynamic_cast<ui::NavigationController*>(tabs->presentedViewController());
    }

    ui::TableView& table() const { return dynamic_cast<ui::TableView&>(stack->topViewController()->view()); }
    // Joins title and detail of each visible row, such as "click" and "browse" to "click: browse".
    // A row without a detail gives its title alone. Rows outside the screen are missing, hence the
    // height set in open().
    Texts rows() const {
        Texts rows;
        for (const auto& cell : table().visibleCells()) {
            auto row = ui::as<ui::TableViewCell>(cell);
            // Cells of the standard style have only a title, so they aren't asked for a detail.
            auto detail = row->style() == ui::CellStyle::standard ? std::nullopt : row->detailTextLabel().text();
            rows.push_back(row->textLabel().text().value_or("") + (detail ? ": " + *detail : ""));
        }
        return rows;
    }
    // Finds the row by its title and waits for a second, so that a page it opens is on top of the
    // stack afterwards.
    void choose(const std::string& row) {
        tap(*label(table(), row));
        ui::MainQueue::runFor(1);
    }
    static Ref<ui::Switch> control(ui::TableView& table, int row) {
        auto cell = ui::as<ui::TableViewCell>(table.cellForItem({0, row}));
        return ui::as<ui::Switch>(cell->accessoryView());
    }

    const DebugCards cards;
    const Ref<InMemoryMetricsRecorder> recorder = make<InMemoryMetricsRecorder>();
    Ref<ui::NavigationController> stack;
};

TEST_F(DebugSettingsViewControllerTest, TheDebugUrlIsRecognized) {
    // The host decides: it must be exactly "debug", in lower case, whatever the scheme, path or
    // query. With a single slash, "debug" is a path and there is no host.
    for (auto [address, isItsOwn] : {std::pair("x-vl3-internal://debug", true),
                                     {"https://debug/any?thing", true},
                                     {"https://Debug", false},
                                     {"x-vl3-internal:/debug", false}}) {
        EXPECT_EQ(DebugSettingsViewController::isActivation(*ui::Url::parse(address)), isItsOwn) << address;
    }
}

TEST_F(DebugSettingsViewControllerTest, OnlyInternalBuildsShowMoreThanSwitches) {
    open(false);
    EXPECT_EQ(rows(), (Texts{"Enable Debug Notifications", "Enable Debug Screen Gesture"}));
    tap(*label(*window, "Done"));
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(tabs->presentedViewController());
    open();
    EXPECT_EQ(rows(),
              (Texts{"Enable Debug Notifications", "Enable Debug Screen Gesture", "Scroll Tabs to Top", "Demo Mode",
                     "Top Charts for US", "Today Test", "Page", "Loading Screen", "Debug Notifications",
                     "Sticky Debug Notifications", "Simulate Storefront Change", "Show Metrics Events"}));
}

TEST_F(DebugSettingsViewControllerTest, SwitchesAndSettingsFollowEachOther) {
    // A text where a truth value belongs must count as off instead of upsetting the page.
    ui::UserDefaults::standard().set(DebugSettings::Keys::debugGestureEnabled, "on");  // invalid value
    open();
    auto notifications = control(table(), 0), gesture = control(table(), 1);
    EXPECT_FALSE(notifications->isOn() || gesture->isOn());
    choose("Enable Debug Notifications");  // only the switch can be tapped
    EXPECT_FALSE(DebugSettings().debugNotificationsEnabled());

    tap(*notifications);
    settle();
    EXPECT_TRUE(DebugSettings().debugNotificationsEnabled());
    EXPECT_EQ(control(table(), 0), notifications);  // not replaced: it is animating
    // A change made past the page must reach its switch too. The switch is fetched again
    // afterwards, since its cell may have been replaced.
    ui::UserDefaults::standard().set(DebugSettings::Keys::debugGestureEnabled, true);
    settle();
    EXPECT_TRUE(control(table(), 1)->isOn());
    tap(*control(table(), 0));
    settle();
    EXPECT_FALSE(DebugSettings().debugNotificationsEnabled());
    EXPECT_TRUE(DebugSettings().debugGestureEnabled());
}

TEST_F(DebugSettingsViewControllerTest, TestNotificationsArePosted) {
    open();
    DebugSettings().setDebugNotificationsEnabled(true);
    settle();
    choose("Debug Notifications");  // choose() waits for a second
    EXPECT_EQ(cards.texts().size(), 3u);
    // The cards must last for two seconds at least. After the tap and another second, none is
    // left, including the two that weren't tapped.
    ui::MainQueue::runFor(1);
    ASSERT_EQ(cards.texts().size(), 3u);
    tap(*cards.labels().back());
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(label(*window, "You tapped a test notification!"));
    EXPECT_FALSE(cards.window());
    // The alert covers the page and has to go before the next row can be tapped.
    tap(*label(*window, "OK"));
    ui::MainQueue::runFor(1);

    choose("Sticky Debug Notifications");
    ui::MainQueue::runFor(60);
    EXPECT_EQ(cards.texts().size(), 3u);
}

TEST_F(DebugSettingsViewControllerTest, RecordedEventsAreShownWithTheirValues) {
    recorder->record({{"eventType", "click"}, {"pageContext", "browse"}, {"eventTime", 0}, {"app", "podcasts"}});
    recorder->record({{"eventType", "log"},
                      {"app", "podcasts"},
                      {"place", MetricsFields{{"row", 3}, {"nothing", ui::Value()}}},
                      {"tags", ui::Value::List{"new", 7}}});
    open();
    choose("Show Metrics Events");
    // The title is the event's type and the detail its page context. The second event has no
    // context and so no detail.
    EXPECT_EQ(rows(), (Texts{"click: browse", "log"}));
    choose("log");
    // The order is that of the event's groups, with the field that both events share at the end.
    // Maps and lists show only their kind here and open a page of their own.
    EXPECT_EQ(rows(), (Texts{"eventType: log", "place: Map", "tags: List", "app: podcasts"}));
    choose("place");
    EXPECT_EQ(rows(), (Texts{"nothing: Null", "row: 3"}));
    // Returns to the fields of the event, where the row for the list is. Entries of a list have no
    // keys, so they appear as titles alone.
    stack->pop(false);
    settle();
    choose("tags");
    EXPECT_EQ(rows(), (Texts{"new", "7"}));
}

}  // namespace
}  // namespace quellan
