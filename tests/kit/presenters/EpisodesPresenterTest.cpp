/*
 * Tests the list of episodes for its various list types: what it can do before loading, how it
 * shows a loaded EpisodeList, and how it deletes one episode or a selection. The tests write the
 * list as text through episodes(), for example "AB|C|*|" for two sections of episodes and a row
 * that is no episode. Edit mode inserts a section at index 0, which moves the others down by one,
 * so paths used before and after setEditing() differ. Deletions show at once and are sent to the
 * library as one request for each episode.
 */
#include "kit/presenters/EpisodesPresenter.h"

#include "kit/actions/FlowAction.h"
#include "kit/models/EpisodeList.h"
#include "tests/support/PresenterTest.h"

namespace velmora {
namespace {

class EpisodesPresenterTest : public PresenterTest {
protected:
    // Loads a section for each text, with an episode for each letter, and an action below.
    void load(const std::vector<std::string>& sections) {
        presenter->viewDidLoad();
        answer(sections);
        callsAfterTurn();
    }
    // Resolves the newest request. A text such as "AB" becomes a section with the episodes A and
    // B; an empty text becomes a section without episodes.
    void answer(const std::vector<std::string>& sections) {
        auto list = make<EpisodeList>();
        list->actions = {make<FlowAction>(FlowPage::search)};
        for (const std::string& names : sections) {
            auto& section = list->sections.emplace_back();
            section.title = names;
            for (char name : names) {
                section.episodes.push_back(make<LibraryEpisodeLockup>());
                section.episodes.back()->episodeUuid = name;
                section.episodes.back()->clickAction = make<FlowAction>(FlowPage::episodeDetails);
            }
        }
        library->answer(list);
    }

    // Writes the rows as the presenter reports them, with "|" after each section. A section that
    // has lost its rows but still exists therefore shows as a lone "|".
    std::string episodes() const {
        std::string episodes;
        for (int section = 0; section < presenter->sectionCount(); ++section) {
            for (int row = 0; row < presenter->numberOfRows(section); ++row) {
                auto episode = ui::as<LibraryEpisodeLockup>(presenter->model({section, row}));
                episodes += episode ? episode->episodeUuid : "*";
            }
            episodes += "|";
        }
        return episodes;
    }

