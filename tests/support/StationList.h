/*
 * Presents the stations of a library as one shelf of actions, one for each station. load() pairs
 * the request to the library with the closure that builds the shelf, and moves and deletions go
 * back to the library. An action carries only the title of its station, so the title is the key
 * for both edits.
 */
#pragma once

#include "kit/models/StationDetail.h"
#include "kit/presenters/EditingShelfPresenter.h"

namespace velmora {

// The presenter of a list with the library's stations, which the user can move and delete.
class StationList : public EditingShelfPresenter {
public:
    explicit StationList(Ref<LibraryDataProviderProtocol> library) : library_(std::move(library)) {
        // The body must use the field, because the parameter has already been moved from.
        followLibrary(library_, {LibraryChange::stations});
    }

    // Only a path that has a model can be edited, so paths beyond the last item are refused.
    bool canMoveItem(ui::IndexPath path) const override { return bool(model(path)); }
    bool canDeleteItem(ui::IndexPath path) const override { return bool(model(path)); }

    std::string titles() const {
        std::string titles;
        // Titles are joined without a separator: stations "A" and "B" give "AB". This needs the
        // shelf, so the list must have loaded first.
        for (const auto& item : shelf(0)->items) titles += *actionOf(item)->title;
        return titles;
    }

protected:
    Load load() override {
        return {library_->stations(), [this](const std::vector<Ref<StationDetail>>& stations) {
                    auto shelf = make<Shelf>(ShelfContentType::editableAction);
                    for (const auto& station : stations) {
                        auto action = make<FlowAction>(FlowPage::station);
                        action->title = station->title;
                        shelf->items.push_back(action);
                    }
                    // The shelf is set even when the library has no stations; it then has no
                    // items.
                    setShelves({shelf});
                }};
    }
    Promise<Done> didMoveItem(const Ref<ModelProtocol>& item, ui::IndexPath to) override {
        // Only the item index is passed on, since the list has a single section.
        return library_->moveStation(*actionOf(item)->title, to.item);
    }
    Promise<Done> didDeleteItem(const Ref<ModelProtocol>& item) override {
        return library_->deleteStation(*actionOf(item)->title);
    }

private:
    const Ref<LibraryDataProviderProtocol> library_;
};

}  // namespace velmora
