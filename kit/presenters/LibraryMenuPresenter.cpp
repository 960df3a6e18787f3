/*
 * Presents the library's menu as a list of actions whose order the user can change, saves a new
 * order as a whole, and then tells a delegate.
 */
#include "kit/presenters/LibraryMenuPresenter.h"

namespace velmora {

LibraryMenuPresenter::LibraryMenuPresenter(Ref<LibraryDataProviderProtocol> library) : library_(std::move(library)) {
    followLibrary(library_, {LibraryChange::menu});
}

void LibraryMenuPresenter::setActionsChangedDelegate(Weak<LibraryActionsChangedDelegate> delegate) {
    delegate_ = std::move(delegate);
    // A delegate that is itself an action list is also linked with this presenter.
    if (auto list = ui::as<ActionListPresenter>(delegate_.lock())) link(*this, *list);
}

Load LibraryMenuPresenter::load() {
    return {library_->menu(), [this](const std::vector<Ref<Action>>& actions) {
                setActions({actions.begin(), actions.end()});
            }};
}

Promise<Done> LibraryMenuPresenter::didMoveItem(const Ref<ModelProtocol>& item, ui::IndexPath to) {
    // The shelf already has the new order, so its rows are the complete menu to save.
    std::vector<Ref<Action>> actions;
    for (const auto& row : shelf(to.section)->items) actions.push_back(ui::as<Action>(row));
    auto saved = library_->setMenu(std::move(actions));
    // The weak reference lets the delegate go away while the menu is being saved.
    saved.then([weakDelegate = delegate_](const Done&) {
        if (auto delegate = weakDelegate.lock()) delegate->libraryActionsDidChange();
    });
    return saved;
}

}  // namespace velmora
