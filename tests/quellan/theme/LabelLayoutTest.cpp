/*
 * Checks two layouts that place labels by the distance between baselines, and the estimate of
 * lines from a height. The tests give the layouts a column and compare the frames they set on the
 * labels. A frame begins 16 points above its first baseline, so the expected numbers follow from
 * baselines and line counts.
 */
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/FixedSpaceLabelLayout.h"
#include "quellan/theme/RankedLabelLayout.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

// Takes two lines of body text in the column of 300 points.
constexpr const char* longText = "A story that takes more room than a single line of this narrow column has";

// Lines of the body font have 16 points above the baseline and 4 below. The top of the column is at y = 10.
class LabelLayoutTest : public ui::WindowTest {
protected:
    static Ref<ui::Label> body(const char* text) {
        auto label = make<DynamicTypeLabel>(FontUseCase::standardBody, 0, ui::LineBreak::wordWrap);
        label->setText(text);
        return label;
    }

    const ui::Rect column{5, 10, 300, 400};
    const Dimension space{30, ui::TextStyle::body};
};

TEST_F(LabelLayoutTest, ColumnHasFixedDistancesBetweenBaselines) {
    auto first = body("One"), empty = body(""), second = body(longText);
    // The first baseline is at 10 + 30 = 40, so the label begins at 24. The empty label is skipped
    // together with its space, which puts the last baseline at 70, the returned value.
    EXPECT_EQ((FixedSpaceLabelLayout{{{first, space}, {empty, space, true}, {second, space}}}.layout(column, *window)),
              70);
    EXPECT_EQ(first->frame(), ui::Rect(5, 24, 300, 20));
    EXPECT_EQ(empty->frame(), ui::Rect());
    EXPECT_EQ(second->frame(), ui::Rect(5, 34, 300, 40));  // the last baseline is fixed, so two lines begin higher
    // With nothing to place, the result is the top of the column.
    EXPECT_EQ((FixedSpaceLabelLayout{{{empty, space, true}}}.layout(column, *window)), 10);
}

TEST_F(LabelLayoutTest, SecondaryLabelHasOneLineIfThePrimaryLabelHasMore) {
    // With one line in both labels, the first baseline is 30 below the top of the column. Once
    // either has two lines it is 20, so the primary label begins at 10 + 20 - 16 = 14.
    struct {
        const char *primary, *secondary;
        double primaryTop, primaryHeight, secondaryTop, secondaryHeight;
    } cases[] = {
        {"One", "Two", 24, 20, 44, 20},
        {"One", longText, 14, 20, 34, 40},
        {longText, longText, 14, 40, 54, 20},
        {longText, "", 14, 40, 54, 0},
    };
    for (const auto& row : cases) {
        auto primary = body(row.primary), secondary = body(row.secondary);
        RankedLabelLayout layout{primary, secondary, space, Dimension::bodySpace20, Dimension::bodySpace20, 2};
        layout.layout(column, *window);
        EXPECT_EQ(primary->frame(), ui::Rect(5, row.primaryTop, 300, row.primaryHeight));
        EXPECT_EQ(secondary->frame(), ui::Rect(5, row.secondaryTop, 300, row.secondaryHeight));
        // The space used above the first baseline: top + 16 - 10, so 30 or 20.
        EXPECT_EQ(layout.lastPrimarySpace, row.primaryTop + 6);
    }
}

TEST_F(LabelLayoutTest, LinesAreEstimatedFromTheHeight) {
    auto label = body("One");
    // The height is divided by the line height of 20 and rounded to the nearest count, but at
    // least one: 49 gives 2.45 and so 2, 51 gives 2.55 and so 3.
    for (auto [height, lines] : {std::pair{0.0, 1}, {20, 1}, {40, 2}, {49, 2}, {51, 3}}) {
        EXPECT_EQ(estimatedNumberOfLines(*label, {100, height}), lines) << height;
    }
    // An unlimited height must still give a large positive number.
    EXPECT_GT(estimatedNumberOfLines(*label, {100, ui::unlimited}), 1000);
}

}  // namespace
}  // namespace quellan
