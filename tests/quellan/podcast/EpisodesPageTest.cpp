/*
 * Drives the page that lists episodes by taps and drags, and checks what it shows and what it asks
 * of the library. A test calls open(), which pushes a page with its own presenter, and then
 * completes the page's request with answer() or a failure. Rows, presenter and test share one
 * ManualLibrary, which holds the episode states and records requests in the order they are made.
 * Reloads and animations take time on the main queue, so the steps run it before they look at the
 * result.
 */
#include "kit/actions/LibraryOfferActions.h"
#include "kit/base/LocalizedString.h"
#include "kit/models/EpisodeList.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "platform/lists/RefreshControl.h"
#include "quellan/podcast/EpisodeModelView.h"
#include "quellan/podcast/EpisodesTableViewController.h"
#include "quellan/views/TitleHeaderTableView.h"
#include "tests/quellan/podcast/PodcastTest.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"

namespace quellan {
namespace {

using ui::IndexPath;
using Paths = std::vector<IndexPath>;
using Requests = std::vector<std::string>;
using Library = EpisodeListType::Library;

struct EpisodesPageTest : PodcastTest {
    // The page is shown inside an ActionPage, whose runner records the actions that taps perform.
    // There is no page yet: presenter and page stay null until open().
    EpisodesPageTest() {
        root->addChild(stack);
        root->view().addSubview(stack->view());
        window->setRootViewController(root);
    }

    // A second call pushes another page above the first, which stays in the stack, while presenter
    // and page switch to the new one.
    void open(EpisodeListType type = {Library::unplayed}) {
        presenter = make<EpisodesPresenter>(library, type);
        page = make<EpisodesTableViewController>(
            presenter, make<ArtworkLoader>(ClientConfiguration{.store = make<ManualStore>()}));
        stack->push(page, false);
        settle();
    }

    // Returns a section with an episode for each letter. Only those with capital letters are in the library.
    EpisodeList::Section section(std::optional<std::string> title, std::string_view letters) const {
        EpisodeList::Section section{title};
        for (char letter : letters) {
            std::string name(1, letter);
            section.episodes.push_back(libraryEpisode(name, name));
            section.episodes.back()->clickAction = make<Action>();
            section.episodes.back()->clickAction->title = "open " + name;
            EpisodeState inLibrary{EpisodeState::InLibrary{name}}, elsewhere{EpisodeState::NotInLibrary()};
            // The letter serves as uuid, title and key of the state: "ABc" gives two episodes that
            // can be deleted and one that can't. The state stays in the library after the section
            // is gone, so a letter used twice shares it.
            library->episodeStateController()->setState(name, std::isupper(letter) ? inLibrary : elsewhere);
        }
        return section;
    }
    void answer(std::vector<EpisodeList::Section> sections) {
        auto list = make<EpisodeList>();
        list->sections = std::move(sections);
        library->answer(list);
        // Gives the row changes that follow the answer time to finish, so that callers see the
        // final rows.
        ui::MainQueue::runFor(1);
    }

    ui::TableView& table() const { return page->tableView(); }
    Ref<ui::CollectionViewCell> row(int section, int item) const { return table().cellForItem({section, item}); }
    // Joins the titles of the episode rows on screen, with "?" for a row without one. Rows that
    // are scrolled away are missing, and the cast leaves out the "Delete Selected" row.
    std::string titles() const {
        std::string titles;
        for (const auto& cell : table().visibleCells()) {
            if (auto episode = ui::as<EpisodeWithArtworkTableViewCell>(cell))
                titles += episode->embeddedView().titleLabel().text().value_or("?");
        }
        return titles;
    }
    // The finger goes down 100 points right of the row's middle and moves 150 to the left, ending
    // 50 points left of the middle. The wait lets the buttons finish sliding in.
    void swipeOpen(const ui::View& row) {
        ui::Point right = middle(row) + ui::Point{100, 0};
        drag(right, right - ui::Point{150, 0});
        ui::MainQueue::runFor(1);
    }

