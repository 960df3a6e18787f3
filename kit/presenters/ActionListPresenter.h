#pragma once

#include "kit/actions/FlowAction.h"
#include "kit/presenters/EditingShelfPresenter.h"

namespace velmora {

// The base of lists whose rows lead to pages. On a wide screen the page stands beside the list, and the row that led to
// it stays highlighted; on a narrow one the list is collapsed: it is shown alone.
class ActionListPresenter : public EditingShelfPresenter {
public:
    bool isCollapsed() const { return isCollapsed_; }
    void setCollapsed(bool isCollapsed);

    void didSelectItem(ui::IndexPath path) override;
    void didShowBeside(std::optional<FlowPage> page);  // though the user has chosen no row; none: nothing any more
    bool canSelectItem(ui::IndexPath path) const override;
    bool isSelected(ui::IndexPath path) const override;
    bool shouldDeselectItem(ui::IndexPath path) const override { return !isSelected(path); }

protected:
    static void link(ActionListPresenter& one, ActionListPresenter& other);  // only one of their rows is highlighted

    void setActions(std::vector<Ref<ModelProtocol>> actions);

private:
    void setChosen(const Ref<FlowAction>& action);
    void showChosen();

    bool isCollapsed_ = true;
    Ref<FlowAction> chosen_;
    Weak<ActionListPresenter> linked_;
};

}  // namespace velmora
