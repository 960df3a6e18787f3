#pragma once

#include "kit/actions/FlowAction.h"
#include "kit/presenters/EditingShelfPresenter.h"

namespace velmora {

// The base of presenters of lists whose rows open pages. In wide windows, the page is beside the list, and the row that
// opened it stays highlighted. In narrow windows, the list is collapsed: it is shown alone.
class ActionListPresenter : public EditingShelfPresenter {
public:
    bool isCollapsed() const { return isCollapsed_; }
    void setCollapsed(bool isCollapsed);

    void didSelectItem(ui::IndexPath path) override;
    // Call if a page was opened beside the list without a tap on its row. Highlights the row; nullopt: no row.
    void didOpenDetailPage(std::optional<FlowPage> page);
    bool canSelectItem(ui::IndexPath path) const override;
    bool isSelected(ui::IndexPath path) const override;
    bool shouldDeselectItem(ui::IndexPath path) const override { return !isSelected(path); }

protected:
    static void link(ActionListPresenter& one, ActionListPresenter& other);  // highlights only one row in both lists

    void setActions(std::vector<Ref<ModelProtocol>> actions);

private:
    void setChosen(const Ref<FlowAction>& action);
    void showChosen();

    bool isCollapsed_ = true;
    Ref<FlowAction> chosen_;
    Weak<ActionListPresenter> linked_;
};

}  // namespace velmora
