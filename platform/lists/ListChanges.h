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

// Calculates the new index paths of a list's items after a batch of changes. Deleted, reloaded and moved items are
// given by their old paths, inserted items and the targets of moves by their new paths.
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

    // Call after adding all changes. Returns false if they do not lead from the old counts to the new ones. Ignores
    // items and sections that do not exist.
    [[nodiscard]] bool settle(const ItemCounts& before, const ItemCounts& after);

    // Call after settle(). nullopt: the element was deleted or inserted. Paths without an item are returned unchanged.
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
    // The old numbers of deleted and moved elements, and the new numbers of inserted and moved ones, both sorted. The
    // other elements keep their order.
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
    std::map<int, Renumbering> items_;  // key: the new number of a section; only sections with changed items
    ItemCounts before_, after_;
};

}  // namespace ui
