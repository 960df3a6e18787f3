/*
 * Lays out a section header in which the accessories take their room one after another and the
 * title gets what is left. Each accessory has an entry with its slot, identifier and action, and a
 * tap looks up the actions by identifier at that moment. Changes to the entries or their
 * visibility request a new layout, and reuse removes all entries.
 */
#include "quellan/views/TitleHeaderTableView.h"

namespace quellan {

constinit const ui::CellClass TitleHeaderTableView::cellClass{"TitleHeaderTableView",
                                                              ui::makeCell<TitleHeaderTableView>};

void TitleHeaderTableView::setSeparatorInset(const ui::EdgeInsets& inset) {
    separatorInset_ = inset;
    setNeedsLayout();
}

void TitleHeaderTableView::addAccessory(const AccessoryType& type, std::function<void()> action) {
    std::string identifier = type.identifier();
    Ref<ui::View> view = type.makeAccessoryView();
    // An accessory added while the others are hidden starts hidden too.
    view->setHidden(accessoryViewsHidden_);
    // A std::list does not move its entries, so this reference and the slot stay in place when
    // more are added.
    AccessorySlot& slot = accessories_.emplace_back(*this, identifier, std::move(action)).slot;
    slot.setView(std::move(view));
    slot.setAction([this, identifier] { didTapAccessory(identifier); });
    setNeedsLayout();
}

void TitleHeaderTableView::didTapAccessory(const std::string& identifier) {
    std::vector<std::function<void()>> actions;  // copied, since an action may change the accessories
    for (const Accessory& accessory : accessories_) {
        // Accessories without an action are skipped, since calling an empty std::function throws.
        if (accessory.identifier == identifier && accessory.action) actions.push_back(accessory.action);
    }
    for (const auto& action : actions) action();
}

void TitleHeaderTableView::clearAccessories() {
    for (Accessory& accessory : accessories_) accessory.slot.setView({});
    accessories_.clear();
    setNeedsLayout();
}

std::vector<Ref<ui::View>> TitleHeaderTableView::accessoryViews() const {
    std::vector<Ref<ui::View>> views;
    for (const Accessory& accessory : accessories_) views.push_back(accessory.slot.view());
    return views;
}

void TitleHeaderTableView::setAccessoryViewsHidden(bool hidden) {
    accessoryViewsHidden_ = hidden;
    for (Accessory& accessory : accessories_) accessory.slot.view()->setHidden(hidden);
    setNeedsLayout();
}

void TitleHeaderTableView::layoutSubviews() {
    TableTitle::layoutSubviews();
    ui::Rect room = headerContentRect(*this);
    // The list's order matters: each slot is fitted into the room left by those before it.
    for (Accessory& accessory : accessories_) {
        ui::Size size = accessory.slot.fittingSize(room.size(), titleTextLabel());
        accessory.slot.place(room, baseline(), size);
        room = accessory.slot.areaBeside(room, size);
    }
    layOutTitle(separatorInset_, room);
}

void TitleHeaderTableView::prepareForReuse() {
    TableTitle::prepareForReuse();
    clearAccessories();
}

}  // namespace quellan
