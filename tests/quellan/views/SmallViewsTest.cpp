#include <cmath>

#include "quellan/views/AspectRatio.h"
#include "quellan/views/DividerView.h"
#include "quellan/views/FadeInDynamicTypeButton.h"
#include "quellan/views/PaletteBackgroundView.h"
#include "quellan/views/RatingView.h"
#include "quellan/views/TransitionViewContainer.h"
#include "quellan/views/ViewReusePool.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Rect;
using ui::Size;

struct SmallViewsTest : ui::WindowTest {};

TEST_F(SmallViewsTest, DividerTakesRoomByStyleAndTextSize) {
    using Style = DividerView::Style;
    ui::TraitCollection large{.contentSizeCategory = ui::ContentSizeCategory::large, .displayScale = 2};
    EXPECT_EQ(DividerView::height(Style::smallLockup, large), 16.5);
    EXPECT_EQ(DividerView::height(Style::todayCardList, large), 5.5);
    EXPECT_EQ(DividerView::height(Style::regular, large), 30.5);
    EXPECT_EQ(DividerView::height(Style::dividerOnly, large), 0.5);
    ui::TraitCollection largest{.contentSizeCategory = ui::ContentSizeCategory::extraExtraExtraLarge,
                                .displayScale = 3};
    EXPECT_EQ(DividerView::height(Style::regular, largest), 41 + 1 / 3.0);
    EXPECT_EQ(hairline({.displayScale = 1}), 1);
    EXPECT_EQ(hairline({.displayScale = 1.25}), 0.8) << "one pixel";
    EXPECT_EQ(hairline({}), 0.5) << "as on the screen";

    auto divider = make<DividerView>();
    window->addSubview(divider);
    divider->setFrame({0, 0, 375, 100});
    divider->setStyle(Style::smallLockup);
    settle();
    EXPECT_EQ(divider->subviews().back()->frame(), Rect(70, 49.75, 305, 0.5));
    divider->setSeparatorInset({0, 20, 0, 10});
    settle();
    EXPECT_EQ(divider->subviews().back()->frame(), Rect(20, 49.75, 345, 0.5));
}

TEST_F(SmallViewsTest, TextFadesOutBeforeTheMoreButton) {
    auto button = moreButton(ui::Color::white());
    auto fade = [&] { return button->subviews().back()->frame(); };
    button->setFrame({200, 100, 60, 20});
    window->addSubview(button);
    settle();
    EXPECT_EQ(fade(), ui::Rect(-40, 0, 40, 20));
    ui::ContentSizePreference::shared().setCategory(ui::ContentSizeCategory::extraExtraExtraLarge);
    settle();
    EXPECT_EQ(fade(), ui::Rect(-55, 0, 55, 20));

    auto large = make<FadeInDynamicTypeButton>(FontUseCase::productRatingShelfRating, ui::Color::white());
    large->setFrame({0, 0, 60, 80});
    large->layoutIfNeeded();
    EXPECT_EQ(large->subviews().back()->frame(), ui::Rect(-100, 0, 100, 80));
}

TEST_F(SmallViewsTest, TheMoreButtonIsAtTheEndOfTheTextsOwnDirection) {
    auto button = moreButton(ui::Color::white());
    window->addSubview(button);
    auto text = make<ui::Label>(ui::Rect{20, 100, 200, 60});
    for (auto direction : {ui::LayoutDirection::leftToRight, ui::LayoutDirection::rightToLeft}) {
        ui::Device::current().setLayoutDirection(direction);
        for (const char* words : {"Two rows of bees", "שתי שורות של דבורים"}) {
            SCOPED_TRACE(words);
            text->setText(words);
            button->placeAtEndOf(*text);
            settle();
            ui::Rect frame = button->frame(), fade = button->subviews().back()->frame();
            bool endsRight = words[0] == 'T';
            EXPECT_EQ(frame.maxY(), 160);
            EXPECT_EQ(endsRight ? frame.maxX() : frame.x, endsRight ? 220 : 20);
            EXPECT_EQ(endsRight ? fade.maxX() : fade.x, endsRight ? 0 : frame.width);
        }
    }
}

TEST_F(SmallViewsTest, AspectRatioFitsAndFills) {
    struct {
        AspectRatio ratio;
        Size room, fitting, filling;
    } cases[] = {
        {{16, 9}, {320, 320}, {320, 180}, {16.0 / 9 * 320, 320}},
        {{16, 9}, {160, 90}, {160, 90}, {160, 90}},
        {{16, 9}, {320, 0}, {320, 180}, {0, 0}},
        {{1, 2}, {100, 100}, {50, 100}, {100, 200}},
        {{16, 0}, {320, 180}, {0, 180}, {320, 0}},
        {{0, 9}, {320, 180}, {0, 180}, {320, 0}},
    };
    for (const auto& each : cases) {
        EXPECT_EQ(each.ratio.sizeFitting(each.room), each.fitting) << each.ratio.description();
        EXPECT_EQ(each.ratio.sizeFilling(each.room), each.filling) << each.ratio.description();
    }
    EXPECT_EQ((AspectRatio{2.5, 1}.description()), "2.5:1");
}

