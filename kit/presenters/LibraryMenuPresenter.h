#pragma once

#include "kit/presenters/ActionListPresenter.h"

namespace velmora {

class LibraryActionsChangedDelegate {
public:
    virtual ~LibraryActionsChangedDelegate() = default;

    virtual void libraryActionsDidChange() = 0;  // the user has moved a row, and the new order is saved
};

// Presents the library's menu, whose rows the user can move.
class LibraryMenuPresenter : public ActionListPresenter {
public:
    explicit LibraryMenuPresenter(Ref<LibraryDataProviderProtocol> library);

    // If the delegate is an ActionListPresenter, only one row in both lists is highlighted.
    void setActionsChangedDelegate(Weak<LibraryActionsChangedDelegate> delegate);

    bool canMoveItem(ui::IndexPath path) const override { return bool(model(path)); }

protected:
    Load load() override;
    Promise<Done> didMoveItem(const Ref<ModelProtocol>& item, ui::IndexPath to) override;

private:
    const Ref<LibraryDataProviderProtocol> library_;
    Weak<LibraryActionsChangedDelegate> delegate_;
};

}  // namespace velmora
