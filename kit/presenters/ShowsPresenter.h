#pragma once

#include "kit/presenters/EditingShelfPresenter.h"

namespace velmora {

class ShowsPresenterView : public virtual EditablePresenterView, public virtual RefreshablePresenterView {};

// Presents the shows in the library. The user selects their order, which is stored.
class ShowsPresenter : public EditingShelfPresenter {
public:
    enum Section { sort = 0, shows };  // `sort` has a row to select the order, for narrow windows

    explicit ShowsPresenter(Ref<LibraryDataProviderProtocol> library);

    void setView(Weak<ShowsPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    std::optional<std::string> pageTitle() const override;
    bool isShelfHidden(int section) const override;

    bool isCompact() const { return isCompact_; }
    void setCompact(bool isCompact) { isCompact_ = isCompact; }  // the page must then reload everything

    bool showsSortButton() const { return !isCompact_; }
    std::string sortButtonTitle() const;
    Ref<Action> sortAction();
    std::string editButtonTitle() const;

    void setEditing(bool isEditing) override;
    bool canMoveItem(ui::IndexPath path) const override;  // only while editing in the custom order
    bool canDeleteItem(ui::IndexPath path) const override;
    bool canSelectItem(ui::IndexPath path) const override;

protected:
    Load load() override;
    void showContent() override;
    bool isContentCurrent() const override;
    Promise<Done> didMoveItem(const Ref<ModelProtocol>& item, ui::IndexPath to) override;
    Promise<Done> didDeleteItem(const Ref<ModelProtocol>& item) override;

private:
    void choose(ShowsOrder order);
    bool isReordering() const { return isEditing() && shownOrder_ == ShowsOrder::custom; }
    void updateReordering();

    const Ref<LibraryDataProviderProtocol> library_;
    bool isCompact_ = false;
    ShowsOrder order_;
    ShowsOrder shownOrder_;  // differs from order_ until the new order is loaded
    bool isReorderingShown_ = false;
};

}  // namespace velmora
