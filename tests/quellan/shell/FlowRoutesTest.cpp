/*
 * Opens pages in many presentation contexts and checks where they end up: in a tab's stack, in a
 * column of the library or presented above the tabs. A test usually starts the app, opens pages
 * with open() or go() from some controller and compares shown(), a text picture of the open pages.
 * Tests that resize the window check how the library's two columns merge into one stack and split
 * again. Loading is simulated by answering or failing requests by their position in the asked list
 * of AppTest::library; the plain name library is the tab's index.
 */
#include "kit/actions/DialogActions.h"
#include "kit/actions/HttpAction.h"
#include "kit/actions/PlayActions.h"
#include "kit/base/LocalizedString.h"
#include "kit/base/VLKStorefrontChangeCoordinator.h"
#include "kit/models/Account.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/Page.h"
#include "kit/models/PodcastDetail.h"
#include "kit/models/StationDetail.h"
#include "platform/base/Fatal.h"
#include "platform/controllers/AlertController.h"
#include "platform/text/TextField.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/podcast/ShowsViewController.h"
#include "quellan/shell/DismissingFlowController.h"
#include "quellan/shell/FlowActionRunner.h"
#include "tests/quellan/shell/FlowTest.h"

namespace quellan {
namespace {

using Context = FlowPresentationContext;

class FlowRoutesTest : public FlowTest {
protected:
    // The text lists the pages of a stack side by side, "|" separates columns and "/" precedes
    // each presented page; a page that the test has not named is ".". So ". | . / A*" stands for
    // two columns with one page each and A presented over them.
    struct Route {
        Context context;
        std::string shown;
    };

