/*
 * Checks the size, the alignment and the tint of a badge: a caption and, above it, a row with a
 * value text and an optional view. The tests reach these parts by position, caption first and row
 * last, so a different order of subviews breaks them. The badge is in a window so that it takes on
 * the traits of the device and screen, which choose its font and height.
 */
#include "quellan/views/BadgeView.h"

#include "platform/text/TextMeasure.h"
#include "quellan/views/ReviewRatingView.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Rect;
using ui::TextAlignment;

struct BadgeViewTest : ui::WindowTest {
    BadgeViewTest() { window->addSubview(badge); }

    Rect stackFrame() const { return badge->subviews().back()->frame(); }

    Ref<BadgeView> badge = make<BadgeView>();
};

TEST_F(BadgeViewTest, TheBadgeIsWideEnoughForItsValue) {
    struct {
        ui::InterfaceIdiom idiom;
        ui::Size screen;
        FontUseCase font;
        double height;
    } cases[] = {
        {ui::InterfaceIdiom::phone, {375, 667}, FontUseCase::productBadgeValue, 50},
        {ui::InterfaceIdiom::tablet, {1024, 768}, FontUseCase::productRegularBadgeTitle, 75},
    };
    for (const auto& each : cases) {
        ui::Device::current().setIdiom(each.idiom);
        ui::Screen::main().setBounds({{}, each.screen});
        settle();
        // The second pass sets the same text, so clearing it first makes this a real change under
        // the new traits.
        badge->setValueText({});
        badge->setValueText("No. 12");
        badge->setFrame({{}, badge->sizeThatFits({300, 300})});
        ui::Font font = each.font.font(badge->traitCollection());
        EXPECT_EQ(badge->frame().size(), (ui::Size{ui::lineSize("No. 12", font).width, each.height}));
        settle();
        EXPECT_EQ(stackFrame().width, badge->frame().width);
        EXPECT_EQ(BadgeView::height(badge->traitCollection()), each.height);
    }
}

TEST_F(BadgeViewTest, ValueIsAlignedLeftOrCentered) {
    badge->setFrame({0, 0, 200, 50});
    badge->setValueText("4.5");
    auto stars = make<ReviewRatingView>();
    badge->setValueView(stars);
    badge->setCaption("1.2K Ratings");
    double width = 0;
    // In a badge 200 wide a row of 80 would start at 100 - 80 / 2 = 60. Natural alignment starts
    // at 0; left gives the middle, just like center.
    for (auto alignment : {TextAlignment::natural, TextAlignment::left, TextAlignment::center}) {
        badge->setAlignment(alignment);
        settle();
        width = stackFrame().width;
        EXPECT_EQ(stackFrame().x, alignment == TextAlignment::natural ? 0 : 100 - width / 2) << int(alignment);
    }
    EXPECT_EQ(stars->frame().maxX(), width);
    EXPECT_EQ(stars->frame().maxY(), 30);

    auto caption = ui::as<ui::Label>(badge->subviews().front());
    // The caption's baseline, not its frame, lies on the bottom edge at 50, so descenders hang
    // below the badge.
    EXPECT_EQ(caption->frame().y + caption->firstBaselineFromTop(), 50);
    badge->setAlignment(TextAlignment::natural);
    EXPECT_EQ(caption->textAlignment(), TextAlignment::left) << "below the value, also from right to left";
}

TEST_F(BadgeViewTest, TintColorsTheValueNotTheCaption) {
    badge->setCaption("Age");
    badge->setValueText("12+");
    auto stars = make<ReviewRatingView>();
    badge->setValueView(stars);
    settle();
    badge->setTintColor(ui::Color::tintRed());
    EXPECT_EQ(stars->tintColor(), ui::Color::tintRed());
    auto valueLabel = ui::as<ui::Label>(stars->superview()->subviews().front());
    EXPECT_EQ(valueLabel->textColor(), ui::Color::tintRed());
    EXPECT_EQ(ui::as<ui::Label>(badge->subviews().front())->textColor(), ui::Color::midGray());
}

}  // namespace
}  // namespace quellan