    const Ref<ManualLibrary> library = flow->library;
    const Ref<ActionPage> root = make<ActionPage>();
    const Ref<ui::NavigationController> stack = make<ui::NavigationController>();
    Ref<EpisodesPresenter> presenter;
    Ref<EpisodesTableViewController> page;
};

TEST_F(EpisodesPageTest, ShowsSectionsWithTheirTitles) {
    open();
    EXPECT_EQ(page->title(), "Unplayed");
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    library->fail();
    settle();
    auto shield = ui::as<ErrorShieldView>(page->overlayView());
    ASSERT_TRUE(shield);
    // The first call returns the handler and the second runs it. The new request is the one that
    // answer() completes below.
    shield->retryHandler()();
    answer({section("Owl Hours", "AB"), section({}, "C")});
    EXPECT_FALSE(page->overlayView());
    EXPECT_EQ(titles(), "ABC");
    auto header = ui::as<TitleHeaderTableView>(table().supplementaryView(ui::sectionHeader, {0, 0}));
    ASSERT_TRUE(header);
    EXPECT_EQ(header->titleTextLabel().text(), "Owl Hours");
    // A section without a title gets no header at all, not an empty one.
    EXPECT_FALSE(table().supplementaryView(ui::sectionHeader, {1, 0}));

    tap(*row(1, 0));
    EXPECT_EQ(root->runner->performed.back()->title, "open C");
    // Outside editing, a tap performs the row's action and leaves no selection behind.
    EXPECT_TRUE(table().indexPathsForSelectedItems().empty());
}

TEST_F(EpisodesPageTest, MessageIsShownWithoutEpisodes) {
    open();
    auto message = label(page->view(), "No Episodes");
    ASSERT_TRUE(message);
    // The label itself doesn't tell, because its container is what gets hidden. The lambda holds
    // message by reference, so after the second open() it looks at the label of the new page.
    auto isShown = [&] { return !message->superview()->isHidden(); };
    EXPECT_FALSE(isShown());  // the episodes are still loading
    answer({section({}, "A")});
    EXPECT_FALSE(isShown());
    // Removing the last episode must bring up the message without another load.
    presenter->deleteItem({0, 0});
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(isShown());

    open({Library::downloaded});
    message = label(page->view(), "No Episodes");
    auto list = make<EpisodeList>();
    list->actions = {make<Action>()};  // an action instead of episodes
    library->answer(list);
    settle();
    EXPECT_TRUE(isShown());
}

TEST_F(EpisodesPageTest, SwipeDeletesAnEpisode) {
    open();
    answer({section({}, "ABc")});
    swipeOpen(*row(0, 2));  // this episode is not in the library
    EXPECT_FALSE(label(table(), "Delete"));
    swipeOpen(*row(0, 0));
    // An open row puts the page into editing but not the presenter, which stands for editing the
    // whole list with its "Delete Selected" row.
    EXPECT_TRUE(page->isEditing());
    EXPECT_FALSE(presenter->isEditing());
    auto button = label(table(), "Delete");
    ASSERT_TRUE(button);
    tap(*button);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(titles(), "Bc");
    EXPECT_EQ(library->asked.back(), "deleteEpisode A");
    EXPECT_FALSE(page->isEditing());
}

TEST_F(EpisodesPageTest, ChangesOfTheLibraryWaitForASwipedRow) {
    open();
    answer({section({}, "AB")});
    // A copy of all requests so far. Comparing whole lists also catches a request that is made
    // twice or under another name.
    auto asked = library->asked;
    swipeOpen(*row(0, 0));
    library->reportChange(LibraryChange::episodes);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(library->asked, asked);
    EXPECT_TRUE(label(table(), "Delete"));
    // The reload that was held back starts as soon as the row closes, so exactly one request is
    // added.
    tap(*row(0, 1));  // closes the swiped row
    asked.push_back("episodes");
    EXPECT_EQ(library->asked, asked);
}

TEST_F(EpisodesPageTest, DoneClosesASwipedRow) {
    open();
    answer({section({}, "AB")});
    swipeOpen(*row(0, 0));
    // The same button has two effects: with a row swiped open it just closes that row, and the
    // next press starts editing the list.
    page->navigationItem().rightItem()->perform();
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(label(table(), "Delete"));
    EXPECT_FALSE(page->isEditing());
    page->navigationItem().rightItem()->perform();
    EXPECT_TRUE(presenter->isEditing());
}

TEST_F(EpisodesPageTest, SelectedEpisodesStaySelectedUntilDeleted) {
    open();
    answer({section({}, "ABCD")});
    page->setEditing(true, true);
    ui::MainQueue::runFor(1);
    // Valid during editing only, when "Delete Selected" is section 0 and the episodes have moved
    // to section 1. Its text follows the tint while there is something to delete.
    auto canDelete = [&] { return label(*row(0, 0), "Delete Selected")->followsTint(); };
    EXPECT_FALSE(canDelete());
    // Taps on A, B, D and B again leave A and D selected, which are rows 0 and 3.
    for (int item : {0, 1, 3, 1}) tap(*row(1, item));  // the second tap deselects row 1
    settle();
    EXPECT_TRUE(canDelete());
    EXPECT_EQ(table().indexPathsForSelectedItems(), (Paths{{1, 0}, {1, 3}}));
    EXPECT_TRUE(root->runner->performed.empty());

    // A new text size changes the height of the rows, and the selection has to survive that.
    ui::ContentSizePreference::shared().setCategory(ui::ContentSizeCategory::extraLarge);
    settle();
    EXPECT_TRUE(row(1, 0)->isSelected());
    EXPECT_EQ(table().indexPathsForSelectedItems(), (Paths{{1, 0}, {1, 3}}));

    // Deletes A and D together. Editing goes on afterwards, now with nothing selected.
    tap(*row(0, 0));
    ui::MainQueue::runFor(1);
    EXPECT_EQ(titles(), "BC");
    EXPECT_FALSE(canDelete());
    page->setEditing(false, true);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(table().numberOfSections(), 1);
}

TEST_F(EpisodesPageTest, RowsDoNotMoveWhenEditingStartsAndEnds) {
    open();
    answer({section("Owl Hours", "ABCDEFGHIJKLM"), section("Paper Comet", "NOPQRSTUVWXYZ")});
    // The offsets cover the top, the middle and the very end of the list, where there is no room
    // left to scroll further.
    for (double offset : {10.0, 50.0, 400.0, table().offsetRange().maxY()}) {
        table().setContentOffset({0, offset});
        ui::MainQueue::runFor(1);
        IndexPath path = table().indexPathsForVisibleItems()[2];
        // Distance of the row from the top of the table as drawn at this moment: a position of 500
        // with the table scrolled to 400 gives 100. The final layout values would hide a jump that
        // an animation makes on its way.
        auto seenAt = [&](const ui::View& row) {  // includes running animations
            return std::get<ui::Point>(row.layer().shown("position")).y -
                   std::get<ui::Rect>(table().layer().shown("bounds")).y;
        };
        double y = seenAt(*row(path.section, path.item));
        for (bool isEditing : {true, false}) {
            page->setEditing(isEditing, true);
            settle();
            // Five looks 0.1 seconds apart, the first one right after settle().
            for (int moment = 0; moment < 5; ++moment) {
                // The bool counts as 0 or 1: row {0, 2} is found at {1, 2} during editing and at
                // {0, 2} again afterwards.
                auto same = row(path.section + isEditing, path.item);  // "Delete Selected" has its own section
                ASSERT_TRUE(same);
                EXPECT_NEAR(seenAt(*same), y, 0.5) << offset << (isEditing ? ", Edit" : ", Done");
                ui::MainQueue::runFor(0.1);
            }
        }
    }
}

TEST_F(EpisodesPageTest, LongPressesAreDisabledDuringEditing) {
    auto withActions = section({}, "AB");
    for (const auto& episode : withActions.episodes) {
        auto actions = make<LibraryEpisodeOfferAction>();
        actions->episodeUuid = episode->episodeUuid;
        episode->contextAction = actions;
    }
    // Returns the recorded calls and empties the record, so each comparison sees just what
    // happened since the previous one.
    auto takeCalls = [&] { return std::exchange(flow->player->calls, {}); };
    open();
    answer({withActions});
    EXPECT_EQ(takeCalls(), (Requests{"register A", "register B"}));
    page->setEditing(true);
    settle();
    EXPECT_EQ(takeCalls(), (Requests{"unregister all"}));
    page->setEditing(false);
    settle();
    EXPECT_EQ(takeCalls().front(), "register A");
}

TEST_F(EpisodesPageTest, RowsGrowForEpisodesPlayedWhileOffScreen) {
    open({EpisodeListType::PodcastEpisodes{"podcast"}});
    answer({section({}, "ABCDEFGHIJKLMNOPQRSTUVWXYZ")});
    double height = row(0, 0)->bounds().height;
    auto play = [&](const std::string& uuid) {
        library->playStateController()->setState(uuid, EpisodePlayState{EpisodePlayState::InProgress{600, 1200}});
        ui::MainQueue::runFor(1);
    };
    play("B");
    EXPECT_GT(row(0, 1)->bounds().height, height);

    // Row 0 has to leave the screen, so that its state changes while it has no visible cell to
    // report a new height.
    table().setContentOffset({0, 2000});
    ui::MainQueue::runFor(1);
    play("A");
    // The top of the list is at a negative offset, as the inset makes room for the bar above it.
    table().setContentOffset({0, -table().effectiveContentInset().top});
    ui::MainQueue::runFor(1);
    EXPECT_GT(row(0, 0)->bounds().height, height);
}

TEST_F(EpisodesPageTest, ButtonsDependOnTheKindOfList) {
    open({EpisodeListType::StationShow{"station", "show", "Owl Hours"}});
    EXPECT_EQ(page->title(), "Owl Hours");
    EXPECT_FALSE(page->navigationItem().rightItem());
    EXPECT_TRUE(table().refreshControl());
    open({Library::downloaded});
    EXPECT_TRUE(page->navigationItem().rightItem());
    EXPECT_FALSE(table().refreshControl());
}

TEST_F(EpisodesPageTest, DeletedListHasNoRetryButton) {
    for (const auto& [type, hasRetry] : {std::pair(EpisodeListType{Library::unplayed}, true),
                                         {EpisodeListType{EpisodeListType::PodcastEpisodes{"A"}}, false}}) {
        open(type);
        // Both lists get the same error, so the kind of list alone decides about the button.
        library->fail(LoadError::Kind::notFound);
        settle();
        EXPECT_EQ(bool(label(*window, localizedString("ERROR_RETRY"))), hasRetry);
    }
}

TEST_F(EpisodesPageTest, PoppedPageIsFreed) {
    open();
    answer({section({}, "AB")});
    // The page is closed with a row still swiped open, so the handlers of that row must not keep
    // it alive either.
    swipeOpen(*row(0, 0));
    Weak<ui::Object> left[] = {page, presenter, table()};
    stack->setViewControllers({});
    // The fixture's own references have to go as well, or the page and presenter would live on.
    // Running the queue then releases what pending blocks hold.
    page = nullptr;
    presenter = nullptr;
    ui::MainQueue::runFor(1);
    for (const auto& object : left) EXPECT_FALSE(object.lock());
}

}  // namespace
}  // namespace quellan
