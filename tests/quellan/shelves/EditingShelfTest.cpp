/*
 * Checks a list whose rows can be moved, removed, added and selected. A library answers with
 * stations, the presenter holds them and decides what each row allows, the data source turns these
 * answers into editing styles, moves and deletions, and the page displays the result. The
 * presenter is the authority on order and selection, so the tests compare its titles with what the
 * list does. Edits that start in the list must not be sent back to it as updates.
 */
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/CollectionViewController.h"
#include "quellan/shelves/EditingShelfDataSource.h"
#include "quellan/shelves/RemovableCell.h"
#include "quellan/shelves/ShelfListDelegate.h"
#include "tests/support/ManualLibrary.h"
#include "tests/support/ManualStore.h"
#include "tests/support/RecordingPresenterView.h"
#include "tests/support/StationList.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::IndexPath;

// The first station cannot be moved or deleted, the last row adds a station, and one row is always selected.
struct Stations : StationList {
    using StationList::StationList;

    bool canMoveItem(IndexPath path) const override { return StationList::canMoveItem(path) && path.item > 0; }
    bool canDeleteItem(IndexPath path) const override { return canMoveItem(path); }
    // Worked out from the current number of rows, so it moves up when a row is removed. With four
    // stations it is item 3, which makes station D the adding row.
    std::optional<IndexPath> indexPathForInsertCell() const override { return IndexPath{0, numberOfRows(0) - 1}; }
    bool isSelected(IndexPath path) const override { return path == selected; }
    bool shouldDeselectItem(IndexPath path) const override { return path != selected; }
    void didSelectItem(IndexPath path) override {
        // Stored before the callback runs, so the callback may replace it with another path.
        selected = path;
        if (whenSelected) whenSelected();
    }

    IndexPath selected{0, 1};
    std::function<void()> whenSelected;
};

struct StationsPage : MeasuredPage<ui::CollectionViewController>, ShelfListDelegate {
    // The page part is constructed first, so it already exists when the delegate part receives a
    // reference to it.
    StationsPage(const Ref<EditingShelfDataSource>& shelves, const Ref<ArtworkLoader>& loader)
        : MeasuredPage(make<CollectionViewTableFlowLayout>()), ShelfListDelegate(shelves, loader, *this) {}
};

struct EditingShelfTest : ui::WindowTest {
    EditingShelfTest() {
        presenter->setView(presenterView);
        presenterView->presenter = presenter;
        // The stations are loaded before the page is put on screen, so the list finds four rows at
        // its first layout.
        presenter->viewDidLoad();
        std::vector<Ref<StationDetail>> stations;
        for (char title : std::string("ABCD")) {
            stations.push_back(make<StationDetail>());
            stations.back()->title = title;
        }
        library->answer(stations);
        settle();
        // The cell type has to be registered before the window shows the page and the list asks
        // for cells.
        ShelfDataSource::registerCells({ShelfContentType::editableAction}, &list);
        window->setRootViewController(page);
        settle();
    }

    // The order of these members matters, since each initializer uses members declared above it:
    // the presenter needs the library, the data source the presenter, the page the data source,
    // and the list refers into the page.
    const Ref<ManualLibrary> library = make<ManualLibrary>();
    const Ref<RecordingPresenterView> presenterView = make<RecordingPresenterView>();
    const Ref<Stations> presenter = make<Stations>(library);
    const Ref<EditingShelfDataSource> shelves = make<EditingShelfDataSource>(presenter);
    const Ref<StationsPage> page =
        make<StationsPage>(shelves, make<ArtworkLoader>(ClientConfiguration{.store = make<ManualStore>()}));
    ui::CollectionView& list = page->collectionView();
};

