/*
 * Changes a list's data and its displayed items in one step, so that both describe the same state.
 * Callers pass the data change as applyData, which runs before the updates are handed to the list
 * one by one in the presenter's order. Collection views may finish later and then call the
 * completion; tables finish within the call.
 */
#include "quellan/shelves/PresenterUpdates.h"

#include "platform/base/Cases.h"
#include "platform/layers/Animation.h"
#include "platform/lists/TableView.h"

namespace quellan {

namespace {

void apply(const CollectionPresenterViewUpdates& updates, ui::CollectionView& list) {
    using Update = CollectionPresenterViewUpdate;
    for (const Update& update : updates.updates) {
        std::visit(ui::Cases{[&](const Update::Move& move) { list.moveItem(move.from, move.to); },
                             [&](const Update::Insert& insert) { list.insertItems({insert.path}); },
                             [&](const Update::Remove& remove) { list.deleteItems({remove.path}); },
                             [&](const Update::Reload& reload) { list.reloadItems({reload.path}); }},
                   update.value);
    }
}

}  // namespace

void performUpdates(ui::CollectionView* list, const CollectionPresenterViewUpdates& updates,
                    const std::function<void()>& applyData, const std::function<void()>& completion) {
    if (!list || updates.updates.empty()) {
        applyData();
        if (completion) completion();
        return;
    }
    auto change = [&] {
        // Belongs inside the batch and before apply(): the updates describe the list as it is once
        // the data has changed.
        applyData();
        apply(updates, *list);
    };
    // The completion is captured by value, as it may run after this function has returned. The
    // change refers to local variables and parameters, so it must run before that.
    list->performBatchUpdates(change, [completion](bool) {
        if (completion) completion();
    });
}

void performUpdates(ui::TableView& table, const CollectionPresenterViewUpdates& updates,
                    const std::function<void()>& applyData, const std::function<void()>& completion) {
    bool isAnimated = !updates.updates.empty();
    if (isAnimated) table.beginUpdates();
    applyData();
    // Does nothing for empty updates, so that a table then gets its new data without a begin and
    // end pair.
    apply(updates, table);
    if (isAnimated) table.endUpdates();
    if (completion) completion();
}

void performListChange(bool isAnimated, const std::function<void()>& change) {
    isAnimated ? change() : ui::withoutAnimation(change);
}

}  // namespace quellan
