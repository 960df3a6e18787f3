/*
 * Applies a model to a rounded button cell, sizes the cell for a width of 375 and checks the
 * button's place and the action that a tap performs, with and without a divider.
 */
#include "quellan/shelves/RoundedButtonCollectionViewCell.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "tests/support/ActionPage.h"
#include "tests/support/PageTraits.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using RoundedButtonTest = ui::WindowTest;

TEST_F(RoundedButtonTest, RoundedButtonPerformsItsAction) {
    auto page = make<ActionPage>();
    window->setRootViewController(page);
    auto cell = make<RoundedButtonCollectionViewCell>();
    page->view().addSubview(cell);
    auto model = make<RoundedButton>();
    auto traits = pageTraits();
    // The size is computed from the same model that was just applied, and settle() completes the
    // layout before the button's frame is read.
    auto apply = [&] {
        cell->applyModel(*model, ModelViewLayoutAxis::vertical, false, {}, *traits);
        cell->setFrame({{}, cell->cellClass.size(*model, {375, 0}, false, *traits)});
        settle();
        return cell->button().frame();
    };
    model->title = "Subscribe";
    ui::Rect button = apply();
    EXPECT_EQ(cell->frame().height, 150);
    EXPECT_EQ(button.y, 50);
    EXPECT_EQ(button.height, 50);
    EXPECT_EQ(button.midX(), 187.5);
    tap(cell->button());
    // The model has no click action yet, so the tap has no effect.
    EXPECT_EQ(page->runner->performed.size(), 0U);

    model->hasDivider = true;
    model->title = "A title that is far too long for any button on this screen, however small its letters";
    model->clickAction = make<Action>();
    button = apply();
    EXPECT_EQ(cell->frame().height, 150.5);
    // The long title is limited to 375 - 2 * 20 = 335. The divider adds 0.5 to the cell's height
    // and moves the button down by 20.5.
    EXPECT_EQ(button, ui::Rect(20, 70.5, 335, 50));
    tap(cell->button());
    EXPECT_EQ(page->runner->performed, std::vector{model->clickAction});

    model->hasDivider = false;
    // The same cell must return to the plain layout when its next model has no divider.
    EXPECT_EQ(apply().y, 50);
}

}  // namespace
}  // namespace quellan
