/*
 * Connects a resizable cell to its list, so that a new height makes the list reload the item that
 * the cell shows.
 */
#include "quellan/shelves/ResizableCell.h"

#include <cmath>

#include "platform/lists/CollectionView.h"

namespace quellan {

void reloadWhenHeightChanges(ui::CollectionViewCell& cell, double neededHeight) {
    constexpr double rounding = 0.01;
    auto reload = [shown = Weak<ui::CollectionViewCell>(cell)] {
        auto cell = shown.lock();
        auto list = cell ? ui::as<ui::CollectionView>(cell->superview()) : nullptr;
        // Looked up when the handler runs, since the cell may have moved or left its list by then.
        auto path = list ? list->indexPath(*cell) : std::nullopt;
        if (path) list->reloadItems({*path});
    };
    dynamic_cast<ResizableCell&>(cell).setIntrinsicSizeChangeHandler(reload);
    // With 44 needed, a height of 44.005 counts as equal and 45 reloads.
    if (std::abs(neededHeight - cell.bounds().height) > rounding) reload();
}

}  // namespace quellan
