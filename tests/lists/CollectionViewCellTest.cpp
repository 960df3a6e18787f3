/*
 * Checks that a cell keeps its backgrounds, content and added subviews in a fixed stack, stretches
 * the first three parts to its size, and shows the selected background while selected.
 */
#include "platform/lists/CollectionViewCell.h"

#include "tests/support/WindowTest.h"

namespace ui {
namespace {

TEST(CollectionViewCellTest, PartsAreStackedAndFillTheCell) {
    auto cell = make<CollectionViewCell>();
    auto background = make<View>(), selected = make<View>(), badge = make<View>();
    cell->addSubview(badge);
    cell->setSelectedBackgroundView(selected);
    cell->setBackgroundView(make<View>());
    cell->setBackgroundView(background);
    // The badge was added first but ends on top, and the first background view is gone because the
    // second replaced it.
    const std::vector<Ref<View>> order{background, selected, cell->contentView(), badge};
    EXPECT_EQ(cell->subviews(), order);

    for (const Rect& frame : {Rect(3, 4, 100 / 3.0, 20.1), Rect(0, 0, 0, 0), Rect(0, 0, 320, 44)}) {
        cell->setFrame(frame);
        for (int part = 0; part < 3; ++part) EXPECT_EQ(order[part]->frame(), Rect({}, frame.size()));
    }
    EXPECT_EQ(badge->frame(), Rect());

    EXPECT_EQ(selected->alpha(), 0);
    cell->setHighlighted(true);
    cell->setSelected(true);
    cell->setHighlighted(false);
    EXPECT_EQ(selected->alpha(), 1);
    cell->setSelected(false);
    EXPECT_EQ(selected->alpha(), 0);
}

}  // namespace
}  // namespace ui