    // For each route, starts a new app and opens page A in the route's context from the page that from() returns.
    void expectRoutes(const std::function<ui::ViewController&()>& from, const std::vector<Route>& routes) {
        for (const Route& route : routes) {
            SCOPED_TRACE(testing::Message() << "context " << int(route.context));
            start();
            // from() runs after start(), since it returns a page of the new app and may first
            // select a tab or present a page.
            open(from(), "A", route.context);
            EXPECT_EQ(shown(), route.shown);
        }
    }
};

TEST_F(FlowRoutesTest, FromATab) {
    // This tab has no second column, so automatic and showDetail act like push. reuseTab and
    // replace leave A alone in the stack.
    expectRoutes([&]() -> ui::ViewController& { return *stack(listenNow).topViewController(); },
                 {{Context::automatic, ". A"},
                  {Context::showDetail, ". A"},
                  {Context::push, ". A"},
                  {Context::presentModal, ". / A*"},
                  {Context::presentFormSheet, ". / form A*"},
                  {Context::presentPageSheet, ". / sheet A*"},
                  {Context::reuseTab, "A"},
                  {Context::replace, "A"}});
}

TEST_F(FlowRoutesTest, FromTheLibraryOnAPhone) {
    auto menu = [&]() -> ui::ViewController& {
        tabs->setSelectedIndex(library);
        return *column(0).topViewController();
    };
    // Unlike in the Listen Now tab, reuseTab keeps the menu and presents A above it; replace does
    // put A in the menu's place.
    expectRoutes(menu, {{Context::automatic, ". A"},
                        {Context::showDetail, ". A"},
                        {Context::presentModal, ". / A*"},
                        {Context::presentFormSheet, ". / form A*"},
                        {Context::reuseTab, ". / A*"},
                        {Context::replace, "A"}});
}

TEST_F(FlowRoutesTest, FromTheLibraryOnATablet) {
    useTablet();
    auto fromColumn = [&](int index) {
        // index is captured by value because the returned function is called after fromColumn has
        // ended; a reference to it would dangle.
        return [=, this]() -> ui::ViewController& {
            tabs->setSelectedIndex(library);
            settle();
            return *column(index).topViewController();
        };
    };
    // From the menu, automatic pushes onto the menu's own column, while showDetail replaces the
    // page in the second one.
    expectRoutes(fromColumn(0), {{Context::automatic, ". A | ."},
                                 {Context::showDetail, ". | A"},
                                 {Context::presentModal, ". | . / A*"},
                                 {Context::presentPageSheet, ". | . / sheet A*"},
                                 {Context::reuseTab, ". | . / A*"},
                                 {Context::replace, "A | ."}});
    expectRoutes(fromColumn(1), {{Context::automatic, ". | . A"}, {Context::showDetail, ". | A"}});
}

TEST_F(FlowRoutesTest, FromAPresentedPage) {
    auto presented = [&]() -> ui::ViewController& {
        open(stack(listenNow), "P", Context::presentModal);
        return *over().topViewController();
    };
    // automatic pushes onto P's stack. The other contexts remove P, and reuseTab goes on to
    // replace the page in the tab.
    expectRoutes(presented, {{Context::automatic, ". / P* A"},
                             {Context::presentModal, ". / A*"},
                             {Context::presentFormSheet, ". / form A*"},
                             {Context::reuseTab, "A"},
                             {Context::replace, ". / A*"}});
}

// Includes pages with their own buttons in the navigation bar, and pages that usually hide the bar.
TEST_F(FlowRoutesTest, EveryPresentedPageCanBeClosed) {
    for (FlowPage kind : {FlowPage::shows, FlowPage::downloadedShows, FlowPage::station, FlowPage::search}) {
        SCOPED_TRACE(velmora::name(kind));
        start();
        auto page = make<FlowAction>(kind, ui::Url::parse("library:/somewhere"));
        page->setPageData(make<StationDetail>());
        page->presentationContext = Context::presentModal;
        go(stack(listenNow), page);
        EXPECT_EQ(shown(), ". / .*");
        // A failed ASSERT_TRUE leaves only this lambda, so the checks of shown() below still run.
        auto tapDone = [&] {
            Ref<ui::Label> done = label(*window, "Done");
            ASSERT_TRUE(done);
            tap(*done);
            ui::MainQueue::runFor(1);
        };
        if (Ref<ui::Label> edit = label(*window, "Edit")) {  // replaced by another Done button while editing
            tap(*edit);
            ui::MainQueue::runFor(1);
            tapDone();
            // The first Done ends the editing and leaves the page open; the next one closes it.
            EXPECT_EQ(shown(), ". / .*");
        }
        tapDone();
        EXPECT_EQ(shown(), ".");
    }
}

TEST_F(FlowRoutesTest, DialogsAppearAbovePresentedPages) {
    start();
    open(stack(listenNow), "P", Context::presentModal);
    for (std::string title : {"first", "second"}) {
        // A page of this kind is a finished controller passed as page data. It is presented above
        // what is open instead of replacing it.
        auto dialog = make<FlowAction>(FlowPage::viewController);
        dialog->setPageData(RecordingHost::page(title));
        go(over(), dialog);
    }
    EXPECT_EQ(shown(), ". / P* / first / second");

    open(stack(listenNow), "A", Context::presentModal);  // first closes the presented pages
    EXPECT_EQ(shown(), ". / A*");
    doneItem(*over().topViewController())->perform();
    ui::MainQueue::runFor(1);
    EXPECT_EQ(shown(), ".");
}

// An open page with the same URL is shown again. For pages without a URL, a new page opens each time.
TEST_F(FlowRoutesTest, OpenPagesAreReusedByUrl) {
    start();
    auto page = [](std::optional<ui::Url> url, Context context) {
        auto action = make<FlowAction>(FlowPage::page, url);
        action->setPageData(make<Page>());
        action->presentationContext = context;
        return action;
    };
    auto address = ui::Url::parse("store:/new");
    // This address belongs to the Browse tab, so the action selects that tab although it comes
    // from Listen Now.
    auto catalog = page(ui::Url::parse("x-vl3-internal:/builtIn/catalog"), Context::reuseTab);
    go(stack(listenNow), catalog);
    EXPECT_EQ(tabs->selectedIndex(), browse);

    auto presented = [&] { return Ref<ui::ViewController>(tabs->presentedViewController()); };
    for (const auto& [url, isReused] : {std::pair(address, true), {std::optional<ui::Url>(), false}}) {
        go(stack(browse), page(url, Context::presentModal));
        // Holding a Ref keeps the first page alive, so a new page cannot get the same address in
        // memory and pass for it.
        auto first = presented();
        ASSERT_TRUE(first);
        open(*first, "A", Context::push);
        go(stack(browse), page(url, Context::presentModal));
        EXPECT_EQ(presented() == first, isReused);
        EXPECT_EQ(shown(), ". / .*");  // without A
    }

    open(stack(browse), "A");
    // Neither the presented page nor A may remain above the page of the tab.
    go(over(), catalog);
    EXPECT_EQ(shown(), ".");
}

TEST_F(FlowRoutesTest, ANewPageWaitsForAnOpenDialog) {
    for (Context context : {Context::presentModal, Context::reuseTab}) {
        start();
        auto question = make<TextFieldAction>();
        question->okButtonTitle = "OK";
        std::string answer;
        question->okClosure = [&](const std::optional<std::string>& text) { answer = text.value_or("none"); };
        go(stack(listenNow), question);
        Ref<ui::ViewController> dialog = tabs->presentedViewController();
        // The request is kept while the dialog is open. Once OK has closed it and delivered the
        // answer, A is shown in its context.
        open(stack(listenNow), "A", context);
        ASSERT_EQ(tabs->presentedViewController(), dialog);

        auto& alert = dynamic_cast<ui::AlertController&>(*dialog);
        alert.textFields()[0]->setText("typed");
        tap(*label(alert.view(), "OK"));
        ui::MainQueue::runFor(2);
        EXPECT_EQ(answer, "typed");
        EXPECT_EQ(shown(), context == Context::reuseTab ? "A" : ". / A*");
    }
}

// The form is presented alone or in a stack. While it contains text, no other page replaces it.
TEST_F(FlowRoutesTest, ANewPageWaitsForAFormWithUnsentText) {
    struct Case {
        Ref<FlowAction> form;
        std::string label;
        double belowLabel;  // distance of the text field from the label
    };
    auto review = make<FlowAction>(FlowPage::writeReview, ui::Url::parse("store:/review"));
    review->presentationContext = Context::presentModal;
    auto account = make<FlowAction>(FlowPage::account);
    account->presentationContext = Context::presentModal;
    for (const auto& [form, text, belowLabel] :
         {Case{review, "Tap a Star to Rate", 45}, Case{account, localizedString("ACCOUNT_NAME"), 0}}) {
        for (bool isTyped : {false, true}) {
            SCOPED_TRACE(text);
            start();
            go(stack(listenNow), form);
            Ref<ui::ViewController> page = tabs->presentedViewController();
            ASSERT_TRUE(page);
            if (form == account) {
                // The store answers that there is no account before the label of the form is
                // looked up.
                store->answer<Ref<Account>>(nullptr);
                ui::MainQueue::runFor(1);
            }
            // With the label's middle at y 200, for example, this taps (250, 245) in the review
            // and (250, 200) in the account form, where the field is level with its label.
            tap({250, middle(*label(*window, text)).y + belowLabel});
            if (isTyped) ui::Window::insertText("typed");
            open(stack(listenNow), "A", Context::presentModal);
            // An empty form gives way at once. One with text stays until it is closed, and then
            // the waiting page opens.
            EXPECT_EQ(tabs->presentedViewController() == page, isTyped);
            if (isTyped) page->dismissAnimated(true);
            ui::MainQueue::runFor(2);
            EXPECT_EQ(shown(), ". / A*");
        }
    }
}

TEST_F(FlowRoutesTest, UnhandledPagesAndActionsAreLogged) {
    // A controller without a parent, so there is nothing further up to take over the page or the
    // action. Both are reported by name and dropped.
    auto page = make<ui::ViewController>();
    ui::OutputCapture output;
    BaseFlowController(page, {}).show({FlowDestination::Place::shows}, FlowPresentationHints::standard);
    FlowActionRunner(page).handle(make<HttpAction>(), nullptr);
    EXPECT_EQ(output.logged(), (std::vector<std::string>{"Error: There is no flow controller to show shows",
                                                         "Error: There is no action runner to carry out HttpAction"}));
}

TEST_F(FlowRoutesTest, CommittedPreviewsOpenInTheirContext) {
    useTablet();
    struct Case {
        Context context;
        bool requiresNavigationController;
        std::string shown;
    };
    // Unlike open(), a commit with showDetail adds A above the second column's page instead of
    // replacing it. Without a navigation controller, A is presented bare and lacks the "*".
    for (const Case& each : std::vector<Case>{{Context::push, true, ". A | ."},
                                              {Context::showDetail, true, ". | . A"},
                                              {Context::presentModal, true, ". | . / A*"},
                                              {Context::presentModal, false, ". | . / A"}}) {
        start();
        tabs->setSelectedIndex(library);
        settle();
        nearestFlowController(column(0))->commit(RecordingHost::page("A"), each.context,
                                                 each.requiresNavigationController);
        ui::MainQueue::runFor(1);
        EXPECT_EQ(shown(), each.shown);
    }
}

TEST_F(FlowRoutesTest, PresentedPagesCloseWhenTheStorefrontChanges) {
    start();
    open(stack(listenNow), "P", Context::presentModal);
    VLKStorefrontChangeCoordinator::shared().simulateStorefrontChange();
    settle();
    EXPECT_EQ(shown(), ".");
}

TEST_F(FlowRoutesTest, TheReviewFormClosesItself) {
    start();
    for (Context context : {Context::automatic, Context::presentModal}) {
        auto action = make<FlowAction>(FlowPage::writeReview, ui::Url::parse("store:/review"));
        action->presentationContext = context;
        go(*stack(listenNow).topViewController(), action);
        // Null when the form was pushed; its left button is then on top of the stack. The second
        // round starts without a new app, which works because the first has closed its page.
        ui::ViewController* over = tabs->presentedViewController();
        (over ? *over : *stack(listenNow).topViewController()).navigationItem().leftItem()->perform();
        ui::MainQueue::runFor(1);
        EXPECT_EQ(shown(), ".");
    }
}

// A presented page with a DismissingFlowController, such as a player, closes before pages that it opens are shown.
TEST_F(FlowRoutesTest, ADismissingFlowControllerClosesItsPageFirst) {
    struct Player : ui::ViewController, virtual FlowControllerProvider {
        Ref<ActionRunner> actionRunner() override { return runner; }
        Ref<FlowController> flowController() override { return flow; }

        const Ref<ActionRunner> runner = make<FlowActionRunner>(this);
        // Set after construction, because DismissingFlowController is given the player itself.
        Ref<FlowController> flow;
    };
    start();
    auto player = make<Player>();
    player->flow = make<DismissingFlowController>(AppTest::library, host, player);
    tabs->present(player, false);
    auto play = make<LibraryPlayAction>();
    play->episodeUuid = "1";
    go(*player, play);
    EXPECT_EQ(host->calls.back(), "play 1");
    // Playing goes to the host, whereas opening a page closes the player first. The player is in
    // no navigation stack, so A is presented and not pushed.
    open(*player, "A");
    EXPECT_EQ(shown(), ". / A*");

    // A preview that the player presents is dismissed before it is pushed onto the stack below the player.
    over().present(player, false);
    auto preview = RecordingHost::page("B");
    player->present(preview, false);
    player->flow->commit(preview, Context::push, true);
    EXPECT_EQ(over().topViewController(), preview.get());
    EXPECT_FALSE(player->presentedViewController());
}

// Columns.

TEST_F(FlowRoutesTest, ColumnsCollapseAndExpand) {
    useTablet();
    start();
    tabs->setSelectedIndex(library);
    settle();
    EXPECT_EQ(shown(), ". | .");
    open(column(0), "A", Context::showDetail);
    open(column(1), "B");
    // In the narrow window the second column's pages move above the menu in their order; widening
    // moves them back.
    window->setBounds({0, 0, 400, 768});
    settle();
    EXPECT_EQ(shown(), ". A B");
    window->setBounds({0, 0, 1024, 768});
    settle();
    EXPECT_EQ(shown(), ". | A B");

    // The window can also be resized while another tab is selected.
    window->setBounds({0, 0, 400, 768});
    settle();
    tabs->setSelectedIndex(browse);
    settle();
    // The library is not selected while the window widens, yet A and B must be in the second
    // column when it appears.
    window->setBounds({0, 0, 1024, 768});
    settle();
    tabs->setSelectedIndex(library);
    settle();
    EXPECT_EQ(shown(), ". | A B");
}

// The page may be the form of a new station, which the user has not completed.
TEST_F(FlowRoutesTest, APageInTheMenusColumnStaysVisibleWhenColumnsCollapse) {
    useTablet();
    start();
    tabs->setSelectedIndex(library);
    settle();
    open(column(0), "A", Context::showDetail);
    open(column(0), "B", Context::push);
    EXPECT_EQ(shown(), ". B | A");
    window->setBounds({0, 0, 400, 768});
    settle();
    // A goes directly above the menu and B on top of it. In the order ". B A", the page opened
    // last would be covered.
    EXPECT_EQ(shown(), ". A B");
}

TEST_F(FlowRoutesTest, TheMenuSelectsTheRowOfThePageBesideIt) {
    useTablet();
    start();
    tabs->setSelectedIndex(library);
    settle();
    std::vector<Ref<Action>> rows{make<FlowAction>(FlowPage::shows), make<FlowAction>(FlowPage::allEpisodes)};
    for (const auto& row : rows) ui::as<FlowAction>(row)->presentationContext = Context::showDetail;
    const auto& asked = AppTest::library->asked;
    // answer() takes the position of a request in asked. If asked held "shows title" and then
    // "menu", the position would be 1.
    AppTest::library->answer(rows, std::ranges::find(asked, "menu") - asked.begin());
    ui::MainQueue::runFor(1);

    const Ref<ui::ViewController> page = column(0).topViewController();
    auto& menu = dynamic_cast<ui::CollectionViewController&>(*page->children().front()).collectionView();
    auto resize = [&](double width) {
        window->setBounds({0, 0, width, 768});
        ui::MainQueue::runFor(1);
    };
    // The numbers of the selected rows in one string: "1" for the second row, empty if none is
    // selected.
    auto marked = [&] {
        std::string rows;
        for (ui::IndexPath path : menu.indexPathsForSelectedItems()) rows += std::to_string(path.item);
        return rows;
    };
    EXPECT_EQ(marked(), "0") << "the row of the default page";
    // Pushed onto the menu's column, A stays over the menu in the narrow window, and when the
    // columns split it takes the second one. It belongs to no row, so none is marked.
    open(column(0), "A", Context::push);
    resize(400);
    EXPECT_EQ(shown(), ". A");
    resize(1024);
    EXPECT_EQ(shown(), ". | A");
    EXPECT_EQ(marked(), "");

    // The page of a tapped row stays above the menu in the narrow window, unlike the default page
    // before, and its row is marked when the columns split.
    tap(*menu.cellForItem({0, 1}));
    ui::MainQueue::runFor(1);
    resize(400);
    EXPECT_EQ(shown(), ". .");
    resize(1024);
    EXPECT_EQ(marked(), "1");
    resize(400);
    // Closing the row's page and opening A must clear the mark of row 1.
    column(0).pop(true);
    ui::MainQueue::runFor(1);
    open(column(0), "A", Context::showDetail);
    resize(1024);
    EXPECT_EQ(shown(), ". | A");
    EXPECT_EQ(marked(), "");

    // The default page opens while another tab is selected.
    resize(400);
    column(0).pop(true);
    ui::MainQueue::runFor(1);
    tabs->setSelectedIndex(listenNow);
    // Widening and narrowing out of sight must not leave the library without its default page or
    // with the wrong mark.
    for (double width : {1024, 400}) resize(width);
    tabs->setSelectedIndex(library);
    resize(1024);
    EXPECT_EQ(shown(), ". | .");
    EXPECT_EQ(marked(), "0");
}

TEST_F(FlowRoutesTest, TheDefaultPageIsOnlyKeptInANarrowWindowWhileItIsUsed) {
    useTablet();
    start();
    tabs->setSelectedIndex(library);
    settle();
    auto resize = [&](double width) {
        window->setBounds({0, 0, width, 768});
        ui::MainQueue::runFor(1);
    };
    auto answerShows = [&] {
        std::vector<Ref<LibraryShowLockup>> shows;
        // Sixty shows make the list longer than the window, so that it can scroll.
        for (int i = 0; i < 60; ++i) shows.push_back(make<LibraryShowLockup>());
        const auto& asked = AppTest::library->asked;
        // Finds the latest matching request, as a new page asks again. base() points one past the
        // match: in {"menu", "shows title", "x", "shows title"} it is 4 from the start, so the
        // position is 3.
        AppTest::library->answer(
            shows, std::ranges::find(asked.rbegin(), asked.rend(), "shows title").base() - asked.begin() - 1);
        ui::MainQueue::runFor(1);
    };
    answerShows();
    resize(400);
    EXPECT_EQ(shown(), ".") << "the page would cover the menu";
    resize(1024);
    // The page was dropped in the narrow window, so this answers the request of a new one.
    answerShows();

    auto page = ui::as<ShowsViewController>(column(1).topViewController());
    ui::CollectionView& list = page->collectionView();
    auto edit = [&] { page->navigationItem().rightItems().front()->perform(); };
    // While in use, the page stays above the menu when narrow and is the same object afterwards,
    // not one that looks alike.
    auto expectSamePage = [&] {
        resize(400);
        EXPECT_EQ(shown(), ". .");
        resize(1024);
        EXPECT_EQ(shown(), ". | .");
        EXPECT_EQ(column(1).topViewController(), page);
    };
    const double top = list.contentOffset().y;
    drag({800, 600}, {800, 300});
    ui::MainQueue::runFor(3);
    const double offset = list.contentOffset().y;
    EXPECT_GT(offset, top + 100);
    expectSamePage();
    EXPECT_NEAR(list.contentOffset().y, offset, 0.1);

    // Back at the top, so that editing is the only reason to keep the page.
    list.setContentOffset({0, top});
    edit();
    expectSamePage();
    EXPECT_TRUE(list.isEditing());
    edit();
    // Editing has ended and the list is at the top, so the page is unused again and is dropped.
    resize(400);
    EXPECT_EQ(shown(), ".");
}

// While another tab was selected, the window was wide for a moment, which created the second column's first page.
TEST_F(FlowRoutesTest, TheFirstPageOfTheSecondColumnIsReplacedByTheSelectedOne) {
    useTablet();
    window->setBounds({0, 0, 400, 768});
    start();
    // The library is visited first, so that it has been on screen before the window is widened
    // behind Browse.
    for (Tab tab : {library, browse}) {
        tabs->setSelectedIndex(tab);
        settle();
    }
    for (double width : {1024, 400}) {
        window->setBounds({0, 0, width, 768});
        settle();
    }
    tabs->setSelectedIndex(library);
    settle();
    // A takes the place of the default page from the wide moment. If it were put above it, the
    // wide window would show ". | . A".
    open(column(0), "A", Context::showDetail);
    EXPECT_EQ(shown(), ". A");
    window->setBounds({0, 0, 1024, 768});
    settle();
    EXPECT_EQ(shown(), ". | A");
}

// The page of a deleted item cannot be loaded again, so the default page replaces it.
TEST_F(FlowRoutesTest, PagesOfDeletedItemsLeaveTheSecondColumnOnceTheyAreOnTop) {
    useTablet();
    auto station = make<FlowAction>(FlowPage::station, ui::Url::parse("library:/deleted"));
    auto podcast = make<FlowAction>(FlowPage::podcast);
    podcast->setPageData(make<PodcastDetail>());
    podcast->pageData<PodcastDetail>()->podcastUuid = "deleted";
    for (const auto& [item, request] : {std::pair(station, "station library:/deleted"), {podcast, "podcast deleted"}}) {
        for (bool isCovered : {false, true}) {
            start();
            tabs->setSelectedIndex(Tab::library);
            settle();
            item->presentationContext = Context::showDetail;
            go(column(0), item);
            if (isCovered) open(column(1), "A");
            const auto& asked = AppTest::library->asked;
            AppTest::library->fail(LoadError::Kind::notFound,
                                   std::ranges::find(asked.rbegin(), asked.rend(), request).base() - asked.begin() - 1);
            ui::MainQueue::runFor(1);
            if (isCovered) {
                // A stays on top of the deleted item's page until it is closed; the default page
                // takes over after that.
                EXPECT_EQ(shown(), ". | . A");
                column(1).pop(true);
                ui::MainQueue::runFor(1);
            }
            EXPECT_EQ(shown(), ". | .");
            // shown() writes "." for the deleted item's page too, so the type must show that this
            // is the default page.
            EXPECT_TRUE(dynamic_cast<ShowsViewController*>(column(1).topViewController()));
        }
    }
}

}  // namespace
}  // namespace quellan
