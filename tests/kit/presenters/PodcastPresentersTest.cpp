/*
 * Checks the podcast detail, station, footer and podcast product presenters against a view that
 * records its calls, and a library and store whose requests wait until the test answers them. A
 * test presents a presenter, calls viewDidLoad, answers the request and lets the main queue turn
 * before it compares row counts, recorded calls and the last action. Taking the recorded calls
 * also empties the record, so a later comparison covers only what happened since. The models
 * contain gaps, such as a null episode, to pin down how sections and rows are counted.
 */
#include "kit/actions/PlayActions.h"
#include "kit/models/LibraryPodcast.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/models/Paragraph.h"
#include "kit/models/Podcast.h"
#include "kit/models/PodcastDetail.h"
#include "kit/models/Station.h"
#include "kit/presenters/PodcastDetailFooterPresenter.h"
#include "tests/support/PresenterTest.h"

namespace velmora {
namespace {

// The uuid tells episodes apart in the expectations, and the click action gives an episode row
// something to perform when it is tapped.
Ref<LibraryEpisodeLockup> episode(std::string uuid) {
    auto episode = make<LibraryEpisodeLockup>();
    episode->episodeUuid = std::move(uuid);
    episode->clickAction = make<FlowAction>(FlowPage::episodeDetails);
    return episode;
}

class PodcastDetailPresenterTest : public PresenterTest {
protected:
    // Brings a presenter to its loaded state. viewDidLoad must come first because it sends the
    // request that the answer completes. The final turn applies the answer and drops the calls
    // recorded so far, so a test starts with an empty record.
    Ref<PodcastDetailPresenter> load(const Ref<LibraryPodcast>& podcast) {
        auto presenter = present<PodcastDetailPresenter>(library, detail);
        presenter->viewDidLoad();
        library->answer(podcast);
        callsAfterTurn();
        return presenter;
    }

    // The quick play episode is a separate lockup for A, whatever the list holds, so its row stays
    // when the listed episodes are deleted.
    static Ref<LibraryPodcast> podcast(const std::vector<std::string>& episodes) {
        auto podcast = make<LibraryPodcast>();
        podcast->header = make<LibraryShowLockup>();
        podcast->quickPlay = episode("A");
        for (const auto& uuid : episodes) {
            podcast->episodes.push_back(make<Episode>());
            podcast->episodes.back()->lockup = episode(uuid);
        }
        podcast->actions = {make<FlowAction>(FlowPage::podcastSavedEpisodes)};
        return podcast;
    }
    // Gives one entry per section, so a section that is empty but still present appears as 0
    // instead of vanishing.
    static std::vector<int> rows(const PodcastDetailPresenter& presenter) {
        std::vector<int> rows;
        for (int section = 0; section < presenter.sectionCount(); ++section)
            rows.push_back(presenter.numberOfRows(section));
        return rows;
    }

