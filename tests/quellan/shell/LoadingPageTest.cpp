#include "kit/actions/ExternalUrlAction.h"
#include "kit/presenters/LoadingPagePresenter.h"
#include "quellan/shelves/LoadingPageViewController.h"
#include "quellan/views/ErrorViewController.h"
#include "tests/quellan/shell/FlowTest.h"

namespace quellan {
namespace {

// A page of which only the address is known.
class LoadingPageTest : public FlowTest {
protected:
    LoadingPageTest() { start(); }

    void openAddress(FlowPresentationContext context = FlowPresentationContext::automatic) {
        auto action = make<FlowAction>(FlowPage::unknown, ui::Url::parse("store:/somewhere"));
        action->presentationContext = context;
        go(stack(listenNow), action);
        EXPECT_EQ(store->asked.back(), "resolve store:/somewhere");
    }
    void answer(const Ref<Action>& action) {
        store->answer<Ref<Action>>(action);
        ui::MainQueue::runFor(2);
    }
    void expectErrorThatCanBeRetried(LoadingPageViewController& page) {
        auto error = ui::as<ErrorViewController>(page.contentViewController());
        ASSERT_TRUE(error);
        EXPECT_EQ(error->view().frame(), page.view().bounds());
        EXPECT_FALSE(page.overlayView());

        error->retryHandler()();
        EXPECT_FALSE(page.contentViewController());
        EXPECT_TRUE(page.overlayView());
        answer(pageAction());
    }
    static Ref<FlowAction> pageAction(FlowPresentationContext context = FlowPresentationContext::automatic) {
        auto action = make<FlowAction>(FlowPage::createStation);
        action->setPageData(std::string("A"));
        action->presentationContext = context;
        return action;
    }
    static Ref<Action> addressAction() {
        auto action = make<ExternalUrlAction>();
        action->url = *ui::Url::parse("https://example.org");
        return action;
    }
};

TEST_F(LoadingPageTest, NothingOfItStaysBehind) {
    using Context = FlowPresentationContext;
    struct Case {
        Context opened;
        Ref<Action> action;
        std::string shown;
    };
    for (const Case& each : std::vector<Case>{
             {Context::push, pageAction(), ". A"},
             {Context::push, pageAction(Context::presentModal), ". / A*"},
             {Context::push, addressAction(), "."},
             {Context::presentModal, pageAction(), ". / A*"},
             {Context::presentModal, pageAction(Context::replace), ". / A*"},
             {Context::presentModal, pageAction(Context::presentModal), ". / A*"},
             {Context::presentModal, addressAction(), "."},
         }) {
        start();
        openAddress(each.opened);
        answer(each.action);
        EXPECT_EQ(shown(), each.shown);
    }
}

TEST_F(LoadingPageTest, AnErrorInATabTakesItsPlace) {
    openAddress();
    store->fail();
    ui::MainQueue::runFor(2);
    ASSERT_EQ(stack(listenNow).viewControllers().size(), 2u);
    EXPECT_TRUE(dynamic_cast<ErrorViewController*>(stack(listenNow).topViewController()));
}

// There is no page that it could give way to.
TEST_F(LoadingPageTest, AloneItShowsTheErrorItself) {
    for (auto context : {FlowPresentationContext::replace, FlowPresentationContext::presentModal}) {
        openAddress(context);
        store->fail();
        ui::MainQueue::runFor(2);
        auto* presented = dynamic_cast<FlowNavigationController*>(tabs->presentedViewController());
        auto& page =
            dynamic_cast<LoadingPageViewController&>(*(presented ? *presented : stack(listenNow)).topViewController());
        expectErrorThatCanBeRetried(page);
    }
    EXPECT_EQ(shown(), "A / A*");
}

TEST_F(LoadingPageTest, APreviewShowsThePageInside) {
    auto page =
        make<LoadingPageViewController>(make<LoadingPagePresenter>(store, *ui::Url::parse("store:/somewhere"), true));
    page->setStartedAsFlowPreview(true);
    stack(listenNow).push(page, false);
    settle();
    EXPECT_EQ(store->asked.back(), "resolve incoming store:/somewhere");
    answer(pageAction());
    ASSERT_TRUE(page->contentViewController());
    EXPECT_EQ(page->contentViewController()->title(), "A");
    EXPECT_EQ(page->contentViewController()->view().superview(), &page->view());
}

}  // namespace
}  // namespace quellan
