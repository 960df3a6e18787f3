/*
 * Drives a StationList against a library whose answers the test gives by hand, then compares the
 * titles, the calls that the view received and the requests in library->asked. The fixture loads
 * stations A, B and C, so request 0 is that load and a test's first edit or reload is request 1.
 * An edit changes the titles at once, while its request stays open until the test answers or fails
 * it. Reloads wait while the user edits or an edit is unanswered, and a refused edit leads to a
 * new load.
 */
#include "tests/support/PresenterTest.h"
#include "tests/support/StationList.h"

namespace velmora {
namespace {

class EditingShelfPresenterTest : public PresenterTest {
protected:
    EditingShelfPresenterTest() {
        list->viewDidLoad();
        answer("ABC");
        // Drops the calls of the first load, so that a test sees just what its own steps cause.
        callsAfterTurn();
    }

    // Resolves the newest request with stations that have these titles.
    void answer(std::string_view titles) {
        std::vector<Ref<StationDetail>> stations;
        for (char title : titles) {
            auto station = make<StationDetail>();
            station->title = title;
            stations.push_back(station);
        }
        library->answer(std::move(stations));
    }

    const Ref<StationList> list = present<StationList>(library);
};

TEST_F(EditingShelfPresenterTest, EditsChangeTheListAtOnceAndThenTheLibrary) {
    // With A taken out of ABC, the last place is row 2. The target 3 is limited to it, and both
    // the view and the library are told 2.
    list->moveItem({0, 0}, {0, 3});  // dropped past the end of the list
    EXPECT_EQ(list->titles(), "BCA");
    list->deleteItem({0, 1});
    EXPECT_EQ(list->titles(), "BA");
    // BA has no row 2 and the list has no section 1, so these two edits must cause neither a view
    // call nor a request.
    list->deleteItem({0, 2});
    list->moveItem({1, 0}, {0, 0});
    EXPECT_EQ(callsAfterTurn(), (Calls{"performUpdates move 0.0 0.2", "performUpdates remove 0.1"}));
    EXPECT_EQ(library->asked, (Calls{"stations", "moveStation A to 2", "deleteStation C"}));
}

TEST_F(EditingShelfPresenterTest, ThePageIsNotNotifiedOfItsOwnChanges) {
    list->performUIDrivenChanges([&] {
        // The inner block ends before the deletion, which must still count as a change made by the
        // page: the silence lasts until the outer block ends. C moves to the front, giving CAB, so
        // row 1 is then A.
        list->performUIDrivenChanges([&] { list->moveItem({0, 2}, {0, 0}); });
        list->deleteItem({0, 1});
    });
    EXPECT_EQ(list->titles(), "CB");
    library->reportChange(LibraryChange::stations);
    // The index picks the request: 1 is the move, 2 the deletion. Both change reports come while
    // an edit is open, so they start no reload and the count stays at 3.
    library->answer(Done(), 1);
    library->reportChange(LibraryChange::stations);
    library->answer(Done(), 2);
    EXPECT_EQ(callsAfterTurn(), Calls{});
    EXPECT_EQ(library->asked.size(), 3u);
}

TEST_F(EditingShelfPresenterTest, AnEditThatTheLibraryRefusesIsUndone) {
    ui::OutputCapture output;
    list->setEditing(true);
    list->performUIDrivenChanges([&] { list->deleteItem({0, 0}); });
    library->fail();
    // The refusal takes a turn of the main queue to reach the list, which then asks for the
    // stations again. Without this turn, answer() would have no new load to resolve.
    ui::MainQueue::runFor(0);
    answer("ABC");
    EXPECT_EQ(callsAfterTurn(),
              (Calls{"setListEditing", "hideRefreshingIndicator", "prepareToDisplay editableAction", "reloadData"}));
    EXPECT_EQ(list->titles(), "ABC");
}

// Without the error, the page would keep hiding an item that the library has not deleted.
TEST_F(EditingShelfPresenterTest, AFailedReloadAfterARefusedEditIsShown) {
    ui::OutputCapture output;
    list->performUIDrivenChanges([&] { list->deleteItem({0, 0}); });
    library->fail();
    ui::MainQueue::runFor(0);
    for (int i = 0; i < 2; ++i) {
        library->fail(LoadError::Kind::offline);
        EXPECT_EQ(callsAfterTurn().back(), "showUpdateError Load error: offline");
        list->reload(true);
    }
    answer("ABC");
    callsAfterTurn();
    EXPECT_EQ(list->titles(), "ABC");
    list->refresh();
    library->fail();
    EXPECT_EQ(callsAfterTurn(), Calls{"hideRefreshingIndicator"});  // the list is correct again
}

TEST_F(EditingShelfPresenterTest, LibraryChangesReloadTheListAfterEditing) {
    library->reportChange(LibraryChange::shows);
    EXPECT_EQ(library->asked.size(), 1u);
    library->reportChange(LibraryChange::stations);
    answer("AB");
    callsAfterTurn();
    EXPECT_EQ(list->titles(), "AB");

    list->setEditing(true);
    list->setEditing(true);
    library->reportChange(LibraryChange::stations);
    // Two things now hold the reload back. Ending the edit mode removes one of them, and the
    // request goes out when openRow is released too.
    auto openRow = list->holdReloads();
    list->setEditing(false);
    EXPECT_EQ(library->asked.size(), 2u);
    openRow.reset();
    EXPECT_EQ(library->asked.size(), 3u);
    EXPECT_EQ(callsAfterTurn(), (Calls{"setListEditing", "setListEditing off"}));
}

TEST_F(EditingShelfPresenterTest, AnOlderLoadDoesNotChangeTheListWhileTheUserEdits) {
    list->refresh();
    list->setEditing(true);
    EXPECT_EQ(view->takeCalls(), (Calls{"setListEditing", "hideRefreshingIndicator"}));
    answer("X");
    EXPECT_EQ(callsAfterTurn(), Calls{});
    EXPECT_EQ(list->titles(), "ABC");
    list->setEditing(false);
    answer("AB");
    callsAfterTurn();
    EXPECT_EQ(list->titles(), "AB");
}

TEST_F(EditingShelfPresenterTest, ALoadFromBeforeADeletionDoesNotRestoreTheRow) {
    list->refresh();
    list->deleteItem({0, 0});
    // Resolves the load that began before the deletion. Its single station has no title, so
    // titles() would no longer be BC if the list used it.
    library->answer(std::vector<Ref<StationDetail>>{make<StationDetail>()}, 1);
    list->refresh();  // postponed until the library has deleted the station
    view->takeCalls();
    EXPECT_EQ(callsAfterTurn(), Calls{});
    EXPECT_EQ(list->titles(), "BC");

    library->answer(Done(), 2);
    ui::MainQueue::runFor(0);
    EXPECT_EQ(library->asked, (Calls{"stations", "stations", "deleteStation A", "stations"}));
    answer("BC");
    EXPECT_EQ(callsAfterTurn(), (Calls{"hideRefreshingIndicator", "prepareToDisplay editableAction", "reloadData"}));
}

}  // namespace
}  // namespace velmora