    const Ref<EpisodesPresenter> presenter =
        present<EpisodesPresenter>(library, EpisodeListType{EpisodeListType::Library::unplayed});
};

TEST_F(EpisodesPresenterTest, TitleAndCapabilitiesAreKnownBeforeLoading) {
    using List = EpisodeListType;
    struct Case {
        List type;
        std::string title;
        bool hasArtwork, canEdit, canRefresh;
    };
    for (const auto& [type, title, hasArtwork, canEdit, canRefresh] :
         {Case{{List::Library::inProgress}, "In Progress", true, true, true},
          {{List::Library::downloaded}, "Downloaded", true, true, false},
          {{List::PodcastSaved{"show"}}, "Saved", false, true, true},
          {{List::StationShow{"station", "show", "Owl Hours"}}, "Owl Hours", false, false, true}}) {
        // The list is made without a view and is never loaded, so these answers must come from the
        // type alone. A station's show takes its title from the type, here "Owl Hours".
        auto list = make<EpisodesPresenter>(library, type);
        EXPECT_EQ(list->pageTitle(), title);
        EXPECT_EQ(list->episodeContentType(),
                  hasArtwork ? ShelfContentType::swipeableEpisodeWithArtwork : ShelfContentType::swipeableEpisode);
        EXPECT_EQ(list->supportsEditing(), canEdit);
        EXPECT_EQ(list->supportsRefresh(), canRefresh);
    }
}

TEST_F(EpisodesPresenterTest, NullItemsAreRemovedAndLogged) {
    auto list = make<EpisodeList>();
    list->sections = {{"Some", {nullptr, make<LibraryEpisodeLockup>()}}};
    list->actions = {nullptr};
    presenter->viewDidLoad();
    ui::OutputCapture output;
    library->answer(list);
    callsAfterTurn();
    // The episode that is left has no episodeUuid, so its row adds no text and only the "|" of its
    // section remains. The section for actions is gone, since its one entry was null.
    EXPECT_EQ(episodes(), "|");
    EXPECT_EQ(output.logged(), (Calls{"Info: A response contains null in a list of LibraryEpisodeLockup",
                                      "Info: A response contains null in a list of Action"}));
}

TEST_F(EpisodesPresenterTest, DeletingTheLastRowAlsoDeletesItsSection) {
    load({"AB", "", "C"});
    // The empty text in the middle leaves no section behind, so C is in section 1.
    EXPECT_EQ(episodes(), "AB|C|*|");
    presenter->deleteItem({0, 0});
    presenter->deleteItem({1, 0});
    // C was the only row of section 1, so its whole section went and the action moved up from
    // section 2. The same path now means another kind of row, and the call must neither change the
    // list nor send a request.
    presenter->deleteItem({1, 0});  // section 1 now contains the action, which cannot be deleted
    EXPECT_EQ(callsAfterTurn(), (Calls{"deleteItem 0.0", "deleteSections 1"}));
    EXPECT_EQ(episodes(), "B|*|");
    EXPECT_EQ(library->asked, (Calls{"episodes", "deleteEpisode A", "deleteEpisode C"}));

    ui::OutputCapture output;
    library->answer(Done(), 1);
    // Request 1 deleted A and succeeds; request 2 deleted C and fails. The failure makes the list
    // load again, and the answer below brings C back.
    library->fail(LoadError::Kind::failed, 2);
    callsAfterTurn();
    answer({"BC"});
    callsAfterTurn();
    EXPECT_EQ(episodes(), "BC|*|");
}

TEST_F(EpisodesPresenterTest, SelectedEpisodesAreDeletedTogether) {
    load({"ABC", "DE"});
    presenter->setEditing(true, true);
    // The new row in section 0 deletes the selected episodes. Nothing is selected yet, so it
    // cannot be highlighted and the tap on it has no effect.
    EXPECT_EQ(view->takeCalls(), Calls{"insertSections 0"});
    EXPECT_EQ(episodes(), "*|ABC|DE|*|");
    EXPECT_FALSE(presenter->shouldHighlightItem({0, 0}));
    presenter->didSelectItem({0, 0});
    for (ui::IndexPath path : {ui::IndexPath{1, 0}, {1, 1}, {1, 2}, {2, 0}, {2, 1}}) presenter->didSelectItem(path);
    presenter->didDeselectItem({1, 1});
    EXPECT_TRUE(presenter->isSelected({1, 0}));
    EXPECT_FALSE(presenter->isSelected({1, 1}));
    // Five selections and one deselection reload this row once, when the first episode is
    // selected. Later changes leave it enabled, so they need no reload.
    EXPECT_EQ(view->takeCalls(), Calls{"reloadItem 0.0"});

    presenter->didSelectItem({0, 0});
    // The paths are those from before the update, so C is 1.2 although A is removed from the same
    // section. Section 2 stays without rows, which gives the "||" below.
    EXPECT_EQ(view->takeCalls(),
              (Calls{"performUpdates remove 1.0 remove 1.2 remove 2.0 remove 2.1", "reloadItem 0.0"}));
    EXPECT_EQ(episodes(), "*|B||*|");
    // One load and four deletions: A, C, D and E.
    EXPECT_EQ(library->asked.size(), 5u);

    presenter->didSelectItem({1, 0});
    presenter->setEditing(false, true);
    // Selecting B enables the delete row again. Leaving edit mode must clear that selection,
    // because B returns to {0, 0}, where a tap then performs its action instead of deleting.
    EXPECT_EQ(view->takeCalls(), (Calls{"reloadItem 0.0", "deselectItems 1.0", "deleteSections 0"}));
    EXPECT_FALSE(presenter->isSelected({0, 0}));
    presenter->didSelectItem({0, 0});
    EXPECT_EQ(view->takeCalls(), Calls{"perform FlowAction"});
}

// The user only wants to free space on the device, or to shorten the list of saved episodes.
TEST_F(EpisodesPresenterTest, DownloadsAndSavedEpisodesStayInTheLibrary) {
    using List = EpisodeListType;
    for (const auto& [type, request] : {std::pair(List{List::Library::downloaded}, "removeDownload "),
                                        {List{List::Library::saved}, "removeFromSaved "},
                                        {List{List::PodcastSaved{"show"}}, "removeFromSaved "}}) {
        auto list = present<EpisodesPresenter>(library, type);
        list->viewDidLoad();
        answer({"ABC"});
        callsAfterTurn();
        list->deleteItem({0, 0});
        list->setEditing(true, false);
        // A is already gone and the delete row is section 0, so {1, 1} is C. The tap on {0, 0}
        // then deletes the selection.
        list->didSelectItem({1, 1});
        list->didSelectItem({0, 0});
        // The loop uses one library for its three lists and the requests add up, so just the last
        // two belong to this list.
        EXPECT_EQ(Calls(library->asked.end() - 2, library->asked.end()),
                  (Calls{request + std::string("A"), request + std::string("C")}));
    }
}

TEST_F(EpisodesPresenterTest, OnlyEpisodesInTheLibraryCanBeDeleted) {
    load({"AB"});
    // A is now shown without being in the library. In this list it can be neither deleted nor, in
    // edit mode, selected for deletion, whereas a list of saved episodes can still drop it.
    library->episodeStateController()->setState("A", {EpisodeState::NotInLibrary()});
    EXPECT_FALSE(presenter->canDeleteItem({0, 0}));
    EXPECT_TRUE(presenter->canDeleteItem({0, 1}));
    EXPECT_FALSE(presenter->canDeleteItem({1, 0}));
    presenter->setEditing(true, false);
    EXPECT_FALSE(presenter->shouldHighlightItem({1, 0}));
    EXPECT_TRUE(presenter->shouldHighlightItem({1, 1}));

    auto saved = present<EpisodesPresenter>(library, EpisodeListType{EpisodeListType::Library::saved});
    saved->viewDidLoad();
    answer({"A"});
    callsAfterTurn();
    EXPECT_TRUE(saved->canDeleteItem({0, 0})) << "this only removes it from the list";
}

}  // namespace
}  // namespace velmora
