#pragma once

#include <functional>

#include "quellan/Kit.h"

namespace ui {
class TableView;
}  // namespace ui

namespace quellan {

// Tells whether a list is being edited by its rows: while one stands open, and until a deleted one has gone. Whatever
// is new would shift them under the finger, or cut their way short.
class RowEditing : public ui::Object {
public:
    explicit RowEditing(std::function<void(bool isBeingEdited)> report) : report_(std::move(report)) {}

    void setRowOpen(bool isOpen);
    void deleteRows(ui::TableView& table, const std::function<void()>& deletion);

private:
    void update() { report_(isRowOpen_ || deletions_ > 0); }

    const std::function<void(bool)> report_;
    bool isRowOpen_ = false;
    int deletions_ = 0;  // that are still to be seen
};

}  // namespace quellan