TEST_F(SmallViewsTest, TheReusePoolIsLimitedAndReturnsTheLatestView) {
    ViewReusePool<ui::View> pool(2);
    int prepared = 0;
    pool.setReusePreparationHandler([&](ui::View&) { ++prepared; });
    auto a = make<ui::View>(), b = make<ui::View>(), c = make<ui::View>();
    for (const auto& view : {a, b, c}) window->addSubview(view);
    EXPECT_TRUE(pool.enqueue(a));
    EXPECT_TRUE(pool.enqueue(b));
    EXPECT_FALSE(pool.enqueue(c));
    EXPECT_EQ(c->superview(), nullptr);
    EXPECT_EQ(prepared, 2);
    EXPECT_EQ(pool.dequeue(), b);
    EXPECT_EQ(pool.dequeue(), a);
    EXPECT_EQ(pool.dequeue(), nullptr);
}

TEST_F(SmallViewsTest, TheViewFillsItsContainerWhileItIsASubview) {
    auto video = make<ui::View>();
    auto container = make<TransitionViewContainer<ui::View>>(video);
    container->setFrame({0, 0, 300, 169});
    container->layoutIfNeeded();
    EXPECT_EQ(video->frame(), Rect(0, 0, 300, 169));

    window->addSubview(video);
    EXPECT_FALSE(container->backingViewIsSubview());
    container->setFrame({0, 0, 200, 100});
    container->layoutIfNeeded();
    EXPECT_EQ(video->frame(), Rect(0, 0, 300, 169));

    container->addSubview(video);
    container->layoutIfNeeded();
    EXPECT_EQ(video->frame(), Rect(0, 0, 200, 100));
}

TEST_F(SmallViewsTest, PaletteIsTintedEverywhere) {
    auto palette = PaletteBackgroundView::navigationBarStyled();
    palette->setFrame({0, 0, 300, 64});
    palette->setFrame({0, 0, 500, 20});
    EXPECT_EQ(palette->contentView().subviews().front()->frame(), Rect(0, 0, 500, 20));
    EXPECT_EQ(palette->backgroundTintColor(), ui::Color::white(1, 0.82));
}

TEST_F(SmallViewsTest, RatingAsText) {
    struct {
        double rating;
        std::string full, withoutEmpty;
    } cases[] = {
        {0, "☆☆☆☆☆", ""},       {0.2, "☆☆☆☆", ""},    {2.3, "★★¼☆☆", "★★¼"},       {2.74, "★★½☆☆", "★★½"},
        {2.75, "★★¾☆☆", "★★¾"}, {3.1, "★★★☆", "★★★"}, {4.8, "★★★★¾", "★★★★¾"},     {5, "★★★★★", "★★★★★"},
        {7, "★★★★★", "★★★★★"},  {-1, "☆☆☆☆☆", ""},    {std::nan(""), "☆☆☆☆☆", ""},
    };
    for (const auto& [rating, full, withoutEmpty] : cases) {
        EXPECT_EQ(RatingView::stringFromRating(rating, false), full) << rating;
        EXPECT_EQ(RatingView::stringFromRating(rating, true), withoutEmpty) << rating;
    }
    auto view = make<RatingView>();
    Size size = view->sizeThatFits({});
    view->setRating(0);
    view->setHideEmptyStars(true);
    EXPECT_EQ(view->sizeThatFits({10, 10}), size);
}

TEST_F(SmallViewsTest, RatingAsRowOfStars) {
    auto view = make<ReviewRatingView>();
    Size five = view->sizeThatFits({});
    double star = five.height, step = star + 3;
    EXPECT_EQ(five.width, 5 * step - 3);
    view->setRating(2.5);
    EXPECT_EQ(view->sizeThatFits({}), five);
    view->setShowsEmptyStars(false);
    EXPECT_EQ(view->sizeThatFits({}).width, 2.5 * step - 3);

    // Full stars are filled at their center, the half star only left of its center.
    view->setFrame({{}, five});
    auto picture = ui::render(five, 2, [&](ui::Canvas& canvas) { view->render(canvas, {{}, five}); });
    auto isFilled = [&](double x) { return picture->bitmap()->color(int(2 * x), int(star)).alpha > 0.5; };
    EXPECT_TRUE(isFilled(star / 2));
    EXPECT_TRUE(isFilled(2 * step + star / 2 - 1));
    EXPECT_FALSE(isFilled(2 * step + star / 2 + 1));
    EXPECT_FALSE(isFilled(3 * step + star / 2));

    view->setRating(0);
    EXPECT_EQ(view->sizeThatFits({}).width, 0);
}

}  // namespace
}  // namespace quellan
