/*
 * Checks the rows that display an action: their accessory, the edges of title and separator, the
 * title colour and the behaviour while editing. A test makes a cell with shown(), changes the
 * fields of the action, applies it to the same cell again and reads the cell's row(). Because one
 * cell goes through many states, the tests also prove that nothing of an earlier state is left
 * behind. The frames follow from a row 375 wide with margins of 20.
 */
#include "kit/actions/FlowAction.h"
#include "quellan/shelves/ActionCollectionViewCell.h"
#include "quellan/shelves/ActionCollectionViewTableCell.h"
#include "quellan/shelves/ActionTableViewCell.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "tests/support/PageTraits.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using enum ActionPresentationStyle;
using Axis = ModelViewLayoutAxis;

class ActionRowTest : public ui::WindowTest {
protected:
    template <class Cell>
    Ref<Cell> shown() {
        // The cell is placed in the window at its own preferred height, so that settle() lays it
        // out and its frames can be compared.
        auto cell = make<Cell>();
        cell->setFrame({0, 0, 375, Cell::preferredHeight});
        window->addSubview(cell);
        return cell;
    }
    // Reads the fields of the shared action anew, so change them first and then call this. Frames
    // are valid only after the settle() at its end.
    void apply(AnyModelView& cell, Axis axis = Axis::vertical, bool isLastItem = false) {
        cell.applyModel(*action, axis, isLastItem, {}, *page);
        settle();
    }

    const Ref<SnapshotPageTraitEnvironment> page = pageTraits();
    const Ref<Action> action = make<Action>();
};

TEST_F(ActionRowTest, AccessoryFollowsTheAction) {
    using Symbol = AccessoryType::Symbol;
    struct {
        ActionPresentationStyle style;
        std::optional<std::string> text;
        // The expected accessory on the page 375 wide and on the one of 1024 by 768; an empty
        // value means no accessory. Styles are flags: disclosureWhenCompact alone shows the
        // indicator on the narrow page only, and together with disclosure it shows on both.
        std::optional<AccessoryType> compact, regular;
    } cases[] = {
        {none, {}, {}, {}},
        {none, "3", {{AccessoryType::Text{"3"}}}, {{AccessoryType::Text{"3"}}}},
        {disclosure, {}, {{Symbol::disclosureIndicator}}, {{Symbol::disclosureIndicator}}},
        {disclosure, "3", {{AccessoryType::TextDisclosure{"3"}}}, {{AccessoryType::TextDisclosure{"3"}}}},
        {disclosureWhenCompact, {}, {{Symbol::disclosureIndicator}}, {}},
        {disclosureWhenCompact | disclosure, {}, {{Symbol::disclosureIndicator}}, {{Symbol::disclosureIndicator}}},
    };
    auto cell = shown<ActionTableViewCell>();
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    auto widePage = pageTraits({1024, 768});
    for (const auto& [style, text, compact, regular] : cases) {
        action->presentationStyle = style;
        action->accessoryText = text;
        apply(*cell);
        EXPECT_EQ(cell->row().accessoryType(), compact) << int(style);
        // Views are compared by identity, so this one has to be taken before the second apply.
        auto view = cell->row().accessoryView();
        apply(*cell);
        EXPECT_EQ(cell->row().accessoryView(), view) << "the same accessory is not made anew";
        cell->applyModel(*action, Axis::vertical, false, {}, *widePage);
        EXPECT_EQ(cell->row().accessoryType(), regular) << int(style);
    }
}

