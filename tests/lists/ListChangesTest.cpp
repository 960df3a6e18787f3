/*
 * Checks how recorded deletions, insertions, moves and reloads turn into a mapping between the
 * paths of items before and after an update. Changes are recorded first, then settle() gets the
 * number of items per section on both sides and accepts or refuses them, and then paths can be
 * queried. In the main test words stand for sections and letters for items, so a letter found in
 * both lists marks the same item and yields the expected paths.
 */
#include "platform/lists/ListChanges.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>

namespace ui {
namespace {

// The numbers of items in a list that has a section for each word and an item for each letter.
ItemCounts counts(const std::vector<std::string>& words) {
    ItemCounts counts;
    for (const auto& word : words) counts.push_back(int(word.size()));
    return counts;
}

TEST(ListChangesTest, EveryItemGetsItsNewPath) {
    struct Case {
        const char* name;
        // A letter must be unique within a case, as the test finds an item's new place by
        // searching for its letter.
        std::vector<std::string> before, after;  // capital letters are inserted items
        std::function<void(ListChanges&)> change;
    };
    // In the second case b, d and e go, at the old numbers 1, 3 and 4. That leaves a, c and f; X
    // and Y are put at the new numbers 1 and 3, so f goes from 5 to 4. In the case with moving
    // sections, the deletion refers to the old section 0, which becomes 2, and the insertion to
    // the new section 3, which was 1.
    const Case cases[] = {
        {"nothing", {"abc", "d"}, {"abc", "d"}, [](ListChanges&) {}},
        {"deletions use the old numbers, insertions the new ones",
         {"abcdef"},
         {"aXcYf"},
         [](ListChanges& changes) {
             for (int item : {1, 3, 4}) changes.deleteItem({0, item});
             for (int item : {1, 3}) changes.insertItem({0, item});
         }},
        {"moves within and between sections",
         {"abc", "de"},
         {"cb", "dae"},
         [](ListChanges& changes) {
             changes.moveItem({0, 0}, {1, 1});
             changes.moveItem({0, 2}, {0, 0});
         }},
        {"a move out of a deleted section",
         {"abc", "de"},
         {"dbe"},
         [](ListChanges& changes) {
             changes.deleteSection(0);
             changes.moveItem({0, 1}, {0, 1});
         }},
        {"a move into an inserted section, and an insertion there, which is redundant",
         {"ab"},
         {"bX", "a"},
         [](ListChanges& changes) {
             changes.insertSection(0);
             changes.insertItem({0, 1});
             changes.moveItem({0, 1}, {0, 0});
         }},
        {"sections move while their items change",
         {"abc", "de", "f"},
         {"f", "X", "ac", "deY"},
         [](ListChanges& changes) {
             changes.moveSection(2, 0);
             changes.insertSection(1);
             changes.deleteItem({0, 1});
             changes.insertItem({3, 2});
         }},
        {"a reloaded section may have any length",
         {"abc", "de"},
         {"ab", "deXYZ"},
         [](ListChanges& changes) {
             changes.reloadSection(0);
             changes.reloadSection(1);
         }},
        {"a deletion overrides a move, and items that do not exist are ignored",
         {"abc"},
         {"ac"},
         [](ListChanges& changes) {
             changes.deleteItem({0, 1});
             changes.moveItem({0, 1}, {0, 0});
             changes.deleteItem({0, 7});
             changes.deleteItem({4, 0});
             changes.insertItem({0, 9});
             changes.deleteSection(3);
             changes.moveItem({0, 5}, {0, 1});
         }},
    };
    for (const auto& [name, before, after, change] : cases) {
        SCOPED_TRACE(name);
        ListChanges changes;
        change(changes);
        ASSERT_TRUE(changes.settle(counts(before), counts(after)));
        for (int section = 0; section < int(before.size()); ++section) {
            for (int item = 0; item < int(before[section].size()); ++item) {
                char letter = before[section][item];
                // Stays empty for a letter missing from `after`, which is how a deleted item is
                // expected to appear.
                std::optional<IndexPath> expected;
                for (int s = 0; s < int(after.size()); ++s) {
                    if (auto i = after[s].find(letter); i != std::string::npos) expected = {s, int(i)};
                }
                EXPECT_EQ(changes.newPath({section, item}), expected) << letter;
                if (!expected) continue;
                EXPECT_EQ(changes.oldPath(*expected), IndexPath(section, item)) << letter;
            }
        }
        for (int section = 0; section < int(after.size()); ++section) {
            for (int item = 0; item < int(after[section].size()); ++item) {
                bool isNew = std::isupper(after[section][item]);
                EXPECT_EQ(changes.oldPath({section, item}).has_value(), !isNew) << after[section][item];
            }
        }
        // A path with a single number belongs to no item and keeps its value, even where sections
        // were moved or deleted.
        EXPECT_EQ(changes.newPath(IndexPath::single(0)), IndexPath::single(0));
    }
}

TEST(ListChangesTest, CountsThatDoNotMatchTheChangesAreRefused) {
    struct Case {
        ItemCounts before, after;
        std::function<void(ListChanges&)> change;
    };
    // The third case has five items on both sides, but the counts have to match section by
    // section. The fourth inserts an item, which doesn't create the section around it. The fifth
    // moves two items to one place, which is refused although the totals agree.
    const Case cases[] = {
        {{3}, {4}, [](ListChanges&) {}},
        {{3},
         {3},
         [](ListChanges& changes) {
             changes.deleteItem({0, 0});
         }},
        {{3, 2}, {2, 3}, [](ListChanges&) {}},
        {{3},
         {3, 0},
         [](ListChanges& changes) {
             changes.insertItem({1, 0});
         }},
        {{3},
         {3},
         [](ListChanges& changes) {
             changes.moveItem({0, 0}, {0, 2});
             changes.moveItem({0, 1}, {0, 2});
         }},
    };
    for (const auto& [before, after, change] : cases) {
        ListChanges changes;
        change(changes);
        EXPECT_FALSE(changes.settle(before, after)) << "case " << &before - &cases[0].before;
    }
}

TEST(ListChangesTest, ReloadedItemsAreKnownByTheirOldPaths) {
    ListChanges changes;
    changes.reloadItem({0, 1});
    // The item moves from 1 to 0, yet its reload is known under the old path {0, 1}; as an old
    // path, {0, 0} names the other item.
    changes.moveItem({0, 1}, {0, 0});
    changes.reloadSection(1);
    ASSERT_TRUE(changes.settle({2, 1}, {2, 1}));
    EXPECT_TRUE(changes.reloads({0, 1}));
    EXPECT_TRUE(changes.reloads({1, 0}));
    EXPECT_FALSE(changes.reloads({0, 0}));
}

}  // namespace
}  // namespace ui
