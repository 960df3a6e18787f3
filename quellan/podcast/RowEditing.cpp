#include "quellan/podcast/RowEditing.h"

#include "platform/lists/TableView.h"

namespace quellan {

void RowEditing::setRowOpen(bool isOpen) {
    isRowOpen_ = isOpen;
    update();
}

void RowEditing::deleteRows(ui::TableView& table, const std::function<void()>& deletion) {
    ++deletions_;
    update();
    table.performBatchUpdates(deletion, [self = Weak<RowEditing>(this)](bool) {
        auto editing = self.lock();
        if (!editing) return;
        --editing->deletions_;
        editing->update();
    });
}

}  // namespace quellan
