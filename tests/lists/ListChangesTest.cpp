#include "platform/lists/ListChanges.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>

namespace ui {
namespace {

// A list of letters, one word for each section. Every letter names its item, so that the text says where it belongs.
ItemCounts counts(const std::vector<std::string>& words) {
    ItemCounts counts;
    for (const auto& word : words) counts.push_back(int(word.size()));
    return counts;
}

TEST(ListChangesTest, GivesEveryItemItsNewPlace) {
    struct Case {
        const char* name;
        std::vector<std::string> before, after;  // capitals are new
        std::function<void(ListChanges&)> change;
    };
    const Case cases[] = {
        {"nothing", {"abc", "d"}, {"abc", "d"}, [](ListChanges&) {}},
        {"deletions count in the old list, insertions in the new one",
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
        {"out of a section that goes",
         {"abc", "de"},
         {"dbe"},
         [](ListChanges& changes) {
             changes.deleteSection(0);
             changes.moveItem({0, 1}, {0, 1});
         }},
        {"into a section that comes, and out of it what is told twice",
         {"ab"},
         {"bX", "a"},
         [](ListChanges& changes) {
             changes.insertSection(0);
             changes.insertItem({0, 1});
             changes.moveItem({0, 1}, {0, 0});
         }},
        {"sections change places while their items change",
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
        {"deleted wins over moved, and what does not exist over nothing",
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
        EXPECT_EQ(changes.newPath(IndexPath::single(0)), IndexPath::single(0));
    }
}

TEST(ListChangesTest, RefusesCountsThatDoNotFit) {
    struct Case {
        ItemCounts before, after;
        std::function<void(ListChanges&)> change;
    };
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

TEST(ListChangesTest, RemembersWhatIsShownAnewWhereverItGoes) {
    ListChanges changes;
    changes.reloadItem({0, 1});
    changes.moveItem({0, 1}, {0, 0});
    changes.reloadSection(1);
    ASSERT_TRUE(changes.settle({2, 1}, {2, 1}));
    EXPECT_TRUE(changes.reloads({0, 1}));
    EXPECT_TRUE(changes.reloads({1, 0}));
    EXPECT_FALSE(changes.reloads({0, 0}));
}

}  // namespace
}  // namespace ui
