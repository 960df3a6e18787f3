/*
 * Checks that index paths sort and hash by section and item, where single(0) has the item -1 and
 * so precedes item 0.
 */
#include "platform/base/IndexPath.h"

#include <gtest/gtest.h>

#include <set>
#include <unordered_set>

using namespace ui;

TEST(IndexPath, OrdersBySectionThenItem) {
    std::set<IndexPath> paths{{1, 0}, {0, 7}, {0, 2}, IndexPath::single(0)};
    EXPECT_EQ(std::vector(paths.begin(), paths.end()), (std::vector<IndexPath>{{0, -1}, {0, 2}, {0, 7}, {1, 0}}));
    EXPECT_NE(IndexPath::single(0), (IndexPath{0, 0}));
    EXPECT_EQ(std::unordered_set(paths.begin(), paths.end()).count({0, 7}), 1);
}