    // Has no uuid unless a test sets one; requests made for it are then recorded with nothing
    // after the space.
    const Ref<PodcastDetail> detail = make<PodcastDetail>();
};

TEST_F(PodcastDetailPresenterTest, TheHeaderIsShownBeforeTheEpisodes) {
    detail->podcastUuid = "show";
    detail->lockup = make<LibraryShowLockup>();
    auto presenter = present<PodcastDetailPresenter>(library, detail);
    EXPECT_EQ(rows(*presenter), std::vector{1});
    presenter->viewDidLoad();
    EXPECT_EQ(library->asked, Calls{"podcast show"});
    EXPECT_EQ(callsAfterTurn(), Calls{"reloadData"});
    library->answer(podcast({"A", "B"}));
    EXPECT_EQ(callsAfterTurn(), (Calls{"hideRefreshingIndicator", "reloadData"}));
    // The sections are header, quick play, episodes title, episodes and actions. Section 3 grows
    // with the list, here to 2 for A and B.
    EXPECT_EQ(rows(*presenter), (std::vector{1, 1, 1, 2, 1}));
    EXPECT_EQ(presenter->title(2), "Episodes");
}

TEST_F(PodcastDetailPresenterTest, EachKindOfRowPerformsItsAction) {
    auto answer = podcast({"A", "B"});
    auto allEpisodes = make<FlowAction>(FlowPage::podcastEpisodes);
    answer->actions.push_back(allEpisodes);
    view->cell = make<ui::Object>();
    auto presenter = load(answer);
    // The header has nothing to perform, and row 2 is past the end of a list of two episodes.
    presenter->didSelectItem({0, 0});
    presenter->didSelectItem({3, 2});
    EXPECT_EQ(view->takeCalls(), Calls{});
    presenter->didSelectItem({1, 0});
    EXPECT_EQ(ui::as<LibraryPlayAction>(view->lastAction)->episodeUuid, "A");
    // The title row performs the podcastEpisodes action, found among the answer's actions even
    // though it comes second there.
    presenter->didSelectItem({2, 0});
    EXPECT_EQ(view->lastAction, allEpisodes);
    // An episode row passes its own lockup as the sender, while the action row below passes the
    // cell that the view supplies.
    presenter->didSelectItem({3, 1});
    EXPECT_EQ(view->lastSender, answer->episodes[1]->lockup);
    presenter->didSelectItem({4, 0});
    EXPECT_EQ(view->lastAction, answer->actions[0]);
    EXPECT_EQ(view->lastSender, view->cell);
}

TEST_F(PodcastDetailPresenterTest, DeletingTheLastEpisodeHidesTheTitle) {
    auto presenter = load(podcast({"A", "B"}));
    library->episodeStateController()->setState("B", {EpisodeState::NotInLibrary()});
    EXPECT_TRUE(presenter->canDeleteItem({3, 0}));
    EXPECT_FALSE(presenter->canDeleteItem({3, 1}));
    EXPECT_FALSE(presenter->canDeleteItem({1, 0}));
    // The higher row goes first: removing A first would move B to row 0, and {3, 1} would no
    // longer name a row.
    presenter->deleteItem({3, 1});
    presenter->deleteItem({3, 0});
    // The first deletion removes a single row. The second empties the list, so the title in
    // section 2 is reloaded along with section 3. Both then have 0 rows but keep their indices,
    // which leaves the actions at section 4.
    EXPECT_EQ(callsAfterTurn(), (Calls{"deleteItem 3.1", "reloadSections 2 3"}));
    EXPECT_EQ(rows(*presenter), (std::vector{1, 1, 0, 0, 1}));
    // The second argument selects a request by position: 0 was the podcast itself, 1 and 2 are the
    // two deletions.
    library->answer(Done(), 1);
    library->answer(Done(), 2);
    callsAfterTurn();
    EXPECT_EQ(library->asked.back(), "podcast ");  // loads another episode to continue with
}

using PodcastPresentersTest = PresenterTest;

TEST_F(PodcastPresentersTest, AStationsActionsAreHiddenWhileEditing) {
    auto station = make<Station>();
    station->episodes = {episode("A"), episode("B")};
    station->actions = {make<Action>()};
    station->settingsAction = make<Action>();
    auto detail = make<StationDetail>();
    detail->title = "On the Way";
    auto presenter = present<StationDetailPresenter>(library, url("app:/station"), detail);
    EXPECT_EQ(presenter->pageTitle(), "On the Way");
    presenter->viewDidLoad();
    library->answer(station);
    callsAfterTurn();
    EXPECT_TRUE(presenter->isShelfHidden(1));
    EXPECT_EQ(presenter->numberOfRows(2), 1);
    EXPECT_TRUE(presenter->showsSettingsButton());

    view->isEditing = true;
    presenter->setEditing(true, true);
    // Repeating the call must not remove anything more: section 2 with the action is gone, and two
    // sections remain.
    presenter->setEditing(true, true);
    EXPECT_FALSE(presenter->showsSettingsButton());
    EXPECT_EQ(presenter->sectionCount(), 2);
    // The new answer contains the action again, but it must not bring section 2 back during
    // editing. The turn after it also empties the record, so the last check sees the insertion
    // alone.
    presenter->refresh();
    library->answer(station);
    callsAfterTurn();
    EXPECT_EQ(presenter->sectionCount(), 2);
    view->isEditing = false;
    presenter->setEditing(false, true);
    EXPECT_EQ(view->takeCalls(), Calls{"insertSections 2"});
}

TEST_F(PodcastPresentersTest, TheFooterShowsTheStoresRelatedPage) {
    present<PodcastDetailFooterPresenter>(TolmId(7), store)->viewDidLoad();
    EXPECT_EQ(store->asked, Calls{"relatedPage 7"});
}

class PodcastProductPresenterTest : public PresenterTest {
protected:
    // The null between the two offers must not become a tile, so three entries give two tiles.
    PodcastProductPresenterTest() {
        podcast->tolmId = TolmId(7);
        podcast->title = "Owl Hours";
        podcast->providerAction = make<Action>();
        podcast->episodes = {make<EpisodeOffer>(), nullptr, make<EpisodeOffer>()};
        podcast->shelves = {shelf(ShelfContentType::paragraph, {make<Paragraph>()}),
                            shelf(ShelfContentType::action, {make<FlowAction>(FlowPage::page)})};
    }

