#include "platform/base/Application.h"
#include "quellan/shell/RootViewControllerProvider.h"
#include "tests/quellan/shell/FlowTest.h"

namespace quellan {
namespace {

class AppBootstrapTest : public FlowTest {};

TEST_F(AppBootstrapTest, BuildsTheAppOnce) {
    ui::Application::setRunningTests(true);
    start();
    ui::Application::setRunningTests(false);
    EXPECT_EQ(host->calls,
              std::vector<std::string>({"root flow controller", "root action runner", "prepare for test", "loaded"}));
    EXPECT_EQ(app->rootViewController(), tabs);
    EXPECT_EQ(rootViewController(), tabs);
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
}

TEST_F(AppBootstrapTest, ADragFromTheRightEdgeOpensTheDebugPage) {
    start();
    int begun = 0;
    app->installDebugGesture(host, [&](ui::GestureRecognizer& gesture) {
        if (gesture.state() == ui::GestureRecognizer::State::began) ++begun;
    });
    drag({370, 300}, {200, 300});
    drag({300, 300}, {200, 300});
    EXPECT_EQ(begun, 1);
}

// Pages that the user has left, and the whole app when the host lets go of it.
TEST_F(AppBootstrapTest, LetsGoOfEverything) {
    start();
    std::vector<Weak<ui::Object>> left;
    for (auto context :
         {FlowPresentationContext::push, FlowPresentationContext::presentModal, FlowPresentationContext::reuseTab}) {
        open(stack(listenNow), "A", context);
        ui::ViewController* over = tabs->presentedViewController();
        left.emplace_back(over ? over : stack(listenNow).topViewController());
        left.emplace_back(tabs->selectedViewController());
        stack(listenNow).popToRoot(true);
        tabs->dismiss(true);
        tabs->setSelectedIndex(listenNow);
        ui::MainQueue::runFor(2);
    }
    Weak<ui::Object> root = RootFlowController::shared(), bar = tabs, bootstrap = app;
    for (const auto& page : tabs->viewControllers()) left.emplace_back(page);
    window->setRootViewController(nullptr);
    RootFlowController::setShared(nullptr);
    tabs = nullptr;
    app = nullptr;
    settle();
    for (size_t i = 0; i < left.size(); ++i) EXPECT_FALSE(left[i].lock()) << i << " " << left[i].lock()->description();
    EXPECT_FALSE(root.lock() || bar.lock() || bootstrap.lock());
}

}  // namespace
}  // namespace quellan
