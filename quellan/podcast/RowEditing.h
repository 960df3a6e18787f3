#pragma once

#include <functional>

#include "kit/presenters/LoadingCycle.h"
#include "quellan/Kit.h"

namespace ui {
class TableView;
}  // namespace ui

namespace quellan {

// Postpones the reloads of a list while a row is swiped open and while a deleted row disappears. A reload would move
// the rows under the finger, or end the animation early.
class RowEditing {
public:
    explicit RowEditing(Ref<LoadingCycle> presenter) : presenter_(std::move(presenter)) {}

    void setRowOpen(bool isOpen);
    void deleteRows(ui::TableView& table, const std::function<void()>& deletion);

private:
    const Ref<LoadingCycle> presenter_;
    ui::Subscription openRow_;  // postpones reloads while a row is swiped open
};

}  // namespace quellan