    const Ref<PodcastProductPage> podcast = make<PodcastProductPage>();
};

TEST_F(PodcastProductPresenterTest, AnIncompletePodcastIsShownWhileItsPageLoads) {
    // The known page is empty, so its lockup is processed with an empty id, yet the header already
    // counts as one item.
    auto known = make<PodcastProductPage>();
    auto presenter = present<PodcastProductPresenter>(store, library, url("app:/podcast"), known);
    presenter->viewDidLoad();
    EXPECT_EQ(callsAfterTurn(), (Calls{"prepareToDisplay", "prepareToDisplay", "processLockup ", "reloadData"}));
    EXPECT_EQ(presenter->numberOfItems(0), 1);
    store->answer(podcast);
    // The types are recorded as action before paragraph although the page has the paragraph shelf
    // first, so this text does not reflect the order of the shelves.
    EXPECT_EQ(callsAfterTurn(),
              (Calls{"hideRefreshingIndicator", "prepareToDisplay action paragraph", "processLockup 7", "reloadData"}));
    EXPECT_EQ(presenter->navigationTitle(), "Owl Hours");
}

TEST_F(PodcastProductPresenterTest, HeaderAndTilesAreAboveTheShelves) {
    auto presenter = present<PodcastProductPresenter>(store, library, url("app:/podcast"), nullptr);
    EXPECT_EQ(presenter->sectionCount(), 0);
    EXPECT_FALSE(presenter->item({0, 0}));
    presenter->viewDidLoad();
    store->answer(podcast);
    callsAfterTurn();
    std::vector<int> items;
    for (int section = 0; section < presenter->sectionCount(); ++section)
        items.push_back(presenter->numberOfItems(section));
    // One header, two tiles without the null, then one item in each of the two shelves.
    EXPECT_EQ(items, (std::vector{1, 2, 1, 1}));
    EXPECT_FALSE(presenter->item({1, 2}));
    EXPECT_FALSE(presenter->shouldSelectItem({0, 0}));

    presenter->didTapProvider();
    EXPECT_EQ(view->lastAction, podcast->providerAction);
    // Tile 1 is episodes[2], because the null at index 1 takes up no tile.
    presenter->didSelectItem({1, 1});
    EXPECT_EQ(ui::as<PlayAction>(view->lastAction)->episodeOffer, podcast->episodes[2]);
    view->takeCalls();
    // A tap on the paragraph reloads its item, while a tap in the action shelf performs the
    // action.
    presenter->didSelectItem({2, 0});
    presenter->didSelectItem({3, 0});
    EXPECT_EQ(view->takeCalls(), (Calls{"reloadItem 2.0", "perform FlowAction"}));
}

TEST_F(PodcastProductPresenterTest, AShelfWithOnlyAUrlIsLoadedAfterThePage) {
    auto late = make<Shelf>(ShelfContentType::smallLockup);
    late->url = url("app:/related");
    // As the third shelf it lands in section 4, after the header, the tiles and the shelves in
    // sections 2 and 3.
    podcast->shelves.push_back(late);
    auto presenter = present<PodcastProductPresenter>(store, library, url("app:/podcast"), nullptr);
    presenter->viewDidLoad();
    store->answer(podcast);
    callsAfterTurn();
    EXPECT_EQ(store->asked.back(), "shelf app:/related");
    // The loaded shelf has a different type from the one it replaces, so the view must prepare for
    // paragraphs before section 4 is reloaded.
    store->answer(shelf(ShelfContentType::paragraph, {make<Paragraph>()}));
    EXPECT_EQ(callsAfterTurn(), (Calls{"prepareToDisplay paragraph", "reloadShelves 4"}));
    EXPECT_EQ(presenter->numberOfItems(4), 1);
}

TEST_F(PodcastProductPresenterTest, TheContextActionIsShownForPodcastsInTheLibrary) {
    auto presenter = present<PodcastProductPresenter>(store, library, url("app:/podcast"), podcast);
    presenter->viewDidLoad();
    store->answer(podcast);
    callsAfterTurn();
    EXPECT_FALSE(presenter->canShowContextAction());
    auto states = library->podcastStateController();
    // Three state changes cause just one reload of the header. The action stays available when the
    // flag in InLibrary turns false.
    states->setState(TolmId(7), {PodcastState::Waiting()});
    states->setState(TolmId(7), {PodcastState::InLibrary{"show", true}});
    states->setState(TolmId(7), {PodcastState::InLibrary{"show", false}});
    EXPECT_EQ(view->takeCalls(), Calls{"reloadSection 0"});
    EXPECT_TRUE(presenter->canShowContextAction());

    // Without an id, the state is looked up by the offer's itemId. The state stored for id 7 does
    // not count for it, so the action appears only once "show" has its own state.
    podcast->tolmId = {};
    podcast->offerDisplayProperties = make<OfferDisplayProperties>();
    podcast->offerDisplayProperties->itemId = "show";
    presenter = present<PodcastProductPresenter>(store, library, url("app:/podcast"), podcast);
    EXPECT_FALSE(presenter->canShowContextAction());
    states->setState("show", {PodcastState::InLibrary{"show", true}});
    EXPECT_TRUE(presenter->canShowContextAction());
}

}  // namespace
}  // namespace velmora
