/*
 * Collects the changes that the page reports and turns them into one Update for the next layout
 * pass. Insertions, deletions and moves are recorded in the open batch, and the outermost
 * endUpdates() hands them to applyChanges(). This compares them with the data source's new counts,
 * renumbers what is stored by index path and prepares the layout, so the page's data must have
 * changed by then. Where changes can't be applied singly, reloadData() drops the bookkeeping and
 * the next pass fetches everything anew.
 */
#include <algorithm>

#include "platform/base/ScopedFlag.h"
#include "platform/lists/CollectionViewState.h"

// Changes that the page reports. endUpdates() applies a batch, and the next layout pass shows it.

namespace ui {

void CollectionView::reloadData() {
    State& state = *state_;
    // Comes first, because it may leave an update for the next pass, which is reset below.
    cancelMovement();
    state.isReloadDue = true;
    state.isPassOver = true;
    state.counts.reset();
    state.reloads.reset();
    state.update.reset();
    state.selection.clear();
    state.prefetched.clear();
    layout_->invalidateLayout();
}

void CollectionView::reloadSections(const std::set<int>& sections) {
    reload([&](ListChanges& changes) {
        for (int section : sections) changes.reloadSection(section);
    });
}

void CollectionView::reloadItems(const std::vector<IndexPath>& paths) {
    reload([&](ListChanges& changes) {
        for (IndexPath path : paths) changes.reloadItem(path);
    });
}

void CollectionView::insertItems(const std::vector<IndexPath>& paths) {
    change([&](ListChanges& changes) {
        for (IndexPath path : paths) changes.insertItem(path);
    });
}

void CollectionView::deleteItems(const std::vector<IndexPath>& paths) {
    change([&](ListChanges& changes) {
        for (IndexPath path : paths) changes.deleteItem(path);
    });
}

void CollectionView::moveItem(IndexPath from, IndexPath to) {
    change([&](ListChanges& changes) { changes.moveItem(from, to); });
}

void CollectionView::insertSections(const std::set<int>& sections) {
    change([&](ListChanges& changes) {
        for (int section : sections) changes.insertSection(section);
    });
}

void CollectionView::deleteSections(const std::set<int>& sections) {
    change([&](ListChanges& changes) {
        for (int section : sections) changes.deleteSection(section);
    });
}

void CollectionView::moveSection(int from, int to) {
    change([&](ListChanges& changes) { changes.moveSection(from, to); });
}

void CollectionView::performBatchUpdates(const std::function<void()>& changes, AnimationCompletion completion) {
    Ref<CollectionView> self = this;
    beginUpdates();
    // In a nested call, the batch is the outer one, so the completion waits for the outer update.
    if (completion) state_->batch->completions.push_back(std::move(completion));
    if (changes) changes();
    endUpdates();
}

void CollectionView::changeKeepingPosition(const std::function<void()>& changes) {
    Ref<CollectionView> self = this;
    // At the very start of the list nothing is held in place, so rows inserted there come into
    // view.
    if (contentOffset().y <= offsetRange().y) return changes();
    auto frame = [&](const ReusableView& cell) {
        auto path = indexPath(cell);
        auto attributes = path ? layout_->layoutAttributesForItem(*path) : std::nullopt;
        return attributes ? std::optional(attributes->frame) : std::nullopt;
    };
    double top = contentOffset().y + heightOfBars(*this);
    std::vector<std::pair<Ref<ReusableView>, double>> visible;
    for (const auto& cell : visibleCells()) {
        // Rows are remembered by view, because their index paths may change. If 132 points of new
        // rows appear above a row at 500, it is found at 632 and the content moves by 132.
        if (auto former = frame(*cell); former && former->maxY() > top) visible.emplace_back(cell, former->y);
    }
    withoutAnimation(changes);
    for (const auto& [cell, former] : visible) {
        // Finds nothing after a reloadData(), since indexPath() has no answer while a reload is
        // due; the offset then stays as it is.
        auto present = frame(*cell);
        if (!present) continue;  // the row was removed: keep the next one in place
        return moveContentBy({0, present->y - former});
    }
}

// A change outside of a batch is a batch of its own. The page has already changed its data.
void CollectionView::change(const std::function<void(ListChanges&)>& describe) {
    Ref<CollectionView> self = this;
    beginUpdates();
    // Inside a batch of the page, beginUpdates() has just raised the depth, so this adds to the
    // page's changes.
    describe(state_->batch->changes);
    endUpdates();
}

// A cell may request its reload while it is being displayed. The next layout pass then reloads it.
void CollectionView::reload(const std::function<void(ListChanges&)>& describe) {
    State& state = *state_;
    if (state.batch || !isBusy()) return change(describe);
    // The reload that is due replaces all cells anyway.
    if (state.isReloadDue) return;
    if (!state.reloads) state.reloads.emplace();
    describe(*state.reloads);
    setNeedsLayout();
}

void CollectionView::beginUpdates() {
    State& state = *state_;
    if (state.batch) {
        ++state.batch->depth;
        return;
    }
    state.batch.emplace();
    state.batch->duration = Transaction::duration();
    state.batch->isInsideWork = isBusy();
    // Waiting reloads name items by their paths before this batch, so they have to be settled
    // together with its changes.
    if (state.reloads) state.batch->changes = *std::exchange(state.reloads, {});
}

void CollectionView::endUpdates() {
    State& state = *state_;
    if (--state.batch->depth > 0) return;
    // Taken out of the state first, so that isUpdating() is false while the changes are applied.
    Batch batch = *std::exchange(state.batch, {});
    auto update = std::make_unique<Update>(batch.duration, std::move(batch.completions));
    if (batch.isInsideWork) {
        // The batch was begun during a pass or while the layout was preparing, where renumbering
        // would pull the elements from under the running code.
        reloadData();
    } else if (state.isReloadDue) {
        // The next pass reloads the list, so the single changes are dropped; the counts may date
        // from before the batch.
        state.counts.reset();
        layout_->invalidateLayout();
    } else {
        ScopedFlag working(state.isWorking);
        applyChanges(std::move(batch.changes), std::move(update));
    }
}

bool CollectionView::isUpdating() const { return state_->batch.has_value(); }
bool CollectionView::isBusy() const { return state_->isWorking || layout_->isPreparing_; }

void CollectionView::applyChanges(ListChanges changes, std::unique_ptr<Update> update) {
    State& state = *state_;
    // Needs the counts from before the changes. Emptying the cache makes itemCounts() below ask
    // the data source again: 5 items and one insertion must now be 6.
    ItemCounts before = *std::exchange(state.counts, {});
    if (!changes.settle(before, itemCounts())) {
        logFault("A list was reloaded: report all insertions and deletions, so that they match its number of items");
        return reloadData();
    }
    renumber(changes);
    layout_->invalidateLayout();
    layout_->prepareIfNeeded();
    update->changes.push_back(std::move(changes));
    // Preparing the layout can call the page, which may have asked for a reload. The update is
    // then of no use and is dropped below.
    if (!state.isReloadDue) collectAnimations(*update);
    layout_->finalizeCollectionViewUpdates();
    if (state.isReloadDue) return;
    showWithNextPass(std::move(update));
}

void CollectionView::showWithNextPass(std::unique_ptr<Update> update) {
    setNeedsLayout();
    // Without a window there is nothing to animate, and the layout request above is enough.
    if (!window()) return;
    // An update that still waits is merged into the new one, so that its changes aren't lost when
    // it is replaced.
    if (state_->update) update->merge(*state_->update);
    state_->update = std::move(update);
}

namespace {

// Headers and footers move with their section, all other elements with their item.
std::optional<IndexPath> newPath(const LayoutAttributes& element, const ListChanges& changes) {
    IndexPath path = element.indexPath;
    if (element.category != ElementCategory::supplementary || path.item < 0) return changes.newPath(path);
    auto section = changes.newSection(path.section);
    if (!section) return {};
    return IndexPath(*section, path.item);
}

bool reloads(const LayoutAttributes& element, const ListChanges& changes) {
    IndexPath path = element.indexPath;
    if (path.item < 0) return false;  // belongs to the list as a whole
    return element.category == ElementCategory::supplementary ? changes.reloadsSection(path.section)
                                                              : changes.reloads(path);
}

}  // namespace

void CollectionView::renumber(const ListChanges& changes) {
    State& state = *state_;
    cancelMovement();
    layout_->renumber(changes);
    // Keys contain index paths, so the map is built anew from an emptied one. If item 3 is
    // deleted, item 4 takes its key without meeting the old entry, which goes to leaving.
    for (auto& [key, element] : std::exchange(state.shown, {})) {
        element.formerPath = element.attributes.indexPath;
        if (auto path = newPath(element.attributes, changes)) {
            element.isReloaded |= reloads(element.attributes, changes);
            element.attributes.indexPath = *path;
            state.shown.emplace(element.attributes, std::move(element));
        } else {
            state.leaving.emplace_back(std::move(element)).isDeleted = true;
        }
    }
    for (auto& element : state.leaving) {
        // Includes the elements just added above: those marked as deleted stay so and keep their
        // last path for the delegate.
        auto path = element.isDeleted ? std::nullopt : newPath(element.attributes, changes);
        element.isDeleted = !path;
        if (!path) continue;
        element.isReloaded |= reloads(element.attributes, changes);  // restore() may show the view again
        element.attributes.indexPath = *path;
    }

    state.selection.renumber(changes);
    state.prefetched = changes.newPaths(state.prefetched);
    auto firstRow = state.firstRow ? changes.newPath(state.firstRow->path) : std::nullopt;
    if (firstRow) {
        state.firstRow->path = *firstRow;
    } else {
        // The noted row was deleted, so the next pass leaves the offset alone.
        state.firstRow.reset();
    }
}

}  // namespace ui
