#include "kit/presenters/ActionListPresenter.h"

namespace velmora {

// Compares the pages, because each load creates new actions. Pages that are passed as page data may have no URL: their
// actions differ in the title. The action of didOpenDetailPage() has neither page data nor a title.
static bool leadsToChosenPage(const Ref<FlowAction>& action, const Ref<FlowAction>& chosen) {
    if (!action || !chosen) return action == chosen;
    if (action->page != chosen->page || action->pageUrl != chosen->pageUrl) return false;
    return chosen->pageUrl || !chosen->pageData<ui::Object>() || action->title == chosen->title;
}

void ActionListPresenter::link(ActionListPresenter& one, ActionListPresenter& other) {
    one.linked_ = other;
    other.linked_ = one;
}

void ActionListPresenter::setActions(std::vector<Ref<ModelProtocol>> actions) {
    auto shelf = make<Shelf>(ShelfContentType::editableAction);
    shelf->items = std::move(actions);
    setShelves({shelf});
}

void ActionListPresenter::setCollapsed(bool isCollapsed) {
    if (isCollapsed == isCollapsed_) return;
    isCollapsed_ = isCollapsed;
    if (!chosen_) return;
    if (auto view = viewAs<ReloadablePresenterView>()) view->reloadData();
}

void ActionListPresenter::didSelectItem(ui::IndexPath path) {
    auto action = ui::as<FlowAction>(model(path));
    bool opensBesideList = action && action->presentationContext == FlowPresentationContext::showDetail;
    if (opensBesideList) {
        setChosen(action);
        if (auto linked = linked_.lock()) linked->setChosen(nullptr);
    }
    EditingShelfPresenter::didSelectItem(path);
    // Restores the highlight, since the list has moved its selection to the tapped row. Must follow the action, which
    // may need the row's cell as its anchor.
    if (!opensBesideList && chosen_) showChosen();
}

void ActionListPresenter::didOpenDetailPage(std::optional<FlowPage> page) {
    chosen_ = page ? make<FlowAction>(*page) : nullptr;
    if (auto linked = linked_.lock()) linked->setChosen(nullptr);
    showChosen();
}

bool ActionListPresenter::canSelectItem(ui::IndexPath path) const {
    return !isEditing() && EditingShelfPresenter::canSelectItem(path);
}

bool ActionListPresenter::isSelected(ui::IndexPath path) const {
    return chosen_ && !isCollapsed_ && leadsToChosenPage(ui::as<FlowAction>(model(path)), chosen_);
}

// Reloads the list if another row was highlighted, because the view does not remove highlights itself.
void ActionListPresenter::setChosen(const Ref<FlowAction>& action) {
    bool hadOther = chosen_ && !leadsToChosenPage(action, chosen_);
    chosen_ = action;
    if (hadOther) showChosen();
}

void ActionListPresenter::showChosen() {
    auto view = viewAs<ReloadablePresenterView>();
    if (view && !isCollapsed_) view->reloadData();
}

}  // namespace velmora
