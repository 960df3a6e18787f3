/*
 * Checks how a performance test case is turned into the view controller on which the test will
 * run. Each test opens pages on the tabs, passes a test case through show() and then looks at the
 * result, the selected tab and the stack.
 */
#include "quellan/debug/ZPTViewControllerProxy.h"

#include "tests/quellan/shell/FlowTest.h"

namespace quellan {
namespace {

struct ZPTViewControllerProxyTest : FlowTest {
    ZPTViewControllerProxyTest() { start(); }

    Ref<ui::ViewController> show(const PerformanceTestCase& test) const {
        return ZPTViewControllerProxy{tabs}.makeViewControllerVisible(test);
    }
};

TEST_F(ZPTViewControllerProxyTest, TheTabIsPreparedAndItsPageReturned) {
    open(stack(browse), "A");
    double start = clock->time();
    // Without popToRoot the page that is already open stays on top and is returned.
    EXPECT_EQ(name(*show({.tab = NavigationTab::browse})), "A");
    EXPECT_EQ(tabs->selectedIndex(), browse);
    EXPECT_EQ(show({.tab = NavigationTab::browse, .popToRoot = true}), stack(browse).viewControllers()[0]);
    EXPECT_EQ(clock->time(), start);

    open(stack(browse), "A");
    start = clock->time();
    auto pushed = show({.tab = NavigationTab::browse, .popToRoot = true, .pushToUrl = ui::Url::parse("store:/charts")});
    // The push takes time, whereas selecting the tab and popping left the clock unchanged above.
    EXPECT_EQ(clock->time(), start + 4);
    EXPECT_EQ(shown(), ". .");
    EXPECT_EQ(pushed, stack(browse).viewControllers()[1]);
}

TEST_F(ZPTViewControllerProxyTest, ATabWithoutAStackIsOnlySelected) {
    open(column(0), "A");
    EXPECT_EQ(show({.tab = NavigationTab::library, .popToRoot = true, .pushToUrl = ui::Url::parse("store:/charts")}),
              tabs->viewControllers()[library]);
    EXPECT_EQ(shown(), ". A");
    // The result is null for this tab, and the selection stays where the first call put it.
    EXPECT_FALSE(show({.tab = NavigationTab::transient}));
    EXPECT_EQ(tabs->selectedIndex(), library);
}

}  // namespace
}  // namespace quellan
