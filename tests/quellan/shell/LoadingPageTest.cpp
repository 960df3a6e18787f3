/*
 * Follows a loading page from the opening of a URL until the resolved action replaces or closes
 * it. A test opens "store:/somewhere", which leaves a request pending in the store, and answer()
 * later resolves it and gives the transition two seconds. Between these steps a test may switch
 * tabs, present a page or open another link, to see whether the response waits. Tests with several
 * cases call start() for each one, so that the expected text begins from a fresh app.
 */
#include "kit/actions/DialogActions.h"
#include "kit/actions/ExternalUrlAction.h"
#include "kit/actions/TabChangeAction.h"
#include "kit/base/LocalizedString.h"
#include "kit/models/Lockup.h"
#include "kit/models/Page.h"
#include "kit/models/Shelf.h"
#include "tests/quellan/shell/FlowTest.h"

namespace quellan {
namespace {

// The page that is shown while the store resolves a URL to an action.
class LoadingPageTest : public FlowTest {
protected:
    LoadingPageTest() { start(); }

    void openAddress(FlowPresentationContext context = FlowPresentationContext::automatic) {
        auto action = make<FlowAction>(FlowPage::unknown, ui::Url::parse("store:/somewhere"));
        action->presentationContext = context;
        go(stack(listenNow), action);
        EXPECT_EQ(store->asked.back(), "resolve store:/somewhere");
    }
    // The action is performed from the tab controller and not from a page; the URL is opened as a
    // follow-up of the tab change.
    void openLink(NavigationTab tab) {  // from outside the app
        auto change = make<TabChangeAction>();
        change->navigationTab = tab;
        change->actions = {make<FlowAction>(FlowPage::unknown, ui::Url::parse("store:/somewhere"))};
        go(*tabs, change);
    }
    // The player is a plain view controller without a title, so shown() calls it "untitled".
    void openPlayer(ui::ModalPresentationStyle style) {
        auto player = make<ui::ViewController>();
        player->setModalPresentationStyle(style);
        tabs->present(player, true);
        ui::MainQueue::runFor(1);
    }
    // The request is answered with the general type Ref<Action>, whatever the class of the action.
    // A request must be pending, so the URL has to be opened first.
    void answer(const Ref<Action>& action) {
        store->answer<Ref<Action>>(action);
        ui::MainQueue::runFor(2);
    }
    static Ref<FlowAction> pageAction(FlowPresentationContext context = FlowPresentationContext::automatic) {
        auto action = make<FlowAction>(FlowPage::createStation);
        action->setPageData(std::string("A"));
        action->presentationContext = context;
        return action;
    }
    // An action that adds no page to the app, so the loading page can only go away.
    static Ref<Action> addressAction() {
        auto action = make<ExternalUrlAction>();
        action->url = *ui::Url::parse("https://example.org");
        return action;
    }
};

TEST_F(LoadingPageTest, TheLoadingPageIsReplacedOrClosed) {
    using Context = FlowPresentationContext;
    struct Case {
        Context opened;
        Ref<Action> action;
        std::string shown;
    };
    // The context of the loading page decides where a plain page appears, and a modal answer
    // overrides it. After replace, a plain page takes the only place in the stack and gives "A",
    // but a modal answer brings the first page back beneath it and gives ". / A*". A loading page
    // that was itself modal keeps its place for the answer, even if that asks for replace. An
    // external address leaves just the first page.
    for (const Case& each : std::vector<Case>{
             {Context::push, pageAction(), ". A"},
             {Context::push, pageAction(Context::presentModal), ". / A*"},
             {Context::push, addressAction(), "."},
             {Context::replace, pageAction(), "A"},
             {Context::replace, pageAction(Context::presentModal), ". / A*"},
             {Context::replace, addressAction(), "."},
             {Context::presentModal, pageAction(), ". / A*"},
             {Context::presentModal, pageAction(Context::replace), ". / A*"},
             {Context::presentModal, pageAction(Context::presentModal), ". / A*"},
             {Context::presentModal, addressAction(), "."},
             {Context::reuseTab, pageAction(), ". / A*"},
         }) {
        start();
        openAddress(each.opened);
        answer(each.action);
        EXPECT_EQ(shown(), each.shown);
    }
}

TEST_F(LoadingPageTest, TheDefaultPageReplacesTheLoadingPageInTheSecondColumn) {
    useTablet();
    // At this width the split view is collapsed, so the loading page opens in the single visible
    // stack. Widening the window afterwards moves it to the second column, which is the situation
    // under test.
    window->setBounds({0, 0, 400, 768});
    start();
    tabs->setSelectedIndex(library);
    settle();
    auto action = make<FlowAction>(FlowPage::unknown, ui::Url::parse("store:/somewhere"));
    action->presentationContext = FlowPresentationContext::showDetail;
    go(column(0), action);
    window->setBounds({0, 0, 1024, 768});
    settle();
    // The strong reference keeps the old page alive, so a new page cannot get the same address and
    // defeat the comparison below. The comparison is needed because shown() writes "." for the
    // loading page as well as for the default page.
    const Ref<ui::ViewController> loading = column(1).topViewController();
    answer(addressAction());
    EXPECT_EQ(shown(), ". | .");
    EXPECT_NE(column(1).topViewController(), loading);
}

TEST_F(LoadingPageTest, ATransientLoadingPageReturnsToTheTabs) {
    using Context = FlowPresentationContext;
    // A plain page stands alone as "A", with no first page before it. The other two answers end at
    // a tab that has its own first page.
    for (const auto& [action, shown] : {std::pair<Ref<Action>, std::string>{pageAction(), "A"},
                                        {pageAction(Context::presentModal), ". / A*"},
                                        {addressAction(), "."}}) {
        start();
        openLink(NavigationTab::transient);
        answer(action);
        // The structured binding hides the method of the same name, hence the explicit this.
        EXPECT_EQ(this->shown(), shown);
    }
}

TEST_F(LoadingPageTest, TheLoadingPageStaysUntilItsDialogIsClosed) {
    for (const auto& [next, shown] : {std::pair<Ref<Action>, std::string>{nullptr, "."}, {pageAction(), ". / A*"}}) {
        start();
        openAddress(FlowPresentationContext::presentModal);
        auto question = make<AlertAction>();
        question->title = "Go on?";
        // Without an action the dialog has no buttons of its own but still offers an OK, which
        // ends the loading page. With one, the button takes its title from the action, and the
        // page opens in the modal place that the loading page has kept.
        if (next) {
            next->title = "OK";
            question->buttonActions = {next};
        }
        answer(question);
        tap(*label(*window, "OK"));
        ui::MainQueue::runFor(2);
        EXPECT_EQ(this->shown(), shown);
    }
}

TEST_F(LoadingPageTest, AnImmediateResponseWaitsForTheTransition) {
    // Uses perform() directly because go() would run the queue for two seconds and finish the
    // transition. The answer thus arrives while the loading page is still moving in, and the first
    // check sees it unreplaced as ". .".
    perform(stack(listenNow), make<FlowAction>(FlowPage::unknown, ui::Url::parse("store:/somewhere")), nullptr);
    settle();
    store->answer<Ref<Action>>(pageAction());
    settle();
    EXPECT_EQ(shown(), ". .");
    ui::MainQueue::runFor(2);
    EXPECT_EQ(shown(), ". A");
}

TEST_F(LoadingPageTest, ALateResponseWaitsUntilTheUserReturns) {
    openAddress();
    tabs->setSelectedIndex(library);
    settle();
    // The answer is modal and would show up over any tab, so the plain "." proves that nothing was
    // presented while the library was selected.
    answer(pageAction(FlowPresentationContext::presentModal));
    EXPECT_EQ(shown(), ".");
    tabs->setSelectedIndex(listenNow);
    ui::MainQueue::runFor(2);
    EXPECT_EQ(shown(), ". / A*");

    for (auto style : {ui::ModalPresentationStyle::fullScreen, ui::ModalPresentationStyle::overFullScreen}) {
        start();
        openAddress();
        openPlayer(style);
        answer(pageAction());
        // The loading page is still the second page of the stack below the player; it is replaced
        // only after the player is dismissed.
        EXPECT_EQ(shown(), ". . / untitled");
        tabs->dismissAnimated(true);
        ui::MainQueue::runFor(2);
        EXPECT_EQ(shown(), ". A");
    }
}

TEST_F(LoadingPageTest, ANewLinkHasPriorityOverALateResponse) {
    for (const auto& [tab, shown] :
         {std::pair{NavigationTab::listenNow, ". . A"}, std::pair{NavigationTab::transient, "A"}}) {
        start();
        openLink(tab);
        tabs->setSelectedIndex(library);
        settle();
        // This answer arrives while another tab is selected and therefore waits. Opening the
        // second link returns to the tab, which would otherwise release it; being modal, it would
        // be visible as " / A*".
        answer(pageAction(FlowPresentationContext::presentModal));
        openLink(tab);
        answer(pageAction());
        // In Listen Now the first loading page stays in the stack, so the text is the first page,
        // that loading page and "A". The transient tab starts over and has "A" alone.
        EXPECT_EQ(this->shown(), shown);
    }
}

TEST_F(LoadingPageTest, ALateResponseDoesNotInterruptTheUserOnAnotherPage) {
    for (auto style : {ui::ModalPresentationStyle::fullScreen, ui::ModalPresentationStyle::overFullScreen}) {
        start();
        openAddress();
        openPlayer(style);
        answer(pageAction());
        // The push starts as soon as the player is gone, so the loading page is covered before the
        // waiting answer can be used. The stack then has three pages, and the answer takes effect
        // after the top one is popped.
        tabs->dismiss(true, [&] { perform(stack(listenNow), make<FlowAction>(FlowPage::shows), nullptr); });
        ui::MainQueue::runFor(2);
        EXPECT_EQ(shown(), ". . .");
        stack(listenNow).pop(true);
        ui::MainQueue::runFor(2);
        EXPECT_EQ(shown(), ". A");
    }
}

TEST_F(LoadingPageTest, ALateResponseWaitsUntilAllPresentedPagesAreClosed) {
    openAddress();
    openPlayer(ui::ModalPresentationStyle::overFullScreen);
    // Puts a second page on top of the player. Dismissing from the tabs closes both at once, and
    // only then may the answer be used.
    tabs->presentedViewController()->present(make<ui::ViewController>(), true);
    ui::MainQueue::runFor(1);
    answer(pageAction());
    tabs->dismiss(true);
    ui::MainQueue::runFor(2);
    EXPECT_EQ(shown(), ". A");
}

TEST_F(LoadingPageTest, AnErrorAppearsInTheContextOfTheLoadingPage) {
    using Context = FlowPresentationContext;
    for (const auto& [context, shown] : {std::pair<Context, std::string>{Context::push, ". A"},
                                         {Context::replace, "A"},
                                         {Context::presentModal, ". / A*"}}) {
        start();
        openAddress(context);
        store->fail();
        ui::MainQueue::runFor(2);
        EXPECT_EQ(tabs->selectedIndex(), listenNow);
        // Retrying sends the request again, which is why answer() has something to resolve after
        // the failure. The results are the same as if the first attempt had succeeded.
        tap(*label(*window, localizedString("ERROR_RETRY")));
        answer(pageAction());
        EXPECT_EQ(this->shown(), shown);
    }
}

// Opening a preview shows the page that the URL was resolved to, or continues loading.
TEST_F(LoadingPageTest, ACommittedPreviewShowsTheLoadedPage) {
    auto item = make<Lockup>();
    item->title = "Somewhere";
    item->clickAction = make<FlowAction>(FlowPage::unknown, ui::Url::parse("store:/somewhere"));
    auto content = make<Page>();
    content->shelves = {make<Shelf>(ShelfContentType::largeLockup)};
    content->shelves[0]->items = {item};

    for (bool isThereBefore : {true, false}) {
        start();
        tabs->setSelectedIndex(browse);
        settle();
        // The tab asks for its content as a Page, so this answer has another type than those for
        // resolved URLs.
        store->answer<Ref<Page>>(content);
        ui::MainQueue::runFor(1);
        ui::Point place = middle(*label(*window, "Somewhere"));
        // Holding the finger down for a second opens the preview, and the URL is resolved already
        // at this point, before the user commits to it.
        ui::Touch& finger = ui::Window::touchDown(place);
        ui::MainQueue::runFor(1);
        ui::Window::touchUp(finger, place);
        EXPECT_EQ(store->asked.back(), "resolve store:/somewhere");

        if (isThereBefore) answer(pageAction());
        // A preview is no part of the stack, so the text is the same whether or not the page has
        // been loaded.
        EXPECT_EQ(shown(), ".");
        // Tapping the preview commits it. If the answer is there, its page is pushed; if not, the
        // loading page is pushed and replaced by the answer later.
        tap(window->bounds().center());
        ui::MainQueue::runFor(1);
        if (!isThereBefore) answer(pageAction());
        EXPECT_EQ(shown(), ". A");
    }
}

}  // namespace
}  // namespace quellan
