/*
 * Checks what a page presenter does beyond a simple load: initial pages, next pages, shelves with
 * a URL of their own, taps and appearance events. Tests settle the requests of a manual store by
 * index, or the newest one if no index is given, and then compare the calls recorded by the view.
 * The store lists its requests in order, so that list also proves what was not requested or not
 * requested twice. Calls read right after a method happened within it; callsAfterTurn() adds what
 * the main queue does next.
 */
#include "kit/actions/DialogActions.h"
#include "kit/models/Annotation.h"
#include "kit/models/Artwork.h"
#include "kit/models/Brick.h"
#include "kit/models/Lockup.h"
#include "kit/models/Paragraph.h"
#include "kit/presenters/PagePresenter.h"
#include "tests/support/PresenterTest.h"

namespace velmora {
namespace {

using enum MetricsEvent::PageLifecycleInvocationPoint;

class PagePresenterTest : public PresenterTest {
protected:
    static Ref<Shelf> artwork() { return shelf(ShelfContentType::artwork, {make<Artwork>()}); }
    static Ref<Shelf> bricks() { return shelf(ShelfContentType::brick, {make<Brick>()}); }
    // Makes a shelf with a URL and no items. Its smallLockup type is only provisional: the shelf
    // loaded from the URL brings its own type.
    static Ref<Shelf> laterShelf(const std::string& address) {
        auto shelf = make<Shelf>(ShelfContentType::smallLockup);
        shelf->url = url(address);
        return shelf;
    }

