/*
 * Translates section and item numbers between a list's states before and after a batch of changes.
 * Deleted, inserted and moved elements are looked up directly; the others keep their order, so
 * their number follows from their rank among the unaffected ones. settle() must run first: it
 * drops invalid changes, settles the sections, files the item changes under the new section
 * numbers and compares the counts. The lookups then use the sorted lists it leaves behind.
 * settle() appends to these lists, so one object serves one batch.
 */
#include "platform/lists/ListChanges.h"

#include <algorithm>

namespace ui {

namespace {

// Also removes duplicates, because the ranks below count each taken number once.
void sort(std::vector<int>& numbers) {
    std::ranges::sort(numbers);
    auto repeated = std::ranges::unique(numbers);
    numbers.erase(repeated.begin(), repeated.end());
}

// Counts the numbers below `number` that are not taken. freeNumber() is the inverse function.
int rankAmongFree(int number, const std::vector<int>& taken) {
    // With 1 and 3 taken, 4 has rank 2, after the free numbers 0 and 2. `number` itself must be
    // free.
    return number - int(std::ranges::lower_bound(taken, number) - taken.begin());
}

// Binary search: taken[middle] - middle is the count of free numbers below taken[middle]. If that
// is at most `rank`, the result lies beyond this taken number. With 1 and 3 taken, rank 2 gives 4.
int freeNumber(int rank, const std::vector<int>& taken) {
    int before = 0, after = int(taken.size());
    while (before < after) {
        int middle = (before + after) / 2;
        if (taken[middle] - middle <= rank) {
            before = middle + 1;
        } else {
            after = middle;
        }
    }
    return rank + before;
}

}  // namespace

// With 1 leaving and 0 coming, the old number 2 has rank 1 and becomes 2 again, while 0 becomes 1.
// Numbers in `leaving` have no rank, so callers must handle them before.
int ListChanges::Renumbering::newNumber(int old) const { return freeNumber(rankAmongFree(old, leaving), coming); }

int ListChanges::Renumbering::oldNumber(int present) const {
    return freeNumber(rankAmongFree(present, coming), leaving);
}

bool ListChanges::settle(const ItemCounts& before, const ItemCounts& after) {
    before_ = before;
    after_ = after;
    // Comes first because leave() calls newSection(), which needs the settled sections.
    if (!settleSections(before.size(), after.size())) return false;

    auto leave = [&](IndexPath path) {
        // Items of a deleted section need no entry, since they go with it.
        if (auto section = newSection(path.section)) items_[*section].leaving.push_back(path.item);
    };
    std::erase_if(deletedItems_, [&](IndexPath path) { return !hasItem(before, path); });
    std::erase_if(insertedItems_, [&](IndexPath path) { return !hasItem(after, path); });
    // If an item is both deleted and moved, the deletion wins.
    std::erase_if(movedItems_, [&](const auto& move) {
        return !hasItem(before, move.first) || !hasItem(after, move.second) || deletedItems_.contains(move.first);
    });
    for (IndexPath path : deletedItems_) leave(path);
    for (IndexPath path : insertedItems_) items_[path.section].coming.push_back(path.item);
    for (auto [from, to] : movedItems_) {
        leave(from);
        items_[to.section].coming.push_back(to.item);
    }

    for (int section = 0; section < int(after.size()); ++section) {
        auto changed = items_.find(section);
        int difference = 0;
        if (changed != items_.end()) {
            sort(changed->second.leaving);
            sort(changed->second.coming);
            difference = int(changed->second.coming.size()) - int(changed->second.leaving.size());
        }
        auto old = oldSection(section);
        // New sections have no old count to compare with, and reloaded ones may change freely.
        // Otherwise 5 items with 2 leaving and 1 coming must give 4.
        if (old && !reloadsSection(*old) && before[*old] + difference != after[section]) return false;
    }
    return true;
}

bool ListChanges::settleSections(size_t before, size_t after) {
    auto existed = [&](int section) { return section >= 0 && section < int(before); };
    auto exists = [&](int section) { return section >= 0 && section < int(after); };
    std::erase_if(movedSections_, [&](const auto& move) {
        return !existed(move.first) || !exists(move.second) || deletedSections_.contains(move.first);
    });
    std::ranges::copy_if(deletedSections_, std::back_inserter(sections_.leaving), existed);
    std::ranges::copy_if(insertedSections_, std::back_inserter(sections_.coming), exists);
    for (auto [from, to] : movedSections_) {
        sections_.leaving.push_back(from);
        sections_.coming.push_back(to);
    }
    sort(sections_.leaving);
    sort(sections_.coming);
    // The subtraction cannot wrap around: `leaving` holds distinct numbers below `before`.
    return before - sections_.leaving.size() + sections_.coming.size() == after;
}

std::optional<int> ListChanges::newSection(int old) const {
    // Moved sections are also in `leaving`, so they must be found before the renumbering.
    if (auto move = movedSections_.find(old); move != movedSections_.end()) return move->second;
    if (old < 0 || old >= int(before_.size()) || deletedSections_.contains(old)) return {};
    return sections_.newNumber(old);
}

std::optional<int> ListChanges::oldSection(int present) const {
    for (auto [from, to] : movedSections_) {
        if (to == present) return from;
    }
    if (insertedSections_.contains(present)) return {};
    return sections_.oldNumber(present);
}

std::optional<IndexPath> ListChanges::newPath(IndexPath old) const {
    if (old.item < 0) return old;
    if (auto move = movedItems_.find(old); move != movedItems_.end()) return move->second;
    auto section = newSection(old.section);
    if (!section || deletedItems_.contains(old)) return {};
    IndexPath path{*section, old.item};
    if (auto changed = items_.find(*section); changed != items_.end()) path.item = changed->second.newNumber(old.item);
    // The item can lie past the end if its section was reloaded with fewer items, as settle() does
    // not compare those counts.
    if (!hasItem(after_, path)) return {};
    return path;
}

std::optional<IndexPath> ListChanges::oldPath(IndexPath present) const {
    if (present.item < 0) return present;
    if (insertedItems_.contains(present)) return {};
    for (auto [from, to] : movedItems_) {
        if (to == present) return from;
    }
    auto section = oldSection(present.section);
    if (!section) return {};
    IndexPath path{*section, present.item};
    // Uses the new section number, the key of items_, although `path` already has the old one.
    auto changed = items_.find(present.section);
    if (changed != items_.end()) path.item = changed->second.oldNumber(present.item);
    if (!hasItem(before_, path)) return {};
    return path;
}

}  // namespace ui
