/*
 * Draws into small bitmaps and checks single pixels, so that the different ways through the canvas
 * (paths, images, groups, shadows and backdrops) give the same geometry and colors. Most tests
 * pass a drawing function to drawn(), which renders it at one pixel per point, and then read
 * colors at places worked out by hand. Where several ways must agree, they are listed as functions
 * and run through the same checks. Others compare two whole renderings or count how often an image
 * is rasterized. Colors are read with their alpha separated, so half transparent blue still has a
 * blue of 1.
 */
#include "platform/graphics/Canvas.h"

#include <gtest/gtest.h>

#include <numbers>

#include "platform/base/Bundle.h"
#include "platform/base/Fatal.h"

namespace ui {
namespace {

constexpr Color red{1, 0, 0}, blue{0, 0, 1};
// Parts of an image are given as fractions of its size, so this selects the whole image.
constexpr Rect everything{0, 0, 1, 1};

// Gives a square of one color. As its pixels are alike, it can be stretched or cropped without
// changing the expected color.
Ref<Image> plain(Color color, int side = 8) {
    return render({double(side), double(side)}, 1, [&](Canvas& canvas) {
        canvas.setFillColor(color);
        canvas.fill(Rect(0, 0, side, side));
    });
}

// Draws on a transparent background, with one pixel per point.
Ref<Bitmap> drawn(int side, const std::function<void(Canvas&)>& draw) {
    return render({double(side), double(side)}, 1, draw)->bitmap();
}

TEST(Canvas, RoundsOnlyTheGivenCorners) {
    const Rect area(10, 10, 40, 40);
    const std::pair<const char*, std::function<void(Canvas&, const CornerShape&)>> ways[] = {
        {"fill", [&](Canvas& canvas, const CornerShape& corners) { canvas.fill(corners.path(area)); }},
        {"cached", [&](Canvas& canvas,
                       const CornerShape& corners) { canvas.drawFitted(*plain(red), area, everything, corners); }},
        {"resizing",
         [&](Canvas& canvas, const CornerShape& corners) {
             canvas.drawFitted(*plain(red), area, everything, corners, true);
         }},
        {"video",
         [&](Canvas& canvas, const CornerShape& corners) {
             auto frame = make<Image>(Image::Content{.bitmap = plain(red)->bitmap(), .isVideoFrame = true});
             canvas.drawFitted(*frame, area, everything, corners);
         }},
        {"part",
         [&](Canvas& canvas, const CornerShape& corners) {
             // Takes the middle half of the image in both directions. The corners must be rounded
             // on the drawn area, not on the whole image.
             canvas.drawFitted(*plain(red), area, {0.25, 0.25, 0.5, 0.5}, corners);
         }},
        {"group", [&](Canvas& canvas, const CornerShape& corners) {
             // The content of the group is a plain rectangle. The rounding comes from the path
             // that endGroup() receives.
             canvas.beginGroup(area);
             canvas.fill(area);
             const Path shape = corners.path(area);
             canvas.endGroup(1, BlendMode::normal, &shape);
         }}};
    // The outermost pixel in each corner. The area ends at 10 + 40 = 50, so its last pixel is 49.
    const std::pair<Corners, Point> places[] = {{Corners::topLeft, {10, 10}},
                                                {Corners::topRight, {49, 10}},
                                                {Corners::bottomLeft, {10, 49}},
                                                {Corners::bottomRight, {49, 49}}};
    for (const auto& [name, way] : ways) {
        // No corner, single corners, a pair, and finally all bits set, including ones that belong
        // to no corner.
        for (unsigned mask : {0u, 1u, 2u, 4u, 8u, 6u, ~0u}) {
            for (bool continuous : {false, true}) {
                const Ref<Bitmap> bitmap = drawn(60, [&](Canvas& canvas) {
                    way(canvas, {10, continuous, Corners(mask)});
                });
                for (const auto& [corner, at] : places) {
                    const bool isRound = (Corners(mask) & corner) != Corners::none;
                    // The offset leads 4 pixels towards the middle. With a radius of 10, the
                    // center of the corner pixel is 9.5 * 1.41 = 13.4 from the center of the arc
                    // and must be clear; 4 pixels further in it is 5.5 * 1.41 = 7.8 and must be
                    // opaque.
                    const int x = int(at.x), y = int(at.y), inX = x < 30 ? 4 : -4, inY = y < 30 ? 4 : -4;
                    EXPECT_EQ(bitmap->color(x, y).alpha, isRound ? 0 : 1) << name << mask << continuous;
                    EXPECT_EQ(bitmap->color(x + inX, y + inY).alpha, 1) << name << mask << continuous;
                }
                // The straight left edge must be sharp: pixel 9 is untouched and pixel 10 is fully
                // covered.
                EXPECT_EQ(bitmap->color(9, 30).alpha, 0) << name;
                EXPECT_EQ(bitmap->color(10, 30).alpha, 1) << name;
            }
        }
    }
}

TEST(Canvas, TransformsStretchLines) {
    const Rect area(2, 5, 10, 40);
    const std::function<void(Canvas&)> ways[] = {
        [&](Canvas& canvas) { canvas.strokeRounded(area, {}); },
        [&](Canvas& canvas) { canvas.strokeRounded(area, {.radius = 3}); },
        [&](Canvas& canvas) { canvas.stroke(Path::rect(area.inset(1, 1))); },
    };
    for (const auto& way : ways) {
        const Ref<Bitmap> bitmap = drawn(60, [&](Canvas& canvas) {
            canvas.transform(Transform::scale(4, 1));
            canvas.setLineWidth(2);
            way(canvas);
        });
        auto covered = [&](int x, int y) { return bitmap->color(x, y).alpha > 0.5; };
        // The left line covers x 2 to 4, which the scale turns into pixels 8 to 15.
        EXPECT_TRUE(!covered(7, 25) && covered(8, 25) && covered(15, 25) && !covered(16, 25));
        // The top line keeps its height of 2, pixels 5 and 6, because y is not scaled. Column 28
        // is x = 7, away from the side lines and the rounded corners.
        EXPECT_TRUE(!covered(28, 4) && covered(28, 5) && covered(28, 6) && !covered(28, 7));
    }
}

TEST(Canvas, AnImageIsScaledOnceForAllCornersAndParts) {
    struct Counted : Image::Drawing {
        Ref<Bitmap> pixels(int width, int height) const override {
            ++count;
            return plain(red, width)->bitmap();
        }
        // Mutable because pixels() is const. It counts how often the image is rasterized.
        mutable int count = 0;
    };
    auto drawing = std::make_shared<Counted>();
    drawing->size = {20, 20};
    const auto image = make<Image>(Image::Content{.drawing = drawing});
    drawn(60, [&](Canvas& canvas) {
        for (double radius : {0, 4, 8, 10}) {
            for (Corners corners : {Corners::all, Corners::topLeft, Corners::none}) {
                canvas.drawFitted(*image, {10, 10, 20, 20}, everything, {.radius = radius, .corners = corners});
                // The upper half of the image in half the height needs the same scale as the whole
                // image, so the pixels made for the first call can be used again.
                canvas.drawFitted(*image, {10, 10, 20, 10}, {0, 0, 1, 0.5}, {.radius = radius, .corners = corners});
            }
        }
    });
    // There are 4 radii, 3 sets of corners and 2 parts, so 24 draws share one rasterized image.
    EXPECT_EQ(drawing->count, 1);
}

TEST(Canvas, BlendsByMode) {
    const struct {
        BlendMode mode;
        // Normal mixes both halves; copy replaces the red and keeps the alpha of 0.5; plusLighter
        // adds, so the red stays 1, the blue adds 0.5 and the alpha is limited to 1.
        Color result;  // of half transparent blue on red
    } cases[] = {{BlendMode::normal, {0.5, 0, 0.5, 1}},
                 {BlendMode::copy, {0, 0, 1, 0.5}},
                 {BlendMode::plusLighter, {1, 0, 0.5, 1}}};
    const Rect area(0, 0, 8, 8);
    const Color half = blue.withAlpha(0.5);
    for (const auto& [mode, result] : cases) {
        const std::function<void(Canvas&)> ways[] = {[&](Canvas& canvas) {
                                                         canvas.setFillColor(half);
                                                         canvas.fill(area);
                                                     },
                                                     [&](Canvas& canvas) { canvas.draw(*plain(half), area); },
                                                     [&](Canvas& canvas) {
                                                         // Inside the group the blue is painted normally. The
                                                         // tested mode must take effect once, when endGroup()
                                                         // puts the result on the red.
                                                         canvas.setBlendMode(BlendMode::normal);
                                                         canvas.beginGroup(area);
                                                         canvas.setFillColor(half);
                                                         canvas.fill(area);
                                                         canvas.endGroup(1, mode);
                                                     }};
        for (const auto& way : ways) {
            const Color color = drawn(8, [&](Canvas& canvas) {
                                    canvas.setFillColor(red);
                                    canvas.fill(area);
                                    canvas.setBlendMode(mode);
                                    way(canvas);
                                })->color(4, 4);
            EXPECT_NEAR(color.red, result.red, 0.01) << int(mode);
            EXPECT_NEAR(color.blue, result.blue, 0.01) << int(mode);
            EXPECT_NEAR(color.alpha, result.alpha, 0.01) << int(mode);
        }
    }
}

// InstallProgressLayer draws a veil over the app's icon, and clears a growing part of it.
TEST(Canvas, ClearedPartsOfAGroupRevealTheContentBehindIt) {
    const Ref<Bitmap> icon = drawn(40, [](Canvas& canvas) {
        canvas.setFillColor(red);
        canvas.fill(Rect(0, 0, 40, 40));
        // Without the group, the clear mode would erase the icon as well. Within it, just the veil
        // is erased.
        canvas.beginGroup({0, 0, 40, 40});
        canvas.setFillColor(Color::black().withAlpha(0.6));
        canvas.fill(Rect(0, 0, 40, 40));
        canvas.setBlendMode(BlendMode::clear);
        canvas.fillEllipse({10, 10, 20, 20});
        canvas.endGroup(1);
    });
    EXPECT_EQ(icon->color(20, 20), red);
    // Outside the ellipse the veil of 0.6 leaves 1 - 0.6 = 0.4 of the red.
    EXPECT_NEAR(icon->color(2, 2).red, 0.4, 0.01);
}

TEST(Canvas, AGroupFadesAsOneImage) {
    const Ref<Bitmap> bitmap = drawn(30, [](Canvas& canvas) {
        canvas.setFillColor(red);
        // Limits the group to x from 5, so the part of the first rectangle to its left is cut off.
        // The area may reach beyond the bitmap.
        canvas.beginGroup({5, 0, 100, 30});
        canvas.fill(Rect(0, 0, 20, 20));
        canvas.save();  // without restore(): endGroup() restores the state
        canvas.transform(Transform::scale(2, 2));
        // Covers pixels 10 to 30 after scaling and overlaps the first rectangle from 10 to 20.
        // Fading each rectangle separately would give an alpha of 0.75 there instead of 0.5.
        canvas.fill(Rect(5, 5, 10, 10));
        canvas.endGroup(0.5);
        // Lies left of the group's area, so it also shows that the group's limit is gone. Under
        // the scale it would land at y = 58, outside the bitmap.
        canvas.fill(Rect(0, 29, 1, 1));
    });
    EXPECT_NEAR(bitmap->color(15, 15).alpha, 0.5, 0.01);  // where both rectangles overlap
    EXPECT_NEAR(bitmap->color(25, 25).alpha, 0.5, 0.01);
    EXPECT_EQ(bitmap->color(2, 2).alpha, 0);  // outside the area
    EXPECT_EQ(bitmap->color(0, 29), red);
    EXPECT_EQ(bitmap->color(1, 28).alpha, 0);  // endGroup() has restored the transform

    // While the guard exists, the fatal error of an endGroup() without a beginGroup() arrives as
    // an exception that the test can catch.
    FatalGuard guard;
    EXPECT_THROW(drawn(1, [](Canvas& canvas) { canvas.endGroup(1); }), FatalError);
}

// Sends one area through fills, strokes, gradients, images, shadows, backdrops and groups. It
// changes no state that outlasts the call, so it can be repeated with any area.
void drawEverything(Canvas& canvas, const Rect& area) {
    canvas.fill(area);
    canvas.fillEllipse(area);
    canvas.strokeEllipse(area);
    canvas.fill(Path::continuous(area, 3));
    canvas.fillGradient(Path::rect(area), {red, blue}, {}, area.origin(), {area.maxX(), area.maxY()});
    canvas.draw(*plain(red), area);
    canvas.drawFitted(*plain(red), area, everything, {3}, true);
    canvas.draw(*Image::required("Chevron", Bundle::framework()), area);
    canvas.drawShadow(area, {3}, {red, 1});
    canvas.drawBackdrop(area, {3}, {2});
    canvas.beginGroup(area);
    canvas.fill(area);
    canvas.endGroup(1);
}

TEST(Canvas, EmptyInvalidAndEndlessAreasAreHarmless) {
    const double infinite = std::numeric_limits<double>::infinity(), none = std::nan("");
    // Zero and negative sizes, the null rectangle, and NaN or infinity in the origin or the size.
    const Rect empty[] = {{5, 5, 0, 5},    {8, 8, -4, -4},     Rect::null(),
                          {none, 0, 5, 5}, {0, 0, none, none}, {infinite, 0, 5, 5}};
    const Ref<Bitmap> bitmap = drawn(10, [&](Canvas& canvas) {
        for (const Rect& area : empty) {
            drawEverything(canvas, area);
        }
        // Scales that flatten the area to a line or a point. The first cannot be inverted, and the
        // others shrink by a factor of a billion in one or both directions.
        for (const Transform& flat :
             {Transform::scale(0, 1), Transform::scale(1e-9, 1e-9), Transform::scale(1, 1e-9)}) {
            canvas.save();
            canvas.transform(flat);
            drawEverything(canvas, {2, 2, 5, 5});
            canvas.drawBitmap(*plain(red)->bitmap(), 1, {});
            canvas.restore();
        }
        canvas.draw(*make<Image>(Ref<Bitmap>()), Rect(0, 0, 10, 10));
        canvas.stroke(Path());
        // Drawn last to prove that the canvas still works and still has its black fill color after
        // the calls before it.
        canvas.fill(Rect(9, 9, 1, 1));
    });
    EXPECT_EQ(bitmap->color(9, 9), Color::black());
    // Starts at 1 because the smallest scale collapses the area at the origin, and stops before
    // the pixel filled above.
    for (int place = 1; place < 9; ++place) EXPECT_EQ(bitmap->color(place, place), Color::clear()) << place;

    const Ref<Bitmap> full = drawn(10, [&](Canvas& canvas) {
        const Rect endless(2, 2, unlimited, unlimited);
        drawEverything(canvas, endless);
        // Covers the many colors of drawEverything() with black, so the result at (9, 9) is known.
        canvas.fill(endless);
    });
    EXPECT_EQ(full->color(9, 9), Color::black());
    EXPECT_EQ(full->color(1, 9).alpha, 0);
}

// Between pixels, images would be blurred while they move.
TEST(Canvas, ImagesAreDrawnAtWholePixels) {
    const Ref<Image> stripes = render({10, 10}, 1, [](Canvas& canvas) {
        // Columns of one pixel, alternately black and clear. Any interpolation between pixels
        // would show as an alpha between 0 and 1.
        for (int x = 0; x < 10; x += 2) canvas.fill(Rect(x, 0, 1, 10));
    });
    // These offsets all round to 2, so column 0 of the stripes must appear at pixel 2.
    for (double x : {1.6, 2.0, 2.3, 2.4999}) {
        const Ref<Bitmap> bitmap = drawn(20, [&](Canvas& canvas) {
            canvas.transform(Transform::translation(x, 0));
            canvas.draw(*stripes, Point(0, 0));
            canvas.drawBitmap(*stripes->bitmap(), 1, {0, 10});
        });
        for (int column = 0; column < 10; ++column) {
            // Row 5 checks draw() and row 15 drawBitmap(), which was placed 10 points lower.
            ASSERT_EQ(bitmap->color(2 + column, 5).alpha, column % 2 ? 0 : 1) << x;
            ASSERT_EQ(bitmap->color(2 + column, 15).alpha, column % 2 ? 0 : 1) << x;
        }
    }
}

TEST(Canvas, DrawsPartsOfAnImage) {
    const Ref<Image> halves = render({10, 10}, 1, [](Canvas& canvas) {
        canvas.setFillColor(red);
        canvas.fill(Rect(0, 0, 10, 5));
        canvas.setFillColor(blue);
        canvas.fill(Rect(0, 5, 10, 5));
    });
    for (bool isResizing : {false, true}) {
        const Ref<Bitmap> bitmap = drawn(40, [&](Canvas& canvas) {
            // Selects the blue lower half and stretches it over the whole area. The checks close
            // to its top and bottom would show red mixed in from the other half.
            canvas.drawFitted(*halves, {0, 0, 20, 20}, {0, 0.5, 1, 0.5}, {}, isResizing);
            // The part reaches from 0.5 to 1.5 of the height. What lies beyond the image stays
            // empty instead of stretching the rest, so blue ends at y = 30.
            canvas.drawFitted(*halves, {20, 20, 20, 20}, {0, 0.5, 1, 1}, {}, isResizing);  // half is outside
        });
        EXPECT_EQ(bitmap->color(10, 2), blue);
        EXPECT_EQ(bitmap->color(10, 18), blue);
        EXPECT_EQ(bitmap->color(25, 22), blue);
        EXPECT_EQ(bitmap->color(25, 38).alpha, 0);
    }
}

TEST(Canvas, TemplatesTakeTheFillColor) {
    // A template contributes its alpha, not its color: the black must not appear in the result.
    const Ref<Image> glyph = plain(Color::black().withAlpha(0.5))->asTemplate();
    const Ref<Bitmap> bitmap = drawn(16, [&](Canvas& canvas) {
        canvas.setFillColor(blue);
        canvas.draw(*glyph, Point(0, 0));
        canvas.setFillColor(red);
        canvas.setAlpha(0.5);
        canvas.draw(*glyph, Point(8, 8));
    });
    EXPECT_NEAR(bitmap->color(4, 4).blue, 1, 0.01);
    EXPECT_NEAR(bitmap->color(4, 4).alpha, 0.5, 0.01);
    EXPECT_NEAR(bitmap->color(12, 12).red, 1, 0.01);
    // The alpha of the glyph is multiplied by that of the canvas: 0.5 * 0.5 = 0.25.
    EXPECT_NEAR(bitmap->color(12, 12).alpha, 0.25, 0.01);
}

TEST(Canvas, ImagesAreRotatedAndFlippedByTheTransform) {
    const Ref<Image> flag = render({20, 20}, 1, [](Canvas& canvas) {
        canvas.setFillColor(red);
        canvas.fill(Rect(0, 0, 10, 20));
    });
    // Applies the map around the center (10, 10) of the image: the center moves to the origin, the
    // map is applied, and the center moves back.
    const auto about = [](const Transform& map) {
        return Transform::translation(-10, -10).then(map).then(Transform::translation(10, 10));
    };
    const struct {
        // The middle of the red half is at (5, 10). The rotation takes it to (10, 5), since y
        // points down, and the flip takes it to (15, 10).
        Transform map;
        Point red, clear;
    } cases[] = {{about(Transform::rotation(std::numbers::pi / 2)), {10, 5}, {10, 15}},
                 {about(Transform::scale(-1, 1)), {15, 10}, {5, 10}}};
    // Here `red` and `clear` are the points to check; `red` hides the color of the same name.
    for (const auto& [map, red, clear] : cases) {
        const Ref<Bitmap> bitmap = drawn(20, [&](Canvas& canvas) {
            canvas.transform(map);
            canvas.draw(*flag, Point(0, 0));
        });
        EXPECT_GT(bitmap->color(int(red.x), int(red.y)).alpha, 0.99);
        EXPECT_LT(bitmap->color(int(clear.x), int(clear.y)).alpha, 0.01);
    }
}

TEST(Canvas, VisibleRectIsTheClipInCurrentCoordinates) {
    drawn(20, [](Canvas& canvas) {
        canvas.transform(Transform::scale(2, 2).then(Transform::translation(1, 0)));
        canvas.clip(Rect(1, 1, 100, 3));
        // The transform maps x to 2x + 1, so the right border of the bitmap, 20, is at (20 - 1) /
        // 2 = 9.5. That cuts the width from 100 to 9.5 - 1 = 8.5.
        EXPECT_EQ(canvas.visibleRect(), Rect(1, 1, 8.5, 3));
        // The left edge 0.3 is at pixel 1.6, is rounded to 2 and maps back to (2 - 1) / 2 = 0.5.
        // The top goes from 0.6 to 1 and also gives 0.5.
        EXPECT_EQ(canvas.aligned({0.3, 0.3, 1, 1}), Rect(0.5, 0.5, 1, 1));
        canvas.save();
        // Clips are intersected, and y from 8 has nothing in common with the visible y from 1 to
        // 4.
        canvas.clip(Rect(0, 8, 5, 5));
        EXPECT_TRUE(canvas.visibleRect().isEmpty());
        canvas.restore();
        canvas.restore();  // no-op: every save() is restored
        EXPECT_EQ(canvas.visibleRect(), Rect(1, 1, 8.5, 3));
    });
}

TEST(Canvas, AShadowIsTheSameAlongEveryEdge) {
    const ShadowStyle look{.color = Color::black(), .radius = 3};
    const auto profile = [&](const Rect& tile, const CornerShape& corners) {  // across the middle of the left edge
        const Ref<Bitmap> bitmap = drawn(400, [&](Canvas& canvas) { canvas.drawShadow(tile, corners, look); });
        std::vector<double> alphas;
        // Reads 24 pixels, 12 on either side of the edge. Index 11 is the last pixel outside the
        // tile and index 12 the first one inside.
        for (int x = -12; x < 12; ++x) alphas.push_back(bitmap->color(int(tile.x) + x, int(tile.midY())).alpha);
        return alphas;
    };
    const std::vector<double> edge = profile({20, 20, 40, 40}, {4});
    EXPECT_EQ(edge.front(), 0);
    // A blurred edge is symmetric, so its alpha passes 0.5 exactly between these two pixels.
    EXPECT_NEAR((edge[11] + edge[12]) / 2, 0.5, 0.02);
    EXPECT_EQ(edge.back(), 1);
    EXPECT_TRUE(std::ranges::is_sorted(edge));
    EXPECT_EQ(profile({20, 20, 350, 350}, {4}), edge);  // large shadows are cached with shorter edges
    EXPECT_EQ(profile({20, 20, 40, 350}, {4, true}), edge);
    // The comparisons are exact. At middle height, the size of the tile and the shape of its
    // corners must not change a single pixel.
    EXPECT_EQ(profile({20, 20, 350, 40}, {}), edge);
}

TEST(Canvas, ShadowsAreNotDrawnInTheHiddenArea) {
    const Rect tile(30, 30, 200, 200), hidden = tile.inset(10, 10);
    const ShadowStyle look{.color = Color::black().withAlpha(0.5), .radius = 5, .offset = {0, 8}};
    const Ref<Bitmap> whole = drawn(300, [&](Canvas& canvas) { canvas.drawShadow(tile, {10}, look); });
    const Ref<Bitmap> partial = drawn(300, [&](Canvas& canvas) { canvas.drawShadow(tile, {10}, look, hidden); });
    for (int y = 0; y < 300; ++y) {
        for (int x = 0; x < 300; ++x) {
            // A pixel belongs to the hidden area if its center does, hence the 0.5.
            const bool isHidden = hidden.contains({x + 0.5, y + 0.5});
            // Pixels are compared unconverted. ASSERT stops at the first difference, which avoids
            // up to 90000 messages.
            ASSERT_EQ(partial->row(y)[x], isHidden ? 0 : whole->row(y)[x]) << x << " " << y;
        }
    }
    // Row 232 is just below the tile, which ends at 230, and row 28 just above it. The shadow is 8
    // points lower, so it still covers the former but ends well below the latter.
    EXPECT_GT(whole->color(130, 232).alpha, whole->color(130, 28).alpha);  // moved by the offset
}

// While a page with a blurred bar fades in, the page is painted as a group.
TEST(Canvas, BackdropsInAGroupBlurTheContentBehindTheGroup) {
    const BackdropStyle look{.blurRadius = 4};
    const auto bar = [&](double opacity) {
        return drawn(80, [&](Canvas& canvas) {
            canvas.setFillColor(red);
            canvas.fill(Rect(0, 0, 40, 80));
            canvas.setFillColor(blue);
            canvas.fill(Rect(40, 0, 40, 80));
            canvas.beginGroup({0, 0, 80, 80});
            // Nothing has been painted in the group yet, so the blurred colors have to come from
            // the canvas behind it.
            canvas.drawBackdrop({0, 20, 80, 40}, {}, look);
            canvas.endGroup(opacity);
        });
    };
    const Ref<Bitmap> full = bar(1), half = bar(0.5);
    // Near the left and right borders the colors stay pure: the blur must not mix in emptiness
    // from outside the bitmap.
    EXPECT_EQ(full->color(2, 40), red);
    EXPECT_EQ(full->color(77, 40), blue);
    EXPECT_NEAR(full->color(40, 40).red, 0.5, 0.06);
    // Four pixels into the blue half, some red must have been spread by the blur.
    EXPECT_GT(full->color(44, 40).red, 0.1);
    EXPECT_EQ(full->color(44, 10), blue);  // outside the bar
    // At half opacity, half of the blurred bar covers plain blue, which has no red, so half of the
    // red remains.
    EXPECT_NEAR(half->color(44, 40).red, full->color(44, 40).red / 2, 0.02);
}

TEST(Canvas, BackdropsAreTintedAndSaturated) {
    const auto backdrop = [](const BackdropStyle& look) {
        return drawn(40,
                     [&](Canvas& canvas) {
                         canvas.setFillColor({0.6, 0.5, 0.4});
                         canvas.fill(Rect(0, 0, 40, 40));
                         canvas.drawBackdrop({0, 0, 40, 40}, {}, look);
                     })
            ->color(20, 20);
    };
    EXPECT_NEAR(backdrop({.blurRadius = 3}).red, 0.6, 0.01);
    // Saturation moves the channels away from their grey, here about 0.5: red rises to about 0.5 +
    // 1.8 * 0.1 = 0.68 and blue falls to about 0.32.
    EXPECT_GT(backdrop({.blurRadius = 3, .saturation = 1.8}).red, 0.65);
    EXPECT_LT(backdrop({.blurRadius = 3, .saturation = 1.8}).blue, 0.35);
    // Half transparent white over 0.4 gives 0.4 * 0.5 + 0.5 = 0.7.
    EXPECT_NEAR(backdrop({.blurRadius = 3, .tint = Color::white(1, 0.5)}).blue, 0.7, 0.01);
}

TEST(Canvas, AnEmptySizeGivesAnEmptyImage) {
    for (Size size : {Size{}, Size{-5, 10}, Size{10, 0}}) {
        // The drawing function must not be called if there is nothing to draw on. Zero and
        // negative sides both count as empty.
        const Ref<Image> image = render(size, 2, [](Canvas&) { FAIL(); });
        EXPECT_TRUE(Rect({}, image->size()).isEmpty());
    }
    // Half a point is one whole pixel at scale 2, so this size is not empty and is kept as given.
    EXPECT_EQ(render({10, 0.5}, 2, [](Canvas&) {})->size(), Size(10, 0.5));
}

}  // namespace
}  // namespace ui