    // Returns a presenter that shows this page.
    Ref<PagePresenter> showing(const Ref<Page>& page) {
        // The page is passed as initial content, so it causes no page request and the first entry
        // in store->asked belongs to whatever the page triggers next. The URL is used when the
        // page is reloaded. Calls made while showing the page are dropped.
        auto presenter = present<PagePresenter>(store, page, url("app:/1"));
        presenter->viewDidLoad();
        callsAfterTurn();
        return presenter;
    }
};

TEST_F(PagePresenterTest, AnInitialPageIsShownWithoutLoading) {
    auto known = page({bricks(), artwork()});
    known->title = "Title";
    known->canRefresh = true;
    auto presenter = present<PagePresenter>(store, known);
    // The title, the refresh flag and the sections are available before the view has loaded.
    EXPECT_EQ(presenter->pageTitle(), "Title");
    EXPECT_TRUE(presenter->canRefresh());
    EXPECT_EQ(presenter->sectionCount(), 2);
    presenter->viewDidLoad();
    // Preparation starts within viewDidLoad() and is repeated with the reload on the next turn.
    // The types are not named in page order, since the brick shelf comes first on the page.
    EXPECT_EQ(view->takeCalls(), Calls{"prepareToDisplay artwork brick"});
    EXPECT_EQ(callsAfterTurn(), (Calls{"prepareToDisplay artwork brick", "configure", "reloadData"}));
    EXPECT_TRUE(store->asked.empty());
}

TEST_F(PagePresenterTest, ANewInitialPageCancelsTheLoad) {
    // Makes setInitialPage() callable from the test.
    struct Segment : PagePresenter {
        using PagePresenter::PagePresenter;
        using PagePresenter::setInitialPage;
    };
    auto presenter = present<Segment>(store, page({bricks()}, url("app:/2")), url("app:/1"));
    presenter->viewDidLoad();
    presenter->loadNextPage();
    presenter->setInitialPage(page({artwork()}, url("app:/2")));
    presenter->setView(view);
    presenter->viewDidLoad();
    // Answers the request for the next page of the former content. If it were not cancelled, its
    // bricks would appear as a second section.
    store->answer(page({bricks()}));
    callsAfterTurn();
    EXPECT_EQ(presenter->sectionCount(), 1);
    EXPECT_EQ(presenter->contentType(0), ShelfContentType::artwork);
    EXPECT_TRUE(presenter->hasNextPage());  // although the previous page had the same next page
    presenter->refresh();
    EXPECT_EQ(view->takeCalls(), Calls{});
}

TEST_F(PagePresenterTest, APageWithoutShelvesAndUrlShowsAnError) {
    // An artwork does not belong in a brick shelf, so the page ends up without usable shelves, and
    // it has no URL from which to load others.
    auto presenter = present<PagePresenter>(store, page({shelf(ShelfContentType::brick, {make<Artwork>()})}));
    EXPECT_FALSE(presenter->canRefresh());
    presenter->viewDidLoad();
    EXPECT_EQ(callsAfterTurn(), (Calls{"showLoading", "hideLoading", "hideRefreshingIndicator",
                                       "showUpdateError Load error: not found (the page has no URL)"}));
}

TEST_F(PagePresenterTest, NextPagesAreAddedUntilAUrlIsRepeated) {
    auto presenter = present<PagePresenter>(store, nullptr, url("app:/1"));
    presenter->viewDidLoad();
    // Does nothing while the first page is loading; the list of requests at the end has no entry
    // for it.
    presenter->loadNextPage();
    EXPECT_FALSE(presenter->hasNextPage());
    store->answer(page({artwork()}, url("app:/2")));
    callsAfterTurn();

    EXPECT_TRUE(presenter->hasNextPage());
    presenter->loadNextPage();
    // The second call finds the load already running, so app:/2 is requested once and the
    // indicator is shown once.
    presenter->loadNextPage();
    EXPECT_TRUE(presenter->isLoading());
    EXPECT_EQ(view->takeCalls(), Calls{"showNextPageLoading"});
    store->answer(page({bricks()}, url("app:/3")));
    EXPECT_EQ(callsAfterTurn(), (Calls{"hideNextPageLoading", "prepareToDisplay artwork brick", "reloadData"}));
    EXPECT_EQ(presenter->sectionCount(), 2);

    presenter->loadNextPage();
    // The next page names the URL of the first one. Following it would go round in circles, so the
    // presenter stops here and has no next page.
    store->answer(page({}, url("app:/1")));
    callsAfterTurn();
    EXPECT_FALSE(presenter->hasNextPage());
    EXPECT_EQ(store->asked, (Calls{"page app:/1", "page app:/2", "page app:/3"}));
}

TEST_F(PagePresenterTest, AFailedNextPageIsRequestedAgainAfterAFewSeconds) {
    auto presenter = showing(page({artwork()}, url("app:/2")));
    presenter->loadNextPage();
    store->fail();
    EXPECT_EQ(callsAfterTurn(), (Calls{"showNextPageLoading", "hideNextPageLoading",
                                       "showNextPageError Load error: failed", "reloadShelves 0"}));
    // The pause after a failure lasts three seconds. At 2.9 the call is ignored and the count
    // stays at 1; after another 0.1 the same URL is requested again.
    ui::MainQueue::runFor(2.9);
    presenter->loadNextPage();
    EXPECT_EQ(store->asked.size(), 1u);
    ui::MainQueue::runFor(0.1);
    presenter->loadNextPage();
    EXPECT_EQ(store->asked, (Calls{"page app:/2", "page app:/2"}));
}

TEST_F(PagePresenterTest, AReloadCancelsTheLoadOfTheNextPage) {
    auto presenter = showing(page({artwork()}, url("app:/2")));
    presenter->loadNextPage();
    view->takeCalls();
    presenter->reload(true);
    EXPECT_EQ(view->takeCalls(), (Calls{"showLoading", "hideNextPageLoading", "reloadShelves 0"}));
    // Index 0 is the cancelled request for app:/2; its bricks must not be added to the page that
    // is being reloaded.
    store->answer(page({bricks()}), 0);
    EXPECT_EQ(callsAfterTurn(), Calls{});
    presenter->loadNextPage();  // no-op while the first page loads
    EXPECT_EQ(store->asked, (Calls{"page app:/2", "page app:/1"}));

    // Settles the newest request, the reload of app:/1, and not the cancelled one.
    store->fail();
    callsAfterTurn();
    EXPECT_TRUE(presenter->hasNextPage());  // the next page of the content that is still shown
    presenter->refresh();
    store->answer(page({bricks()}));
    callsAfterTurn();
    EXPECT_FALSE(presenter->hasNextPage());
}

TEST_F(PagePresenterTest, NoNextPageIsRequestedWhileAnErrorIsShown) {
    struct Category : PagePresenter {
        using PagePresenter::PagePresenter;
        // While this returns false, the page already present does not count as content, so the
        // failed refresh shows an error instead of keeping the page.
        bool isContentCurrent() const override { return false; }  // as if the user had selected another category
    };
    auto presenter = present<Category>(store, page({artwork()}, url("app:/2")), url("app:/1"));
    presenter->viewDidLoad();
    presenter->refresh();
    store->fail();
    callsAfterTurn();
    presenter->loadNextPage();
    // The single entry comes from refresh(). The known next page app:/2 is not requested while the
    // error is visible.
    EXPECT_EQ(store->asked, Calls{"page app:/1"});
}

TEST_F(PagePresenterTest, ShelvesWithOnlyAUrlAreLoadedAfterThePage) {
    auto presenter = showing(page({laterShelf("app:/a"), artwork(), laterShelf("app:/b"), laterShelf("app:/c")}));
    // The artwork shelf has its items and needs no request, so request numbers differ from section
    // numbers: request 1 belongs to section 2 and request 2 to section 3.
    EXPECT_EQ(store->asked, (Calls{"shelf app:/a", "shelf app:/b", "shelf app:/c"}));
    EXPECT_TRUE(presenter->isShelfHidden(0));
    store->answer(bricks(), 1);
    EXPECT_EQ(callsAfterTurn(), (Calls{"prepareToDisplay brick", "reloadShelves 2"}));
    EXPECT_FALSE(presenter->isShelfHidden(2));
    store->fail(LoadError::Kind::offline, 2);
    EXPECT_EQ(callsAfterTurn(), Calls{"showShelfError 3 Load error: offline"});

    presenter->refresh();
    store->answer(page({artwork()}));
    callsAfterTurn();
    store->answer(bricks(), 0);  // for a section that does not exist any more
    EXPECT_EQ(callsAfterTurn(), Calls{});
    EXPECT_EQ(presenter->contentType(0), ShelfContentType::artwork);
}

TEST_F(PagePresenterTest, ShelvesWithOnlyAUrlStayVisibleWhileTheyReload) {
    auto presenter = showing(page({laterShelf("app:/a"), laterShelf("app:/b")}));
    store->answer(bricks(), 0);
    store->answer(artwork(), 1);
    callsAfterTurn();
    // Kept to tell later, by identity, whether the old items or newly loaded ones are shown.
    auto brick = presenter->model({0, 0});

    presenter->refresh();
    // The new page has a ready shelf in front, the two known URLs in reverse order, and one
    // unknown URL at the end.
    store->answer(page({bricks(), laterShelf("app:/b"), laterShelf("app:/a"), laterShelf("app:/c")}));
    EXPECT_EQ(callsAfterTurn(), (Calls{"hideRefreshingIndicator", "prepareToDisplay smallLockup artwork brick",
                                       "configure", "reloadData"}));
    // Loaded shelves are matched by URL and not by position: the brick from app:/a moves from
    // section 0 to 2, and the artwork from app:/b stays in section 1. app:/c has no earlier items,
    // so section 3 is hidden.
    EXPECT_EQ(presenter->model({2, 0}), brick);
    EXPECT_EQ(presenter->contentType(1), ShelfContentType::artwork);
    EXPECT_TRUE(presenter->isShelfHidden(3));
    // The requests are a, b, the page, and then b, a and c in the new page order, so index 3
    // belongs to section 1 and index 4 to section 2.
    EXPECT_EQ(store->asked.size(), 6u);

    store->answer(bricks(), 4);
    store->fail(LoadError::Kind::offline, 3);
    EXPECT_EQ(callsAfterTurn(),
              (Calls{"prepareToDisplay brick", "reloadShelves 2", "showShelfError 1 Load error: offline"}));
    EXPECT_NE(presenter->model({2, 0}), brick);
    // The old items were only kept until their reload ended; after its failure the section is
    // hidden.
    EXPECT_TRUE(presenter->isShelfHidden(1));
}

TEST_F(PagePresenterTest, AShelfThatAppearsTwiceIsLoadedTwice) {
    auto later = laterShelf("app:/a");
    // Both sections share one Shelf object, yet each has its own request. An answer must fill only
    // its own section, so results cannot be matched by the object or its URL alone.
    auto presenter = showing(page({later, later}));
    store->answer(bricks(), 0);
    EXPECT_EQ(callsAfterTurn(), (Calls{"prepareToDisplay brick", "reloadShelves 0"}));
    EXPECT_TRUE(presenter->isShelfHidden(1));
    store->answer(bricks(), 1);
    EXPECT_EQ(callsAfterTurn(), (Calls{"prepareToDisplay brick", "reloadShelves 1"}));
}

TEST_F(PagePresenterTest, ATapPerformsAnActionOrExpandsAText) {
    auto flow = make<FlowAction>(FlowPage::product);
    auto sheet = make<SheetAction>();
    auto lockup = make<Lockup>(), lockupWithSheet = make<Lockup>();
    lockup->clickAction = flow;
    lockupWithSheet->clickAction = sheet;
    auto lockups = shelf(ShelfContentType::smallLockup, {lockup, lockupWithSheet, make<Lockup>()});
    lockups->seeAllAction = flow;
    auto notes = shelf(ShelfContentType::paragraph, {make<Paragraph>(), make<Paragraph>()});
    notes->isHorizontal = true;
    auto presenter = showing(page({lockups, notes, shelf(ShelfContentType::annotation, {make<Annotation>()})}));

    // Each row gives a path, the calls a tap there must cause and the sender that arrives with the
    // action. Paths {0, 3} and {3, 0} lie just past the last item and the last section and must be
    // ignored, as must {0, 2}, a lockup without an action.
    struct {
        ui::IndexPath path;
        Calls calls;
        Ref<ui::Object> sender;
    } taps[] = {
        {{0, 0}, {"perform FlowAction"}, lockup},
        {{0, 1}, {"senderAt 0.1", "perform SheetAction"}, view},
        {{0, 2}, {}, nullptr},
        {{0, 3}, {}, nullptr},
        {{1, 1}, {"reloadItem 1.1"}, nullptr},
        {{2, 0}, {"reloadItem 2.0"}, nullptr},
        {{3, 0}, {}, nullptr},
    };
    // The view acts as its own cell, so a sheet that starts from a visible cell reports the view
    // as its sender.
    view->cell = view;
    for (const auto& tap : taps) {
        SCOPED_TRACE(std::to_string(tap.path.section) + "." + std::to_string(tap.path.item));
        // Cleared before each tap, because a tap that performs nothing would otherwise seem to
        // have the sender of the row before.
        view->lastSender = nullptr;
        presenter->didSelectItem(tap.path);
        EXPECT_EQ(view->takeCalls(), tap.calls);
        EXPECT_EQ(view->lastSender, tap.sender);
        auto preview = presenter->previewAction(tap.path);
        // Only the lockup with the flow action has a preview, and its sidepack is that lockup. For
        // all other rows, including the sheet, an empty sender is expected.
        EXPECT_EQ(preview ? preview->sidepack : Sender(), tap.sender == lockup ? tap.sender : Sender());
    }
    view->cell = view->lastSender = nullptr;

    // With no cell to start from, the sender of the sheet falls back to the lockup itself.
    presenter->didSelectItem({0, 1});  // without a visible cell
    EXPECT_EQ(view->lastSender, lockupWithSheet);
    view->takeCalls();
    presenter->didSelectSeeAll(0);
    // The second shelf has no seeAllAction, so the two calls perform one action in total.
    presenter->didSelectSeeAll(1);
    EXPECT_EQ(view->takeCalls(), Calls{"perform FlowAction"});
}

TEST_F(PagePresenterTest, AnAppearanceIsReportedOnceAndOnlyWithContent) {
    auto presenter = present<PagePresenter>(store, nullptr, url("app:/1"));
    // Asking twice must return the same pending render and not start another.
    EXPECT_EQ(presenter->pendingPageRender(), presenter->pendingPageRender());
    presenter->viewDidLoad();
    // Nothing is shown yet, so this appearance is not reported, and it must not use up the report
    // that follows once the content is there.
    presenter->sendEvents(appear);
    EXPECT_TRUE(store->recorder->events().empty());
    store->answer(page({artwork()}));
    callsAfterTurn();
    presenter->sendEvents(appear);
    presenter->sendEvents(appear);
    // Stops the test if the count is wrong, since the next line would otherwise read an element
    // that may not exist.
    ASSERT_EQ(store->recorder->events().size(), 1u);
    EXPECT_EQ(store->recorder->events()[0].at("pageUrl").text(), "app:/1");
    // A disappearance makes the next appearance count again, so this pair raises the number of
    // events from 1 to 2.
    presenter->sendEvents(disappear);
    presenter->sendEvents(appear);
    EXPECT_EQ(store->recorder->events().size(), 2u);
}

}  // namespace
}  // namespace velmora
