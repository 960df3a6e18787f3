/*
 * Pins down how a button measures, places and draws an image of 30 by 10 together with the title
 * "Download". The fixture measures the title's width separately, and expected positions are
 * derived from it, so they hold for whatever font metrics are in use. OpenButton completes pending
 * layout before it returns a frame, which lets a test change a property and read the result
 * directly. The later tests cover overridden placement methods and buttons with an empty frame.
 */
#include "platform/controls/Button.h"

#include "platform/graphics/Canvas.h"
#include "platform/text/Label.h"
#include "platform/text/TextMeasure.h"
#include "platform/views/Window.h"
#include "tests/support/ClockedTest.h"

namespace ui {
namespace {

// Drawn at scale 1, so that the picture's size in pixels equals its size in layout units.
Ref<Image> plate(Size size) {
    return render(size, 1, [&](Canvas& canvas) { canvas.fill(Rect{{}, size}); });
}

// Exposes the frames of title and image.
class OpenButton : public Button {
public:
    Rect title() {
        layoutIfNeeded();
        return titleLabel().frame();
    }
    // Calls the placement method that subclasses can override, with the current content rectangle,
    // instead of reading the frame of an image view.
    Rect image() {
        layoutIfNeeded();
        return imageRect(contentRect(bounds()));
    }
};

class ButtonTest : public ClockedTest {
protected:
    ButtonTest() {
        button->setTitle("Download");
        button->setImage(plate({30, 10}));
    }