TEST_F(ActionRowTest, TitleEndsBeforeTheAccessoryAndLinesKeepTheMargins) {
    // The title is longer than any row, so the label fills all the room it gets and its right edge
    // shows where the limit is.
    action->title = "A title that is far too long for any row of this page, whatever stands beside it";
    action->accessoryText = "3 Episodes";
    auto cell = shown<ActionCollectionViewCell>();
    apply(*cell);
    const ActionRowContent& row = cell->row();
    // The accessory ends at the right margin, 375 - 20 = 355, and the title stops 16 before the
    // accessory begins.
    EXPECT_EQ(row.accessoryView()->frame().maxX(), 355);
    EXPECT_EQ(row.textLabel().frame().x, 20);
    EXPECT_EQ(row.textLabel().frame().maxX(), row.accessoryView()->frame().x - 16);
    // In a vertical list the line runs on to the edge of the row, 20 + 355 = 375. In a horizontal
    // shelf it stops at the margin, 20 + 335 = 355, and the last item hides it but still gives it
    // a frame.
    EXPECT_EQ(row.separatorView().frame(), ui::Rect(20, 44, 355, 0.5));

    apply(*cell, Axis::horizontal, true);
    EXPECT_EQ(row.separatorView().frame(), ui::Rect(20, 44, 335, 0.5));
    EXPECT_TRUE(row.separatorView().isHidden());

    action->accessoryText = "A text that would leave nothing of the row to the title, not even a single letter";
    apply(*cell);
    // A long accessory may grow leftwards only to the middle, 375 / 2 = 187.5, which leaves the
    // title 20 to 171.5.
    EXPECT_EQ(row.accessoryView()->frame().x, 187.5);  // half of the row
    EXPECT_EQ(row.accessoryView()->frame().maxX(), 355);
    EXPECT_EQ(row.textLabel().frame().maxX(), 187.5 - 16);

    action->accessoryText.reset();
    apply(*cell);
    // With no accessory the gap of 16 goes too, and the title reaches the margin.
    EXPECT_EQ(row.textLabel().frame().maxX(), 355);
}

TEST_F(ActionRowTest, TitleIsBlackOrFollowsTheTint) {
    auto cell = shown<ActionCollectionViewCell>();
    action->presentationStyle = tintedTitle;
    apply(*cell);
    // The tint changes after the action was applied, so the label has to follow the cell's tint
    // and not keep a colour copied earlier.
    cell->setTintColor(ui::Color::tintRed());
    EXPECT_EQ(cell->row().textLabel().textColor(), ui::Color::tintRed());
    action->presentationStyle = none;
    apply(*cell);
    // The cell is still tinted red here, so black comes from the style alone.
    EXPECT_EQ(cell->row().textLabel().textColor(), ui::Color::black());
}

TEST_F(ActionRowTest, EditableRowHasNoAccessoryWhileItIsEdited) {
    auto cell = shown<ActionCollectionViewTableCell>();
    auto flow = make<FlowAction>(FlowPage::shows);
    flow->accessoryText = "3";
    cell->applyModel(*flow, Axis::vertical, false, {}, *page);
    settle();
    const ActionRowContent& row = cell->row();
    EXPECT_EQ(row.accessoryType(), (AccessoryType{AccessoryType::Text{"3"}}));
    double textWidth = row.textLabel().frame().width;

    cell->setEditing(true);
    settle();
    EXPECT_TRUE(row.accessoryView()->isHidden());
    // While the accessory is hidden the title takes its room as well: 375 - 2 * 20 = 335.
    EXPECT_EQ(row.textLabel().frame().width, 335);
    // A model applied during editing must not bring the accessory back; it appears once editing
    // ends.
    flow->accessoryText = "4";
    cell->applyModel(*flow, Axis::vertical, false, {}, *page);
    EXPECT_TRUE(row.accessoryView()->isHidden());

    cell->setEditing(false);
    settle();
    EXPECT_FALSE(row.accessoryView()->isHidden());
    // The accessory now reads "4" instead of "3", and digits may differ slightly in width, hence
    // the tolerance.
    EXPECT_NEAR(row.textLabel().frame().width, textWidth, 2);

    action->accessoryText = "5";  // displayed only if the row opens a page
    apply(*cell);
    EXPECT_EQ(row.accessoryType(), std::nullopt);
}

}  // namespace
}  // namespace quellan
