#include "quellan/views/StackView.h"

#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Rect;
using ui::Size;
using Alignment = StackView::Alignment;
using Axis = StackView::Axis;

struct Block : ui::View {
    Block(Size size, double baseline = 0) : size(size), baseline(baseline) {}

    Size sizeThatFits(Size) override { return size; }
    double lastBaselineFromBottom() override { return baseline; }

    Size size;
    double baseline;
};

struct StackViewTest : ui::WindowTest {
    std::vector<Rect> frames() {
        stack->layoutIfNeeded();
        std::vector<Rect> frames;
        for (const auto& view : stack->nonHiddenSubviews()) frames.push_back(view->frame());
        return frames;
    }

    Ref<StackView> stack = make<StackView>(Rect{0, 0, 100, 20});
};

TEST_F(StackViewTest, AlignmentDeterminesFramesAndSize) {
    stack->addSubview(make<Block>(Size{10, 8}, 2));
    auto hidden = make<Block>(Size{50, 50});
    hidden->setHidden(true);
    stack->addSubview(hidden);
    stack->addSubview(make<Block>(Size{30, 40}, 5));
    stack->setSpacing(4);
    struct {
        Alignment alignment;
        Rect first, second;
        Size fitting;
    } cases[] = {
        {Alignment::fill, {0, 0, 10, 20}, {14, 0, 30, 20}, {44, 25}},
        {Alignment::leading, {0, 0, 10, 8}, {14, 0, 30, 20}, {44, 25}},
        {Alignment::center, {0, 6, 10, 8}, {14, 0, 30, 20}, {44, 25}},
        {Alignment::trailing, {0, 12, 10, 8}, {14, 0, 30, 20}, {44, 25}},
        {Alignment::lastBaseline, {0, 14, 10, 8}, {14, 5, 30, 20}, {44, 20}},
    };
    for (const auto& [alignment, first, second, fitting] : cases) {
        stack->setAlignment(alignment);
        EXPECT_EQ(frames(), (std::vector{first, second})) << int(alignment);
        EXPECT_EQ(stack->sizeThatFits({200, 25}), fitting) << int(alignment);
    }
    EXPECT_EQ(hidden->frame(), Rect());

    stack->setAxis(Axis::vertical);
    stack->setAlignment(Alignment::center);
    EXPECT_EQ(frames(), (std::vector{Rect(45, 0, 10, 8), Rect(35, 12, 30, 40)}));
    EXPECT_EQ(stack->sizeThatFits({20, 200}), (Size{20, 52}));
}

TEST_F(StackViewTest, EqualSpacingDistributesFreeSpace) {
    for (double width : {10, 20, 30}) stack->addSubview(make<Block>(Size{width, 20}));
    stack->setSpacing(5);
    stack->setDistribution(StackView::Distribution::equalSpacing);
    EXPECT_EQ(frames(), (std::vector{Rect(0, 0, 10, 20), Rect(30, 0, 20, 20), Rect(70, 0, 30, 20)}));
    stack->setFrame({0, 0, 60, 20});
    EXPECT_EQ(frames(), (std::vector{Rect(0, 0, 10, 20), Rect(15, 0, 20, 20), Rect(40, 0, 30, 20)}));
    EXPECT_EQ(make<StackView>()->sizeThatFits({50, 50}), Size());
}

}  // namespace
}  // namespace quellan