TEST_F(EditingShelfTest, RowsAreEditedAsThePresenterAllows) {
    using enum ui::CellEditingStyle;
    ui::CellEditingStyle styles[] = {none, remove, remove, insert};
    for (int row = 0; row < 4; ++row) {
        EXPECT_EQ(shelves->editingStyle({0, row}), styles[row]) << row;
        EXPECT_EQ(shelves->shouldIndentWhileEditing({0, row}, list), row > 0) << row;
    }
    // With multiple selection even the first row is indented, although it has no editing style.
    list.setAllowsMultipleSelectionWhileEditing(true);
    EXPECT_TRUE(shelves->shouldIndentWhileEditing({0, 0}, list));

    // A proposed target is kept if the row may go there. Otherwise the row stays where it was:
    // nothing may take the place of item 0, and item 0 itself may not leave it.
    EXPECT_EQ(shelves->targetIndexPath({0, 1}, {0, 2}), (IndexPath{0, 2}));
    EXPECT_EQ(shelves->targetIndexPath({0, 1}, {0, 0}), (IndexPath{0, 1}));
    EXPECT_EQ(shelves->targetIndexPath({0, 0}, {0, 1}), (IndexPath{0, 0}));

    // The presenter must not update the list, which has moved and removed the rows itself.
    presenterView->takeCalls();
    // ABCD becomes ACBD by the move, and deleting item 1, now C, leaves ABD.
    shelves->moveItem({0, 1}, {0, 2});
    shelves->deleteItem({0, 1});
    EXPECT_EQ(presenter->titles(), "ABD");
    EXPECT_TRUE(presenterView->takeCalls().empty());
}

// Stores what the data source hands to a removable cell, so the test can read the permission and
// press the button itself.
struct RemovableRow : ui::CollectionViewCell, RemovableCell {
    void setCanDelete(bool isAllowed) override { canDelete = isAllowed; }
    void setDeleteAction(std::function<void()> action) override { remove = std::move(action); }

    bool canDelete = false;
    std::function<void()> remove;
};

struct RemovableStations : EditingShelfDataSource {
    using EditingShelfDataSource::EditingShelfDataSource;
    Ref<ui::CollectionViewCell> cellForItem(IndexPath, ui::CollectionView&) override { return make<RemovableRow>(); }
};

TEST_F(EditingShelfTest, RemoveButtonRemovesTheRow) {
    auto other = make<StationsPage>(make<RemovableStations>(presenter),
                                    make<ArtworkLoader>(ClientConfiguration{.store = make<ManualStore>()}));
    // Editing begins before the page is displayed, so new cells have to take the state from the
    // presenter.
    presenter->setEditing(true);
    window->setRootViewController(other);
    settle();
    ui::CollectionView& rows = other->collectionView();
    auto row = [&](int item) { return ui::as<RemovableRow>(rows.cellForItem({0, item})); };
    EXPECT_FALSE(row(0)->canDelete);
    ASSERT_TRUE(row(1)->canDelete && row(1)->isEditing());

    // Both cells are taken before anything is removed. Removing B moves C from item 2 to item 1,
    // so the action of the third cell must find its current position and not use the one it was
    // made with.
    auto second = row(1), third = row(2);
    for (const auto& each : {second, third}) {
        each->remove();
        ui::MainQueue::runFor(1);
    }
    EXPECT_EQ(presenter->titles(), "AD");
    EXPECT_EQ(rows.numberOfItems(0), 2);
    second->remove();  // its item is already removed
    EXPECT_EQ(presenter->titles(), "AD");
}

TEST_F(EditingShelfTest, SelectedRowStaysSelected) {
    EXPECT_EQ(list.indexPathsForSelectedItems(), (std::vector{IndexPath{0, 1}}));
    tap(*list.cellForItem({0, 2}));
    EXPECT_EQ(list.indexPathsForSelectedItems(), (std::vector{IndexPath{0, 2}}));
    // The presenter's isSelected() has to bring the selection back after a reload.
    list.reloadData();
    settle();
    EXPECT_EQ(list.indexPathsForSelectedItems(), (std::vector{IndexPath{0, 2}}));

    presenter->whenSelected = [&] {  // removes a row above the selected one
        // The presenter's row goes first and the list's second, so that their counts agree when
        // the list updates.
        shelves->deleteItem({0, 1});
        list.deleteItems({{0, 1}});
        presenter->selected = {0, 2};
    };
    tap(*list.cellForItem({0, 3}));
    // The tap selects item 3, then the callback deletes item 1 and the selected row moves up to 2.
    // The list has to end with the path set by the callback, not with the one tapped.
    EXPECT_EQ(list.indexPathsForSelectedItems(), (std::vector{IndexPath{0, 2}}));
    presenter->whenSelected = nullptr;
}

}  // namespace
}  // namespace quellan
