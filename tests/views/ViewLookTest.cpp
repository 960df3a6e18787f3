/*
 * Checks what views look like by drawing them into bitmaps and reading single pixels. Most tests
 * put a view or window on the screen, change it and ask colorOnScreen(), which draws the windows
 * afresh for each call. The others render a view without a window, or compare frames and the
 * values that a layer shows.
 */
#include "platform/base/Application.h"
#include "platform/graphics/ImageFilters.h"
#include "platform/views/ImageView.h"
#include "platform/views/VisualEffectView.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

// Drawn at scale 1, so the image has one pixel for each point of `size`.
Ref<Image> plainImage(Size size, Color color) {
    return render(size, 1, [&](Canvas& canvas) {
        canvas.setFillColor(color);
        canvas.fill(Rect({}, size));
    });
}

class ViewLookTest : public WindowTest {
protected:
    // Draws into a new bitmap at scale 1, so a point is also a pixel, with fractions cut off. The
    // point must lie within 375 by 667. Nothing is kept between calls, so two calls show the state
    // before and after a change.
    Color colorOnScreen(Point point) {
        auto screen = make<Bitmap>(375, 667);
        Canvas canvas(screen, 1);
        Window::drawAll(canvas);
        return screen->color(int(point.x), int(point.y));
    }
};

TEST_F(ViewLookTest, AnImageViewFollowsTheTint) {
    auto image = plainImage({20, 10}, Color::black());
    auto view = make<ImageView>(image);
    EXPECT_EQ(view->frame(), Rect(0, 0, 20, 10));
    // The image's own size counts, not the smaller one on offer.
    EXPECT_EQ(view->sizeThatFits({5, 5}), (Size{20, 10}));
    EXPECT_FALSE(view->isUserInteractionEnabled());
    window->addSubview(view);
    EXPECT_EQ(colorOnScreen({5, 5}), Color::black());

    // A template image takes its color from the tint, which the view inherits from the window,
    // instead of from its black pixels.
    view->setImage(image->asTemplate());
    window->setTintColor(Color{1, 0, 0});
    EXPECT_EQ(colorOnScreen({5, 5}), (Color{1, 0, 0}));
    view->setImage({});
    EXPECT_EQ(view->sizeThatFits({5, 5}), Size{});
    EXPECT_NE(colorOnScreen({5, 5}), (Color{1, 0, 0}));
}

TEST_F(ViewLookTest, AScaledImageIsCachedUntilMemoryIsLow) {
    int count = 0;
    // The function runs when the bitmap is needed, so `count` tells how often the image was really
    // made.
    auto drawing = make<FilterImage>(Size(4, 4), [&] {
        ++count;
        return make<Bitmap>(4, 4);
    });
    window->addSubview(make<ImageView>(drawing->image(1)));
    // The color is of no interest; the call is there to draw the image.
    colorOnScreen({});
    colorOnScreen({});
    EXPECT_EQ(count, 1);
    Application::reportLowMemory();
    colorOnScreen({});
    EXPECT_EQ(count, 2);
}

TEST_F(ViewLookTest, LaterWindowsAreDrawnOnTopAndHiddenOnesAreNot) {
    window->setBackgroundColor(Color::white());
    auto second = make<Window>();
    second->setBackgroundColor(Color{0, 0, 1});
    // A new window starts hidden, so the first window is still the one seen.
    EXPECT_EQ(colorOnScreen({5, 5}), Color::white());
    second->setHidden(false);
    EXPECT_EQ(colorOnScreen({5, 5}), (Color{0, 0, 1}));
}

TEST_F(ViewLookTest, AViewWithoutWindowIsLaidOutBeforeDrawing) {
    struct Card : View {
        // Needs a first subview, which the test adds before it renders the card.
        void layoutSubviews() override { subviews()[0]->setFrame({0, 0, bounds().width / 2, bounds().height}); }
    };
    auto card = make<Card>();
    card->setFrame({30, 30, 10, 10});
    auto half = make<View>();
    half->setBackgroundColor(Color{1, 0, 0});
    card->addSubview(half);
    // The 10 by 10 card is stretched to 20 by 20 at x = 20, and its own origin (30, 30) plays no
    // part. The red half covers x from 20 to 30, so x = 22 is red and x = 35 stays transparent.
    // Without a layout first, the half would have no size.
    auto picture = render({40, 40}, 1, [&](Canvas& canvas) { card->render(canvas, {20, 0, 20, 20}); });
    EXPECT_EQ(picture->bitmap()->color(22, 18), (Color{1, 0, 0}));
    EXPECT_EQ(picture->bitmap()->color(35, 10).alpha, 0);

    auto copy = card->snapshot();
    EXPECT_EQ(copy->frame(), Rect(0, 0, 10, 10));
    window->addSubview(copy);
    EXPECT_EQ(colorOnScreen({2, 2}), (Color{1, 0, 0}));
    // A view without size has nothing to copy.
    EXPECT_FALSE(make<View>()->snapshot());
}

// Lists set the content of cells before they insert them.
TEST_F(ViewLookTest, ChangesOutsideOfAWindowAreNotAnimated) {
    auto cell = make<View>(Rect(0, 0, 100, 100));
    auto mark = make<Layer>();
    cell->layer().addSublayer(mark);
    window->addSubview(cell);
    // Lets the first state reach the screen, so that there is an old position to animate from.
    MainQueue::runFor(0.1);
    cell->removeFromSuperview();
    MainQueue::runFor(0.1);
    mark->setPosition({50, 0});
    window->addSubview(cell);
    // Read right after the insertion: an animation would still show a value near the old position.
    EXPECT_EQ(std::get<Point>(mark->shown("position")), (Point{50, 0}));
}

TEST_F(ViewLookTest, ADrawingFollowsTextSizeAndLayoutDirection) {
    struct Sign : View {
        void draw(Canvas& canvas) override {
            // The color encodes the traits: red for text above the large size, blue for right to
            // left. The test never asks for a redraw, so a new color proves that the change of
            // traits caused one.
            bool isLarge = traitCollection().contentSizeCategory > ContentSizeCategory::large;
            bool isRightToLeft = layoutDirection() == LayoutDirection::rightToLeft;
            canvas.setFillColor({isLarge ? 1.0 : 0.0, 0, isRightToLeft ? 1.0 : 0.0});
            canvas.fill(bounds());
        }
    };
    auto sign = make<Sign>();
    sign->setFrame({0, 0, 10, 10});
    window->addSubview(sign);
    EXPECT_EQ(colorOnScreen({5, 5}), Color::black());
    ContentSizePreference::shared().setCategory(ContentSizeCategory::extraExtraLarge);
    EXPECT_EQ(colorOnScreen({5, 5}), (Color{1, 0, 0}));
    sign->setLayoutDirectionOverride(LayoutDirection::rightToLeft);
    EXPECT_EQ(colorOnScreen({5, 5}), (Color{1, 0, 1}));
}

TEST_F(ViewLookTest, AnEffectViewsContentFillsIt) {
    auto glass = make<VisualEffectView>(VisualEffect::light);
    glass->setFrame({0, 0, 100, 50});
    // The test sets no frame for the content view; it has to follow the effect view.
    EXPECT_EQ(glass->contentView().frame(), Rect(0, 0, 100, 50));
    EXPECT_EQ(glass->contentView().superview(), glass.get());
}

}  // namespace
}  // namespace ui
