#pragma once

#include "kit/presenters/LibraryMenuPresenter.h"

namespace velmora {

// Presents the library's stations, which the user can move, delete and create.
class StationActionsPresenter : public ActionListPresenter, public virtual LibraryActionsChangedDelegate {
public:
    explicit StationActionsPresenter(Ref<LibraryDataProviderProtocol> library);

    void setEditing(bool isEditing) override;

    bool canMoveItem(ui::IndexPath path) const override;
    bool canDeleteItem(ui::IndexPath path) const override { return canMoveItem(path); }
    bool canSelectItem(ui::IndexPath path) const override;
    std::optional<ui::IndexPath> indexPathForInsertCell() const override;  // the last row while the user edits the list

    void libraryActionsDidChange() override { refreshWhenAllowed(); }

protected:
    Load load() override;
    void libraryDidChange() override;
    Promise<Done> didMoveItem(const Ref<ModelProtocol>& item, ui::IndexPath to) override;
    Promise<Done> didDeleteItem(const Ref<ModelProtocol>& item) override;

private:
    Ref<Action> makeInsertAction();
    void createStation(const std::string& name);

    const Ref<LibraryDataProviderProtocol> library_;
    const Ref<Action> insertAction_ = makeInsertAction();
    bool isStationExpected_ = false;  // the user is creating a station
};

}  // namespace velmora
