/*
 * Lists the library's stations as rows of section 0. A row is a FlowAction that opens the station
 * and carries it as page data, from which moving and deleting get its uuid back. While the user
 * edits, insertAction_ is the last row; load() and setEditing() both keep to this. Selecting that
 * row asks for a name, then createStation() opens the library's page and notes that a change of
 * the library is expected.
 */
#include "kit/presenters/StationActionsPresenter.h"

#include "kit/actions/DialogActions.h"
#include "kit/base/LocalizedString.h"
#include "kit/models/StationDetail.h"
#include "platform/base/Text.h"

namespace velmora {

namespace {

Ref<FlowAction> actionTo(const Ref<StationDetail>& station) {
    auto action = make<FlowAction>(FlowPage::station, station->url);
    action->title = station->title;
    action->presentationContext = FlowPresentationContext::showDetail;
    // stationOf() reads this to get from a row back to its station.
    action->setPageData(station);
    return action;
}

// Null for the row that creates a station.
Ref<StationDetail> stationOf(const Ref<ModelProtocol>& row) {
    auto action = ui::as<FlowAction>(row);
    return action ? action->pageData<StationDetail>() : nullptr;
}

}  // namespace

StationActionsPresenter::StationActionsPresenter(Ref<LibraryDataProviderProtocol> library)
    : library_(std::move(library)) {
    followLibrary(library_, {LibraryChange::stations});
}

Load StationActionsPresenter::load() {
    return {library_->stations(), [this](const std::vector<Ref<StationDetail>>& stations) {
                std::vector<Ref<ModelProtocol>> rows;
                for (const auto& station : stations) rows.push_back(actionTo(station));
                // A reload while editing must keep the row, because setEditing(false) removes the
                // last row without looking at it.
                if (isEditing()) rows.push_back(insertAction_);
                setActions(std::move(rows));
            }};
}

void StationActionsPresenter::setEditing(bool isEditing) {
    // A repeated call would otherwise add a second insert row or remove a station.
    if (isEditing == this->isEditing()) return;
    // If nothing is loaded yet, there is no list to change, and load() adds the row later.
    if (auto list = shelf(0)) {
        auto rows = list->items;
        isEditing ? rows.push_back(insertAction_) : rows.pop_back();
        setItems(0, std::move(rows));
    }
    // Comes after the change of the rows; the test at the top needs the former state.
    ActionListPresenter::setEditing(isEditing);
}

// The insert row has no station, so it can be neither moved nor deleted.
bool StationActionsPresenter::canMoveItem(ui::IndexPath path) const { return bool(stationOf(model(path))); }

bool StationActionsPresenter::canSelectItem(ui::IndexPath path) const {
    return path == indexPathForInsertCell() || ActionListPresenter::canSelectItem(path);
}

std::optional<ui::IndexPath> StationActionsPresenter::indexPathForInsertCell() const {
    // With 3 stations while editing there are 4 rows, so this is item 3. An empty list gives item
    // -1, for which model() returns null, and the result is nullopt.
    ui::IndexPath last{0, numberOfRows(0) - 1};
    return model(last) == insertAction_ ? std::optional(last) : std::nullopt;
}

Promise<Done> StationActionsPresenter::didMoveItem(const Ref<ModelProtocol>& item, ui::IndexPath to) {
    // The item must be a station's row, as canMoveItem() tests; stationOf() gives null for the
    // insert row.
    return library_->moveStation(stationOf(item)->uuid, to.item);
}

Promise<Done> StationActionsPresenter::didDeleteItem(const Ref<ModelProtocol>& item) {
    return library_->deleteStation(stationOf(item)->uuid);
}

// Asks for the name before the library's page for a new station opens.
Ref<Action> StationActionsPresenter::makeInsertAction() {
    auto action = make<TextFieldAction>();
    action->title = localizedString("STATION_CREATE");
    action->message = localizedString("STATION_CREATE_MESSAGE");
    action->textfieldPlaceholder = localizedString("STATION_CREATE_PLACEHOLDER");
    action->okButtonTitle = localizedString("ACTION_OK");
    // The presenter owns this action, so a strong reference here would keep both alive forever.
    action->okClosure = [self = Weak<StationActionsPresenter>(this)](const std::optional<std::string>& name) {
        auto presenter = self.lock();
        std::string title = ui::evenlySpaced(name.value_or(""));
        // Nothing is created if the name is missing or empty after the spacing is evened out.
        if (presenter && !title.empty()) presenter->createStation(title);
    };
    return action;
}

void StationActionsPresenter::createStation(const std::string& name) {
    // Set before the action runs, so that the change can't arrive unexpected.
    isStationExpected_ = true;
    auto action = make<FlowAction>(FlowPage::createStation);
    action->setPageData(name);
    perform(action, nullptr);
}

// Shows a new station at once, even while the user edits the list: otherwise users might create it twice.
void StationActionsPresenter::libraryDidChange() {
    // The exchange clears the flag, so one change refreshes at once and the following ones wait
    // until a refresh is allowed.
    std::exchange(isStationExpected_, false) ? refresh() : refreshWhenAllowed();
}

}  // namespace velmora
