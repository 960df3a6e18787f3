#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "platform/base/IndexPath.h"

namespace ui {

using ItemCounts = std::vector<int>;  // the items of each section

// Whether a list with these sections has an item at `path`. `count` returns the number of items of a section.
template <class Section, class Count = std::identity>
bool hasItem(const std::vector<Section>& sections, IndexPath path, Count count = {}) {
    return path.section >= 0 && path.section < int(sections.size()) && path.item >= 0 &&
           path.item < std::invoke(count, sections[path.section]);
}

// What a batch of changes does to the places in a list. Delete, reload and move-from count in the old numbering, insert
// and move-to in the new.
class ListChanges {
public:
    void insertItem(IndexPath path) { insertedItems_.insert(path); }
    void deleteItem(IndexPath path) { deletedItems_.insert(path); }
    void moveItem(IndexPath from, IndexPath to) { movedItems_[from] = to; }
    void reloadItem(IndexPath path) { reloadedItems_.insert(path); }
    void insertSection(int section) { insertedSections_.insert(section); }
    void deleteSection(int section) { deletedSections_.insert(section); }
    void moveSection(int from, int to) { movedSections_[from] = to; }
    void reloadSection(int section) { reloadedSections_.insert(section); }

    // Works out the places. False when these changes do not lead from the old counts to the new ones. Places that do
    // not exist are left out.
    [[nodiscard]] bool settle(const ItemCounts& before, const ItemCounts& after);

    // After settle(). nullopt: deleted, or not inserted yet. A path without an item is returned as it is.
    std::optional<int> newSection(int old) const;
    std::optional<int> oldSection(int present) const;
    std::optional<IndexPath> newPath(IndexPath old) const;
    std::optional<IndexPath> oldPath(IndexPath present) const;
    bool reloadsSection(int old) const { return reloadedSections_.contains(old); }
    bool reloads(IndexPath old) const { return reloadsSection(old.section) || reloadedItems_.contains(old); }

    // The new paths of a set of items, without those that are deleted.
    template <class Paths>
    Paths newPaths(const Paths& old) const {
        Paths paths;
        for (IndexPath each : old) {
            if (auto path = newPath(each)) paths.insert(*path);
        }
        return paths;
    }

private:
    // Sorted numbers that leave the old numbering, and those in the new one that are taken by what comes. The others
    // keep their order.
    struct Renumbering {
        std::vector<int> leaving, coming;

        int newNumber(int old) const;
        int oldNumber(int present) const;
    };

    bool settleSections(size_t before, size_t after);

    std::set<IndexPath> insertedItems_, deletedItems_, reloadedItems_;
    std::map<IndexPath, IndexPath> movedItems_;
    std::set<int> insertedSections_, deletedSections_, reloadedSections_;
    std::map<int, int> movedSections_;

    Renumbering sections_;
    std::map<int, Renumbering> items_;  // by new section, where something changes
    ItemCounts before_, after_;
};

}  // namespace ui
