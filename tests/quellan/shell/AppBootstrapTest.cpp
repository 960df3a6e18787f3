/*
 * Builds the app from a host, a library, an episode controller and a tab-bar controller, then
 * checks the result, the errors for parts that are missing or released too early, and whether
 * everything is let go at the end. Tests usually call start() and look at the shared members app,
 * tabs, host and store; those that leave out or release a part construct AppBootstrap themselves.
 * Default colors and the running-tests flag are static, so a change to one outlasts the test's
 * app.
 */
#include "platform/base/Application.h"
#include "platform/base/Fatal.h"
#include "quellan/shell/RootViewControllerProvider.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/PaletteBackgroundView.h"
#include "tests/quellan/shell/FlowTest.h"

namespace quellan {
namespace {

// Makes the plain name library mean the data provider of AppTest. Without this line it would be
// the index of the library tab, as in FlowRoutesTest.
struct AppBootstrapTest : FlowTest {
    using AppTest::library;
};

TEST_F(AppBootstrapTest, TheAppIsBuiltOnce) {
    ui::Application::setRunningTests(true);
    start();
    ui::Application::setRunningTests(false);
    EXPECT_EQ(host->calls,
              std::vector<std::string>({"root flow controller", "root action runner", "prepare for test", "loaded"}));
    EXPECT_EQ(app->rootViewController(), tabs);
    EXPECT_EQ(rootViewController(), tabs);
    // Reading the root view controller twice has built nothing again.
    EXPECT_EQ(host->calls.size(), 4u);

    std::vector<std::string> titles;
    std::vector<int> tags;
    for (const auto& item : tabs->tabBar().items()) {
        titles.push_back(item->title().value_or(""));
        tags.push_back(item->tag());
    }
    EXPECT_EQ(titles, std::vector<std::string>({"Listen Now", "Library", "Browse", "Search"}));
    EXPECT_EQ(tags, std::vector<int>({intValue(NavigationTab::listenNow), intValue(NavigationTab::library),
                                      intValue(NavigationTab::browse), intValue(NavigationTab::search)}));
    EXPECT_EQ(tabs->selectedIndex(), listenNow);
    EXPECT_EQ(stack(browse).topViewController()->title(), "Browse");  // before the page has loaded
}

TEST_F(AppBootstrapTest, PagesUseTheStoreOfTheHost) {
    start();
    // The other tabs send the store no request while the app starts.
    EXPECT_EQ(store->asked, std::vector<std::string>{"listenNowPage"});
}

TEST_F(AppBootstrapTest, TheAppsColorsReplaceThoseOfTheFramework) {
    start();
    EXPECT_EQ(tabs->tabBar().tintColor(), Theme::appTintColor);
    // Each color must reach the bar that already exists and also survive a new start. Blue is the
    // harder case: a color equal to the toolkit's default still counts as set, so comparing colors
    // is not enough to decide whether the app may apply its own.
    for (ui::Color color : {ui::Color::tintRed(), ui::Color::tintBlue()}) {  // blue is the toolkit's default
        ui::View::setDefaultTintColor(color);
        EXPECT_EQ(tabs->tabBar().tintColor(), color);
        start();
        EXPECT_EQ(tabs->tabBar().tintColor(), color);
    }

    auto headerColor = [] { return PaletteBackgroundView::navigationBarStyled()->backgroundTintColor(); };
    ui::Color former = *headerColor();
    ui::NavigationBar::setDefaultBarTintColor(ui::Color::lightGray());
    start();
    EXPECT_EQ(headerColor(), ui::Color::lightGray());
    ui::NavigationBar::setDefaultBarTintColor(former);
}

TEST_F(AppBootstrapTest, FatalErrorsNameMissingParts) {
    ui::FatalGuard guard;
    // Gives the message of the fatal error, or "nothing" if construction succeeds. The delegate is
    // null in each call, so the last expectation also shows that it may be absent.
    auto messageWithout = [](Ref<LibraryDataProviderProtocol> library, Ref<EpisodeControllerProtocol> player,
                             Ref<ui::TabBarController> tabs) {
        try {
            make<AppBootstrap>(nullptr, library, player, tabs);
        } catch (const ui::FatalError& error) {
            return std::string(error.what());
        }
        return std::string("nothing");
    };
    auto bar = make<FlowTabBarController>();
    EXPECT_EQ(messageWithout(nullptr, host, bar),
              "The app has no library: pass a LibraryDataProviderProtocol to AppBootstrap (AppBootstrap.cpp)");
    EXPECT_EQ(
        messageWithout(library, nullptr, bar),
        "The app has no episode controller: pass an EpisodeControllerProtocol to AppBootstrap (AppBootstrap.cpp)");
    EXPECT_EQ(messageWithout(library, host, nullptr),
              "The app has no tab-bar controller: pass a FlowTabBarController to AppBootstrap (AppBootstrap.cpp)");
    EXPECT_EQ(messageWithout(library, host, bar), "nothing");
}

TEST_F(AppBootstrapTest, TheLogNamesObjectsThatTheHostHasReleased) {
    ui::OutputCapture output;
    // The new host is a temporary that the app does not retain, so it is gone when
    // loadViewControllers() needs it.
    app = make<AppBootstrap>(make<RecordingHost>(), library, host, make<FlowTabBarController>());
    app->loadViewControllers();
    EXPECT_TRUE(hostLibrary());
    app = nullptr;
    // Two failed lookups, but one line in the log.
    for (int page = 0; page < 2; ++page) EXPECT_FALSE(hostLibrary());
    EXPECT_EQ(output.logged(),
              std::vector<std::string>(
                  {"Error: The delegate of AppBootstrap was released before the app was built: the host must retain it",
                   "Error: The library is missing: keep the AppBootstrap as long as the app runs"}));
}

TEST_F(AppBootstrapTest, AHostNeedsNoPagesOfItsOwn) {
    // Overrides nothing, so this compiles only while EpisodeControllerProtocol leaves none of its
    // methods abstract.
    struct Player : ui::Object, EpisodeControllerProtocol {};
    tabs = make<FlowTabBarController>();
    app = make<AppBootstrap>(nullptr, library, make<Player>(), tabs);
    window->setRootViewController(app->rootViewController());
    settle();
    for (FlowPage page : {FlowPage::createStation, FlowPage::episodeDetails}) {
        auto action = make<FlowAction>(page);
        action->setPageData("owl-hours");
        go(*stack(listenNow).topViewController(), action);
        EXPECT_TRUE(label(stack(listenNow).topViewController()->view(), "Coming Soon"));
    }
}

TEST_F(AppBootstrapTest, ADragFromTheRightEdgeIsTheDebugGesture) {
    start();
    int begun = 0;
    app->installDebugGesture(host, [&](ui::GestureRecognizer& gesture) {
        if (gesture.state() == ui::GestureRecognizer::State::began) ++begun;
    });
    // Both drags go left to the same point, but only the first begins near the right edge.
    drag({370, 300}, {200, 300});
    drag({300, 300}, {200, 300});
    EXPECT_EQ(begun, 1);
}

// Closed pages are released, and all objects of the app after the host has released AppBootstrap.
TEST_F(AppBootstrapTest, ClosedPagesAndTheAppAreReleased) {
    start();
    std::vector<Weak<ui::Object>> left;
    for (auto context :
         {FlowPresentationContext::push, FlowPresentationContext::presentModal, FlowPresentationContext::reuseTab}) {
        open(stack(listenNow), "A", context);
        ui::ViewController* over = tabs->presentedViewController();
        // A modal page is found above the tabs, one opened by push or reuseTab on top of the
        // stack.
        left.emplace_back(over ? over : stack(listenNow).topViewController());
        left.emplace_back(tabs->selectedViewController());
        stack(listenNow).popToRoot(true);
        tabs->dismiss(true);
        tabs->setSelectedIndex(listenNow);
        ui::MainQueue::runFor(2);
    }
    Weak<ui::Object> root = RootFlowController::shared(), bar = tabs, bootstrap = app;
    for (const auto& page : tabs->viewControllers()) left.emplace_back(page);
    // The window, tabs and app still hold strong references, so all three are cleared before the
    // weak ones are checked.
    window->setRootViewController(nullptr);
    tabs = nullptr;
    app = nullptr;
    settle();
    // The text after << is evaluated only on failure, when lock() has returned an object, so
    // description() is not called on null.
    for (size_t i = 0; i < left.size(); ++i) EXPECT_FALSE(left[i].lock()) << i << " " << left[i].lock()->description();
    EXPECT_FALSE(root.lock() || bar.lock() || bootstrap.lock());
}

}  // namespace
}  // namespace quellan
