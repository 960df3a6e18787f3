/*
 * Checks when the coordinator tells its handler that the header has left or entered the screen.
 * Each scroll sets the offset of a real scroll view, passes the view to `didScroll` and compares
 * the modes reported since then.
 */
#include "quellan/product/ProductScrollCoordinator.h"

#include <gtest/gtest.h>

namespace quellan {
namespace {

TEST(ProductScrollCoordinatorTest, TheHandlerIsCalledWhenTheHeaderDisappearsAndReappears) {
    using enum ProductNavigationBarMode;
    std::vector<ProductNavigationBarMode> told;
    auto coordinator =
        make<ProductScrollCoordinator>([&](ProductNavigationBarMode mode, double) { told.push_back(mode); });
    auto list = make<ui::ScrollView>(ui::Rect{0, 0, 375, 600});
    list->setContentSize({375, 2000});
    list->setContentInset({20, 0, 0, 0});
    auto scrollTo = [&](double distance) {
        // Drops earlier reports, so each result holds what this scroll alone has caused.
        told.clear();
        // With an inset of 20, the offset is -20 at rest, so a distance of 150 means an offset of
        // 130.
        list->setContentOffset({0, distance - 20});
        coordinator->didScroll(*list);
        return told;
    };
    using Modes = std::vector<ProductNavigationBarMode>;

    EXPECT_EQ(scrollTo(500), Modes()) << "the distance is not known";
    coordinator->setLockupDistance(150);
    EXPECT_EQ(told, Modes{lockupVisible});
    // The limit itself counts as scrolled away. At 400 nothing changes, so nothing is reported.
    EXPECT_EQ(scrollTo(150), Modes{lockupScrolledAway});
    EXPECT_EQ(scrollTo(400), Modes());
    EXPECT_EQ(scrollTo(149), Modes{lockupVisible});
    EXPECT_EQ(scrollTo(151), Modes{lockupScrolledAway});
    coordinator->setLockupDistance({});
    EXPECT_EQ(scrollTo(151), Modes{lockupVisible});
}

}  // namespace
}  // namespace quellan
