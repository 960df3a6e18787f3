/*
 * Tests the preview that a long press on an item opens, the way a tap on it then opens the page,
 * and the registration of episodes for context actions. The fixture shows a page whose items are
 * each made from one letter, which appears again in the item's address and episode. Page flow and
 * registrations leave strings in a common list, and takeCalls() hands them over and empties it, so
 * a test first discards what the setup or an earlier step recorded.
 */
#include "kit/actions/LibraryOfferActions.h"
#include "kit/actions/PlayActions.h"
#include "kit/models/EpisodeLockup.h"
#include "kit/models/Page.h"
#include "kit/models/Shelf.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/shelves/ContextActionPreviewing.h"
#include "quellan/shelves/FlowPreviewing.h"
#include "quellan/shelves/HorizontalShelfCollectionViewCell.h"
#include "quellan/shelves/PageViewController.h"
#include "tests/support/ManualStore.h"
#include "tests/support/RunnerTest.h"

namespace quellan {
namespace {

using Calls = std::vector<std::string>;

// A page with a horizontal shelf above a vertical shelf of two items.
struct PreviewingTest : RunnerTest {
    PreviewingTest() {
        auto content = make<Page>();
        content->shelves = {shelf("ABC", true), shelf("DE", false)};
        presenter = make<PagePresenter>(store, content, std::nullopt);
        page = make<PageViewController>(presenter, make<ArtworkLoader>(ClientConfiguration{.store = store}));
        container->addChild(page);
        container->view().addSubview(page->view());
        settle();
        settle();
    }

    // Makes one item per letter. A tap on it opens "site:" plus the letter, and its button refers
    // to an episode with the letter as its identifier.
    static Ref<Shelf> shelf(std::string_view letters, bool isHorizontal) {
        auto shelf = make<Shelf>(ShelfContentType::largeLockup);
        shelf->isHorizontal = isHorizontal;
        for (char letter : letters) {
            auto item = make<EpisodeLockup>();
            auto open = make<FlowAction>(FlowPage::website, url("site:" + std::string(1, letter)));
            // B and E differ from the others so that each way to open a page occurs: B replaces
            // the current page, E is a video shown modally, and the rest are pushed.
            if (letter == 'B') open->presentationContext = FlowPresentationContext::replace;
            if (letter == 'E') open = make<FlowAction>(FlowPage::video, url("site:E"));
            item->clickAction = open;
            auto play = make<LibraryEpisodeOfferAction>();
            play->episodeUuid = letter;
            item->buttonAction = play;
            shelf->items.push_back(item);
        }
        return shelf;
    }

    ui::CollectionView& list() { return page->collectionView(); }
    // The whole horizontal shelf is a single cell of the list, and its items are found through the
    // shelf view inside. The items of the vertical shelf are cells of the list themselves.
    Ref<HorizontalShelfCollectionViewCell> row() {
        Ref<ui::View> cell = list().cellForItem({0, 0});
        return ui::as<HorizontalShelfCollectionViewCell>(cell);
    }
    void press(ui::Point point) {
        ui::Touch& touch = ui::Window::touchDown(point);
        // The finger has to rest long enough for the press to count as a request for a preview.
        ui::MainQueue::runFor(0.6);
        ui::Window::touchUp(touch, point);
        ui::MainQueue::runFor(0.5);
    }
    void press(const ui::View& item) { press(middle(item)); }

    const Ref<ManualStore> store = make<ManualStore>();
    Ref<PagePresenter> presenter;
    Ref<PageViewController> page;
};

// Records the preview events. A peek that arrives before the page was told that it is a preview
// gets a text of its own, so a wrong order shows up in the comparison.
struct PreviewedPage : ui::ViewController, virtual FlowPreviewingViewController {
    explicit PreviewedPage(Calls& calls) : calls(calls) {}

    bool startedAsFlowPreview() const override { return started; }
    void setStartedAsFlowPreview(bool isPreview) override { started = isPreview; }
    void flowPreviewingDidEnterPeek() override { calls.push_back(started ? "peek" : "peek too early"); }
    void flowPreviewingDidPop() override { calls.push_back("pop"); }

