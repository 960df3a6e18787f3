/*
 * Shows the library's shows in an order that the user picks and that is kept in the user defaults.
 * A choice in the sheet goes to choose(), which stores it and refreshes; load() then asks the
 * library for that order and builds the sort section and the shows section. order_ is what the
 * user wants, shownOrder_ what the list on screen has. Moving shows depends on the latter, so it
 * is not offered before the custom order is loaded.
 */
#include "kit/presenters/ShowsPresenter.h"

#include <algorithm>

#include "kit/actions/ClosureAction.h"
#include "kit/actions/DialogActions.h"
#include "kit/base/LocalizedString.h"
#include "kit/models/LibraryLockups.h"
#include "platform/base/UserDefaults.h"

namespace velmora {

namespace {

constexpr std::string_view orderSetting = "ShowsOrder";

struct Order {
    ShowsOrder order;
    // `setting` is the stored text, `title` the key of the localized name. Changing a `setting`
    // makes stored choices unreadable.
    std::string_view setting, title;
};
// The sheet lists the orders in this sequence. Each order that can be chosen needs an entry,
// because choose() uses the search result without a test.
constexpr Order orders[] = {
    {ShowsOrder::title, "title", "SORT_BY_TITLE"},
    {ShowsOrder::recentlyUpdated, "recentlyUpdated", "SORT_BY_RECENTLY_UPDATED"},
    {ShowsOrder::custom, "custom", "SORT_CUSTOM"},
};

// A missing setting, one without text or an unknown name falls back to the order by title.
ShowsOrder storedOrder() {
    auto setting = ui::UserDefaults::standard().value(orderSetting);
    std::string name = setting ? setting->text().value_or("") : "";
    auto stored = std::ranges::find(orders, std::string_view(name), &Order::setting);
    return stored == std::end(orders) ? ShowsOrder::title : stored->order;
}

}  // namespace

ShowsPresenter::ShowsPresenter(Ref<LibraryDataProviderProtocol> library)
    : library_(std::move(library)), order_(storedOrder()), shownOrder_(order_) {
    followLibrary(library_, {LibraryChange::shows});
}

std::optional<std::string> ShowsPresenter::pageTitle() const { return localizedString("TITLE_SHOWS"); }

bool ShowsPresenter::isShelfHidden(int section) const {
    // The sort section is hidden rather than left out, so the shows are section 1 in wide windows,
    // too.
    return (section == sort && !isCompact_) || EditingShelfPresenter::isShelfHidden(section);
}

Load ShowsPresenter::load() {
    // The order is captured with the request. If the user picks custom while a request by title is
    // running, its answer is marked as title, and isContentCurrent() stays false until the custom
    // list arrives.
    return {library_->shows(order_), [this, order = order_](const std::vector<Ref<LibraryShowLockup>>& shows) {
                shownOrder_ = order;
                auto sortShelf = make<Shelf>(ShelfContentType::action);
                // Without shows the shelf stays empty, which hides it.
                if (!shows.empty()) sortShelf->items = {sortAction()};
                auto showsShelf = make<Shelf>(ShelfContentType::editableLockup);
                showsShelf->items.assign(shows.begin(), shows.end());
                // The sequence must match the enum Section.
                setShelves({sortShelf, showsShelf});
            }};
}

void ShowsPresenter::showContent() {
    EditingShelfPresenter::showContent();
    // The new content may have another order, which can turn reordering on or off during editing.
    updateReordering();
}

// Orders.

std::string ShowsPresenter::sortButtonTitle() const { return localizedString("SORT"); }

Ref<Action> ShowsPresenter::sortAction() {
    auto sheet = make<SheetAction>();
    sheet->title = sortButtonTitle();
    for (const Order& each : orders) {
        auto choice = make<ClosureAction>();
        choice->title = localizedString(each.title);
        // The reference is weak, because the sheet may outlive the presenter.
        choice->closure = [self = Weak<ShowsPresenter>(this), order = each.order](const Sender&) {
            if (auto presenter = self.lock()) presenter->choose(order);
        };
        if (each.order == order_) {
            choice->presentationStyle = ActionPresentationStyle::checkmark;
            sheet->accessoryText = choice->title;
        }
        sheet->actions.push_back(choice);
    }
    return sheet;
}

void ShowsPresenter::choose(ShowsOrder order) {
    if (order == order_) return;
    order_ = order;
    ui::UserDefaults::standard().set(orderSetting, std::ranges::find(orders, order, &Order::order)->setting);
    refresh();
}

bool ShowsPresenter::isContentCurrent() const { return hasContent() && shownOrder_ == order_; }

// Editing.

std::string ShowsPresenter::editButtonTitle() const {
    return localizedString(isEditing() ? "ACTION_DONE" : "ACTION_EDIT");
}

void ShowsPresenter::setEditing(bool isEditing) {
    // Must run first, because updateReordering() reads the new editing state.
    EditingShelfPresenter::setEditing(isEditing);
    updateReordering();
}

// Allows reordering only while editing, because otherwise a long press previews the show.
void ShowsPresenter::updateReordering() {
    auto view = viewAs<EditablePresenterView>();
    // The view hears only of changes. Without a view the flag keeps its value, so a later call
    // still reports the difference.
    if (view && isReordering() != isReorderingShown_) {
        isReorderingShown_ = isReordering();
        view->setListReordering(isReorderingShown_);
    }
}

bool ShowsPresenter::canMoveItem(ui::IndexPath path) const { return isReordering() && path.section == shows; }
bool ShowsPresenter::canDeleteItem(ui::IndexPath path) const { return path.section == shows && model(path); }

bool ShowsPresenter::canSelectItem(ui::IndexPath path) const {
    // While editing, the shows can't be selected, but the row for the order still can.
    return (path.section == sort || !isEditing()) && EditingShelfPresenter::canSelectItem(path);
}

Promise<Done> ShowsPresenter::didMoveItem(const Ref<ModelProtocol>& item, ui::IndexPath to) {
    // The target index can be passed on as it is, because the shows have a section of their own.
    return library_->moveShow(ui::as<LibraryShowLockup>(item)->podcastUuid, to.item);
}
Promise<Done> ShowsPresenter::didDeleteItem(const Ref<ModelProtocol>& item) {
    return library_->deleteShow(ui::as<LibraryShowLockup>(item)->podcastUuid);
}

}  // namespace velmora
