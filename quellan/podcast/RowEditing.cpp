/*
 * Holds back the presenter's reloads by means of subscriptions, each of which ends its hold when
 * it is reset or replaced.
 */
#include "quellan/podcast/RowEditing.h"

#include "platform/lists/TableView.h"

namespace quellan {

// Assigning an empty subscription ends the hold.
void RowEditing::setRowOpen(bool isOpen) { openRow_ = isOpen ? presenter_->holdReloads() : ui::Subscription(); }

void RowEditing::deleteRows(ui::TableView& table, const std::function<void()>& deletion) {
    // Taken before the deletion starts and shared with the completion, which releases it even if
    // the animation was interrupted.
    auto heldReloads = std::make_shared<ui::Subscription>(presenter_->holdReloads());
    table.performBatchUpdates(deletion, [heldReloads](bool) { heldReloads->reset(); });
}

}  // namespace quellan