    const Ref<OpenButton> button = make<OpenButton>();
    // Must use the same font as the button's default, or all sums with this width are off.
    const double titleWidth = lineSize("Download", Font::system(16)).width;
};

TEST_F(ButtonTest, SizeIsThatOfTheContent) {
    // Widths add up and the larger height counts, here the title's 20 over the image's 10. The
    // size passed in does not limit the result.
    EXPECT_EQ(button->sizeThatFits({10, 10}), (Size{30 + titleWidth, 20}));
    button->setContentInsets({1, 2, 3, 4});
    button->setTitleInsets({50, 50, 50, 50});
    button->setImageInsets({50, 50, 50, 50});
    // Only the content insets count: 2 + 4 = 6 in width and 1 + 3 = 4 in height. The insets of 50
    // around title and image move these two without enlarging the button.
    EXPECT_EQ(button->sizeThatFits({}), (Size{36 + titleWidth, 24}));
    button->setTitle({});
    // The image alone: 30 + 6 and 10 + 4. With neither image nor title, just the insets remain.
    EXPECT_EQ(button->sizeThatFits({}), (Size{36, 14}));
    button->setImage(nullptr);
    EXPECT_EQ(button->sizeThatFits({}), (Size{6, 4}));
}

TEST_F(ButtonTest, ImageAndTitleAreAlignedTogether) {
    double width = 30 + titleWidth;
    button->setFrame({0, 0, 200, 40});
    struct Case {
        HorizontalAlignment alignment;
        LayoutDirection direction;
        double start;
    };
    // Left and right keep their meaning in a right-to-left layout. Only the order of image and
    // title is reversed. With a title 70 wide, the centred pair starts at (200 - 100) / 2 = 50:
    // the image is at 50 and the title at 80, or mirrored, the title at 50 and the image at 120.
    for (const Case& test : {Case{HorizontalAlignment::center, LayoutDirection::leftToRight, (200 - width) / 2},
                             Case{HorizontalAlignment::left, LayoutDirection::leftToRight, 0},
                             Case{HorizontalAlignment::right, LayoutDirection::leftToRight, 200 - width},
                             Case{HorizontalAlignment::center, LayoutDirection::rightToLeft, (200 - width) / 2},
                             Case{HorizontalAlignment::left, LayoutDirection::rightToLeft, 0},
                             Case{HorizontalAlignment::right, LayoutDirection::rightToLeft, 200 - width}}) {
        // Gives every combination its own number, so a failure tells which case it belongs to.
        SCOPED_TRACE(int(test.alignment) * 10 + int(test.direction));
        bool isMirrored = test.direction == LayoutDirection::rightToLeft;
        button->setLayoutDirectionOverride(test.direction);
        button->setContentHorizontalAlignment(test.alignment);
        button->setNeedsLayout();
        EXPECT_NEAR(button->image().x, test.start + (isMirrored ? titleWidth : 0), 1e-9);
        EXPECT_NEAR(button->title().x, test.start + (isMirrored ? 0 : 30), 1e-9);
        // Each is centred vertically by its own height: (40 - 10) / 2 = 15 and (40 - 20) / 2 = 10.
        EXPECT_EQ(button->image().y, 15);
        EXPECT_EQ(button->title().y, 10);
    }
}

TEST_F(ButtonTest, TitleInsetsMoveOnlyTheTitle) {
    button->setFrame({0, 0, 200, 40});
    Rect title = button->title(), image = button->image();
    // Opposite insets cancel out, so the title keeps its size and moves by 3 to the right and 2
    // down.
    button->setTitleInsets({2, 3, -2, -3});
    EXPECT_EQ(button->title(), title.offset(3, 2));
    EXPECT_EQ(button->image(), image);
}

TEST_F(ButtonTest, TheTitleIsShortenedNotTheImage) {
    button->setFrame({0, 0, 60, 20});
    // The image takes its full 30 of the 60 first, and the title has to manage with the rest.
    EXPECT_EQ(button->title(), Rect(30, 0, 30, 20));
    EXPECT_EQ(button->image(), Rect(0, 5, 30, 10));
}

TEST_F(ButtonTest, BaselineIncludesTheBottomContentInsetTwice) {
    EXPECT_EQ(button->lastBaselineFromBottom(), 4);  // without a frame
    button->setFrame({0, 0, 200, 40});
    button->setContentInsets({0, 0, 5, 0});
    button->setTitleInsets({0, 0, 7, 0});
    // Comes to 21. The spare height of the 40 high frame has no part in it: the distance is that
    // of the content at its natural size.
    EXPECT_EQ(button->lastBaselineFromBottom(), 4 + 5 + 5 + 7);
}

TEST_F(ButtonTest, ATitleWithoutItsOwnColorFollowsTheTint) {
    button->setTitleColor(Color::tintRed());
    EXPECT_EQ(button->titleLabel().textColor(), Color::tintRed());
    button->setTitleColor({});
    button->setTintColor(Color::gray());
    // Clearing the colour must restore the link to the tint, not just copy the tint's present
    // colour.
    EXPECT_TRUE(button->titleLabel().followsTint());
}

TEST_F(ButtonTest, TheImageCanBePositionedByTheTitle) {
    struct TrailingImageButton : Button {
        Rect titleRect(const Rect& content) override {
            Rect rect = Button::titleRect(content);
            rect.x = 0;
            return rect;
        }
        Rect imageRect(const Rect& content) override {
            Rect rect = Button::imageRect(content);
            // Depends on the label already having its new frame, so the button must place the
            // title before it asks for the image's final place. `placed` keeps the last answer for
            // the check.
            rect.x = titleLabel().frame().maxX() + 5;
            return placed = rect;
        }
        Rect placed;
    };
    Ref<TrailingImageButton> button = make<TrailingImageButton>();
    button->setTitle("Download");
    button->setImage(plate({30, 10}));
    button->setFrame({0, 0, 200, 40});
    button->layoutIfNeeded();
    EXPECT_EQ(button->placed, Rect(titleWidth + 5, 15, 30, 10));
}

TEST_F(ButtonTest, AnEmptyFrameIsNeitherDrawnNorTouched) {
    button->setTouchOutsideMargin({10, 10, 10, 10});
    // The touch margin of 10 enlarges only a button that has an area. Once the frame is 10 by 10,
    // the margin applies and its outermost corner is included.
    EXPECT_FALSE(button->pointInside({0, 0}));
    auto row = make<View>(Rect(0, 0, 150, 40));
    row->addSubview(button);
    // Full width but no height. Image and title would still fit sideways and could spill over the
    // row, so every pixel of the picture is tested for transparency.
    button->setFrame({0, 20, 150, 0});
    Ref<Image> picture = render({150, 40}, 1, [&](Canvas& canvas) { row->render(canvas, row->bounds()); });
    for (int y = 0; y < 40; ++y) {
        for (int x = 0; x < 150; ++x) ASSERT_EQ(picture->bitmap()->color(x, y).alpha, 0) << x << ", " << y;
    }
    button->setFrame({0, 0, 10, 10});
    EXPECT_TRUE(button->pointInside({-10, -10}));
}

}  // namespace
}  // namespace ui