    // Refers to the list that the flow writes to as well, so the entries of both keep their common
    // order.
    Calls& calls;
    bool started = false;
};

TEST_F(PreviewingTest, PreviewShowsThePageThatATapWouldOpen) {
    struct Case {
        Ref<ui::View> item;
        Calls calls;
    };
    for (const Case& each : {Case{row()->shelfView()->viewForItem(1), {"make site:B", "commit instead in a stack"}},
                             Case{list().cellForItem({1, 0}), {"make site:D", "commit pushed in a stack"}},
                             Case{list().cellForItem({1, 1}), {"make site:E", "commit modally"}}}) {
        ASSERT_TRUE(each.item);
        takeCalls();
        press(*each.item);
        // The preview is open now, and a tap on it commits it, which opens the page for good.
        tap(window->bounds().center());
        ui::MainQueue::runFor(0.5);
        EXPECT_EQ(takeCalls(), each.calls);
    }
    press(page->view());           // below all items
    press({5, middle(*row()).y});  // before the first item of the row
    EXPECT_EQ(takeCalls(), Calls{});
}

TEST_F(PreviewingTest, PageInANavigationControllerIsNotifiedOfThePreview) {
    auto stack = make<ui::NavigationController>();
    auto shown = make<PreviewedPage>(flow->calls);
    stack->setViewControllers({shown});
    // The flow hands out this stack as the next page, so the preview has to look inside it for the
    // page to notify.
    flow->nextPage = stack;
    takeCalls();

    // Calls the delegate's methods directly, without touches, to check their results one by one.
    auto previewing = make<FlowPreviewing>(page, presenter);
    auto context = make<ui::PreviewingContext>(previewing, page->view());
    auto item = list().cellForItem({1, 0});
    ui::Rect frame = convertRect(item->bounds(), item.get(), &page->view());
    // There is nothing to commit yet, so this adds no entry, and the list below begins with "make
    // site:D".
    previewing->commit(*context, stack);  // without a preview
    EXPECT_EQ(previewing->pageFor(*context, frame.center()), stack);
    // The source is the frame of the whole cell in the page's coordinates, not only the pressed
    // point.
    EXPECT_EQ(context->sourceRect(), frame);
    previewing->commit(*context, stack);
    EXPECT_EQ(takeCalls(), (Calls{"make site:D", "peek", "pop", "commit pushed in a stack"}));
}

TEST_F(PreviewingTest, ItemsOfAHorizontalShelfAreRegisteredWhileDisplayed) {
    // These entries come from the fixture's setup. D and E are absent, as only the horizontal
    // shelf registers its items here.
    EXPECT_EQ(takeCalls(), (Calls{"register A", "register B", "register C"}));
    row()->shelfView()->endDisplay();
    EXPECT_EQ(takeCalls(), Calls(3, "unregister view"));
}

TEST_F(PreviewingTest, RegistrationDependsOnTheActionsOfTheEpisode) {
    auto episode = make<LibraryEpisodeOfferAction>();
    episode->episodeUuid = "e1";
    auto ofStation = make<LibraryStationEpisodeOfferAction>();
    ofStation->episodeUuid = "e1";
    ofStation->stationUuid = "s1";
    auto ofStore = make<EpisodeOfferAction>();
    ofStore->episodeOffer = action<EpisodeOffer>([](auto& offer) { offer.tolmId = TolmId(7); });
    auto show = make<StationShowContextAction>();
    show->stationUuid = "s1";
    show->stationShowUuid = "p1";

    struct Case {
        Ref<Action> contextAction, buttonAction;
        Calls calls;
    };
    takeCalls();
    // A show in the context action takes precedence over the episode of the button. Another
    // context action, such as PlayAction, has no such effect, so the button's offer is registered.
    // Without either action nothing is.
    for (const Case& each : {Case{nullptr, episode, {"register e1"}}, Case{nullptr, ofStation, {"register e1 in s1"}},
                             Case{show, episode, {"register show p1 in s1"}},
                             Case{make<PlayAction>(), ofStore, {"register offer 7"}}, Case{nullptr, nullptr, {}}}) {
        auto lockup = make<EpisodeLockup>();
        lockup->contextAction = each.contextAction;
        lockup->buttonAction = each.buttonAction;
        registerForContextActionPreviewing(*page, *sender, lockup);
        EXPECT_EQ(takeCalls(), each.calls);
        // While the page is being edited, the same lockup must not be registered. Editing is
        // switched off again for the next case.
        page->setEditing(true);
        registerForContextActionPreviewing(*page, *sender, lockup);
        EXPECT_EQ(takeCalls(), Calls{});
        page->setEditing(false);
    }
    // Without a view, the call removes all registrations instead of a single one.
    unregisterForContextActionPreviewing(*page, nullptr);
    EXPECT_EQ(takeCalls(), Calls{"unregister all"});
}

}  // namespace
}  // namespace quellan
