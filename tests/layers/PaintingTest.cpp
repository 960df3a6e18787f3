/*
 * Paints small layer trees into a bitmap and checks single pixels, the number of drawing calls, or
 * whole pictures. A test hangs layers under the white `root`, calls paint(), which replaces
 * `screen`, and then reads pixels of that last painting. Changes are wrapped in withoutAnimation()
 * or followed by MainQueue::runFor() where a pixel must show their end or a known moment of an
 * animation. Random trees compare the painter with a plain one, and the incremental ScreenPicture
 * with a full painting.
 */
#include <random>

#include "platform/layers/Animation.h"
#include "platform/layers/BackdropLayer.h"
#include "platform/layers/GradientLayer.h"
#include "platform/layers/LayerPainter.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/layers/ShapeLayer.h"
#include "tests/support/ClockedTest.h"

namespace ui {

namespace {

// Width and height of the painted area in points. At scale 1 this is also the size of the bitmap
// in pixels, which the comparison of two bitmaps relies on.
constexpr int side = 120;

Ref<Layer> plate(const Rect& frame, std::optional<Color> color = {}) {
    auto layer = make<Layer>();
    layer->setFrame(frame);
    layer->setBackgroundColor(color);
    return layer;
}

// The bitmap has a scale of 1, so `size` counts pixels as well as points; fractions are cut off.
Ref<Image> plainImage(Size size, Color color, Bitmap::Format format = Bitmap::Format::transparent) {
    auto bitmap = make<Bitmap>(int(size.width), int(size.height), format);
    Canvas canvas(bitmap, 1);
    canvas.setFillColor(color);
    canvas.fill(Rect({}, size));
    return make<Image>(bitmap, 1);
}

// Counts the calls of drawLayer().
struct Drawer : LayerOwner {
    explicit Drawer(bool isCached = true) : isCached(isCached) {
        layer->setFrame({10, 10, 20, 20});
        layer->setOwner(this);
    }
    // A superlayer can hold the layer longer than this object lives, so the layer must forget its
    // owner here.
    ~Drawer() override { layer->setOwner(nullptr); }

    void drawLayer(Canvas& canvas) override {
        ++count;
        // Calls a copy, because the callback may replace `whileDrawing`, which would otherwise
        // destroy the function while it runs.
        if (auto change = whileDrawing) change();
        // The call has been counted already, so a drawing that leaves its canvas empty is still
        // noticed.
        if (!draws) return;
        canvas.setFillColor(Color::tintRed());
        canvas.fill(layer->bounds());
    }
    bool cachesDrawing() const override { return isCached; }

    Ref<Layer> layer = make<Layer>();
    bool isCached;
    bool draws = true;
    std::function<void()> whileDrawing;
    int count = 0;
};

// Paints a layer without the optimizations of PaintList: leaves nothing out, and paints each layer as a group.
void paintPlainly(const Layer& layer, Canvas& canvas) {
    Rect frame = layer.frame();
    CornerShape corners{.radius = layer.cornerRadius(), .corners = layer.maskedCorners()};
    // The outer group takes the opacity and the inner one the mask. Both begin with the whole
    // visible area, so nothing is cut off before the mask is applied.
    canvas.beginGroup(canvas.visibleRect());
    canvas.beginGroup(canvas.visibleRect());
    if (auto color = layer.backgroundColor()) {
        canvas.setFillColor(*color);
        // With a mask, the plain rectangle is enough, since endGroup() rounds it. Rounding the
        // fill too would apply the soft edge of the corners twice and make it too faint.
        layer.masksToBounds() ? canvas.fill(frame) : canvas.fill(corners.path(frame));
    }
    canvas.save();
    // Sublayers have frames relative to this layer, so the origin moves to its corner and is
    // restored before the mask, which is in the superlayer's coordinates.
    canvas.transform(Transform::translation(frame.x, frame.y));
    for (const auto& sublayer : layer.sublayers()) paintPlainly(*sublayer, canvas);
    canvas.restore();
    Path mask = corners.path(frame);
    canvas.endGroup(1, BlendMode::normal, layer.masksToBounds() ? &mask : nullptr);
    canvas.endGroup(layer.opacity());
}

// The largest difference of a color channel in steps of 1/255, regardless of alpha: 0.25 against
// 0.5 gives 63.75, rounded to 64.
int difference(Color a, Color b) {
    double most = std::max({std::abs(a.red - b.red), std::abs(a.green - b.green), std::abs(a.blue - b.blue)});
    return int(std::lround(most * 255));
}

// The worst pixel decides, so a small wrong spot is not averaged away. Both bitmaps must have at
// least `side` pixels in each direction.
int difference(const Bitmap& a, const Bitmap& b) {
    int most = 0;
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) most = std::max(most, difference(a.color(x, y), b.color(x, y)));
    }
    return most;
}

}  // namespace

class PaintingTest : public ClockedTest {
protected:
    // Takes pixels, not points: after paint(2), pixel 55 shows the point 27.5.
    Color pixel(int x, int y) { return screen->color(x, y); }
    void paint(int scale = 1) {
        // A new bitmap for each painting lets a test keep the previous `screen` and compare it
        // later.
        screen = make<Bitmap>(side * scale, side * scale, Bitmap::Format::opaque);
        Canvas canvas(screen, scale);
        LayerPainter::paint(*root, canvas);
    }

    Ref<Layer> root = plate({0, 0, side, side}, Color::white());
    Ref<Bitmap> screen;
};

TEST_F(PaintingTest, RoundedCornersClipSublayersOnlyIfTheLayerMasks) {
    // The tile covers 20 to 80, so these places are one pixel inside its corners. With a radius of
    // 15, the curve around (35, 35) leaves (21, 21) outside, as it is about 19 away.
    const std::pair<Corners, Point> corners[] = {{Corners::topLeft, {21, 21}},
                                                 {Corners::topRight, {78, 21}},
                                                 {Corners::bottomLeft, {21, 78}},
                                                 {Corners::bottomRight, {78, 78}}};
    for (bool masks : {false, true}) {
        for (bool isContinuous : {false, true}) {
            for (auto [rounded, unused] : corners) {
                // The blue sublayer covers x from 50 to 80 on the screen and so fills both right
                // corners, while the left ones show the tile's own black.
                auto tile = plate({20, 20, 60, 60}, Color::black()), inside = plate({30, 0, 30, 60}, Color::tintBlue());
                isContinuous ? tile->setContinuousCornerRadius(15) : tile->setCornerRadius(15);
                tile->setMaskedCorners(rounded);
                tile->setMasksToBounds(masks);
                tile->addSublayer(inside);
                root->addSublayer(tile);
                paint();
                for (auto [corner, place] : corners) {
                    bool isRight = place.x > 50;
                    Color whole = isRight ? Color::tintBlue() : Color::black();
                    // A rounded left corner is white in any case, because the background follows
                    // the radius. On the right, the sublayer still fills the corner unless the
                    // tile masks.
                    Color expected = corner == rounded && (masks || !isRight) ? Color::white() : whole;
                    EXPECT_LE(difference(pixel(int(place.x), int(place.y)), expected), 1)
                        << unsigned(rounded) << " " << unsigned(corner) << (masks ? " masks" : "");
                }
                EXPECT_LE(difference(pixel(50, 50), Color::tintBlue()), 1);
                tile->removeFromSuperlayer();
            }
        }
    }
}

TEST_F(PaintingTest, ClearedPartsOfADrawingRevealTheIconBehindIt) {
    struct Stage : Layer {
        void draw(Canvas& canvas) override {
            canvas.setFillColor(Color::black());
            canvas.fill(bounds());
            // Clearing may only erase what the stage itself has drawn. If it drew straight onto
            // the screen, the ellipse would also erase the icon's blue at (30, 30).
            canvas.setBlendMode(BlendMode::clear);
            canvas.fillEllipse(bounds().inset(10, 10));
        }
    };
    auto icon = plate({10, 10, 40, 40});
    icon->setContents(plainImage({40, 40}, Color::tintBlue()));
    auto stage = make<Stage>();
    stage->setFrame({0, 0, 40, 40});
    icon->addSublayer(stage);
    root->addSublayer(icon);
    paint();
    EXPECT_LE(difference(pixel(30, 30), Color::tintBlue()), 1);
    EXPECT_EQ(pixel(12, 12), Color::black());
}

TEST_F(PaintingTest, BackdropBlursTheContentBehindItEvenInAFadingGroup) {
    // Black stripes of 4 points alternate with white gaps of 4: x = 33 is in the stripe from 32 to
    // 36, and x = 37 in the gap after it. Both turn gray only if the backdrop blurs them.
    for (int x = 0; x < side; x += 8) root->addSublayer(plate({double(x), 0, 4, side}, Color::black()));
    auto group = plate({20, 20, 80, 80});
    auto backdrop = make<BackdropLayer>();
    backdrop->setFrame({0, 0, 80, 80});
    backdrop->setStyle({.blurRadius = 12});
    group->addSublayer(backdrop);
    group->addSublayer(plate({30, 30, 20, 20}, Color::tintRed()));  // overlaps the backdrop, so both fade as one image
    root->addSublayer(group);
    paint();
    EXPECT_LE(difference(pixel(33, 60), Color::gray()), 6);
    EXPECT_LE(difference(pixel(37, 60), Color::gray()), 6);

    group->setOpacity(0.5);
    MainQueue::runFor(1);
    paint();
    // The blurred gray covers the sharp stripes by half: 0.5 * 0.5 + 0.5 * 0 = 0.25 over black,
    // and 0.5 * 0.5 + 0.5 * 1 = 0.75 over white.
    EXPECT_LE(difference(pixel(33, 60), Color::white(0.25)), 6);
    EXPECT_LE(difference(pixel(37, 60), Color::white(0.75)), 6);
    // This place is in the red plate and over the stripe from 56 to 60. Half of the red over black
    // remains, without any gray, because the plate hides the backdrop before the group fades.
    EXPECT_LE(difference(pixel(57, 57), Color{0.5, 0.5 * 59 / 255, 0.5 * 48 / 255}), 2);

    group->setOpacity(1);
    backdrop->setOpacity(0.5);  // fades without its group
    MainQueue::runFor(1);
    paint();
    EXPECT_LE(difference(pixel(33, 60), Color::white(0.25)), 6);
    EXPECT_LE(difference(pixel(37, 60), Color::white(0.75)), 6);
    backdrop->setOpacity(1);

    // An opaque layer covers a part of the backdrop, and content that the rest of the backdrop needs for its blur.
    root->addSublayer(plate({20, 20, 70, 80}, Color::white()));
    MainQueue::runFor(1);
    paint();
    // Only x from 90 to 100 of the backdrop is still visible. 95 is in a white gap, and its blur
    // needs the stripes under the white plate, so those must not be left out as covered.
    EXPECT_LE(difference(pixel(95, 60), Color::gray()), 10);
}

// A color layer that fills the backdrop becomes its tint, but two halves are painted over the backdrop.
TEST_F(PaintingTest, ColorInFrontOfABackdropLooksTheSameAsATint) {
    for (int x = 0; x < side; x += 40) root->addSublayer(plate({double(x), 0, 20, side}, Color::tintBlue()));
    auto backdrop = make<BackdropLayer>();
    backdrop->setFrame({20, 20, 80, 80});
    backdrop->setStyle({.blurRadius = 4, .saturation = 1.8, .tint = Color::white(1, 0.3)});
    root->addSublayer(backdrop);
    for (double opacity : {1.0, 0.5}) {
        backdrop->setOpacity(opacity);
        Color color = Color::tintRed().withAlpha(0.4);
        std::vector<Ref<Bitmap>> screens;
        // The first variant is one plate over the whole backdrop, the second the same color in two
        // halves. Each is removed after its painting, so that the colors do not add up.
        for (const auto& tints : {std::vector{plate({0, 0, 80, 80}, color)},
                                  std::vector{plate({0, 0, 40, 80}, color), plate({40, 0, 40, 80}, color)}}) {
            for (const auto& tint : tints) backdrop->addSublayer(tint);
            MainQueue::runFor(1);
            paint();
            // Keeps the bitmap itself, which works because the next paint() makes a new one.
            screens.push_back(screen);
            for (const auto& tint : tints) tint->removeFromSuperlayer();
        }
        EXPECT_LE(difference(*screens[0], *screens[1]), 2) << opacity;
    }
}

TEST_F(PaintingTest, ContentsArePlacedByTheContentMode) {
    auto view = plate({40, 40, 40, 40});
    root->addSublayer(view);
    // Compares exactly, so a pixel that the image touches only partly counts as covered, and a
    // blurred edge fails the checks outside of `seen`.
    auto covered = [&](int x, int y) { return pixel(x, y) != Color::white(); };
    struct Case {
        ContentMode mode;
        Rect part;
        bool masks;
        Rect seen;
    };
    // The image is 60 x 30 and the view a square of 40 at (40, 40). aspectFit scales by 40 / 60 to
    // 40 x 20, centered at y = 50; aspectFill scales by 40 / 30 to 80 x 40, starting at x = 20.
    // bottomRight does not scale, so the image starts at 80 - 60 = 20 and 80 - 30 = 50. A part
    // that reaches outside the image leaves the matching share of the view empty.
    const Case cases[] = {
        {ContentMode::scaleToFill, {0, 0, 1, 1}, false, {40, 40, 40, 40}},
        {ContentMode::aspectFit, {0, 0, 1, 1}, false, {40, 50, 40, 20}},
        {ContentMode::aspectFill, {0, 0, 1, 1}, false, {20, 40, 80, 40}},
        {ContentMode::aspectFill, {0, 0, 1, 1}, true, {40, 40, 40, 40}},
        {ContentMode::bottomRight, {0, 0, 1, 1}, false, {20, 50, 60, 30}},
        {ContentMode::scaleToFill, {0.5, 0, 1, 1}, false, {40, 40, 20, 40}},  // half of this part is outside
        {ContentMode::scaleToFill, {0, -0.5, 1, 1}, true, {40, 60, 40, 20}},
    };
    for (auto format : {Bitmap::Format::transparent, Bitmap::Format::opaque}) {
        view->setContents(plainImage({60, 30}, Color::black(), format));
        for (const Case& each : cases) {
            view->setContentMode(each.mode);
            withoutAnimation([&] { view->setContentsRect(each.part); });
            view->setMasksToBounds(each.masks);
            paint();
            Rect seen = each.seen;
            // `right` and `bottom` are the first pixels outside, hence the - 1 for the last
            // covered ones.
            int left = int(seen.minX()), right = int(seen.maxX()), top = int(seen.minY()), bottom = int(seen.maxY());
            std::string name = "mode " + std::to_string(int(each.mode)) + (each.masks ? " masks" : "");
            EXPECT_TRUE(covered(left, top) && covered(right - 1, bottom - 1)) << name;
            EXPECT_FALSE(covered(left - 1, top) || covered(right, top) || covered(left, top - 1) ||
                         covered(left, bottom))
                << name;
        }
    }
}

TEST_F(PaintingTest, DrawingsAreCachedUntilTheyChange) {
    // `kept` caches its drawing, `live` does not, and `plain` caches a drawing that is empty. An
    // empty result must count as cached too, or it would be requested for each painting.
    Drawer kept, live(false), plain;
    plain.draws = false;
    for (Drawer* each : {&kept, &live, &plain}) root->addSublayer(each->layer);
    auto counts = [&] {
        paint();
        return std::vector{kept.count, live.count, plain.count};
    };
    EXPECT_EQ(counts(), (std::vector{1, 1, 1}));
    // Moving the layers and scrolling the root by 7 changes only where the drawings appear, so
    // just `live` draws again.
    for (Drawer* each : {&kept, &live, &plain}) each->layer->setPosition({50, 50});
    root->setBounds({0, 7, side, side});
    EXPECT_EQ(counts(), (std::vector{1, 2, 1}));
    for (Drawer* each : {&kept, &live, &plain}) each->layer->setNeedsDisplay();
    EXPECT_EQ(counts(), (std::vector{2, 3, 2}));
    for (Drawer* each : {&kept, &live, &plain}) each->layer->setBounds({0, 0, 30, 30});
    EXPECT_EQ(counts(), (std::vector{3, 4, 3}));
    // The growth from 30 to 60 points costs one drawing in total: the count goes from 3 to 4 and
    // stays there halfway through the animation, rather than rising with each painted size.
    animate(1, [&] { kept.layer->setBounds({0, 0, 60, 60}); });
    counts();
    MainQueue::runFor(0.5);
    EXPECT_EQ(counts()[0], 4);
}

TEST_F(PaintingTest, DrawingCanChangeOtherLayers) {
    auto icon = make<Layer>();  // like `front`, it is in front of `back`, so PaintList adds it before `back` draws
    Drawer front;
    struct Case {
        const char* name;
        std::function<void()> change;
        Color color;  // afterwards, where `icon` and `front` are
    };
    // The changes run while `back` draws, in the middle of a painting. They touch layers the
    // painter has yet to reach, remove them, or let the list of sublayers grow from 3 to 40.
    // Afterwards the topmost layer left decides the color: `front` is red, `background` blue and
    // the added plates black.
    const Case cases[] = {
        {"redraw another layer", [&] { front.layer->setNeedsDisplay(); }, Color::tintRed()},
        {"remove an image", [&] { icon->setContents(nullptr); }, Color::tintRed()},
        {"remove layers",
         [&] {
             while (root->sublayers().size() > 1) root->sublayers()[1]->removeFromSuperlayer();
         },
         Color::tintBlue()},
        {"add layers",
         [&] {
             while (root->sublayers().size() < 40) root->addSublayer(plate({10, 10, 20, 20}, Color::black()));
         },
         Color::black()},
    };
    for (bool cachesImage : {false, true}) {
        for (const Case& each : cases) {
            SCOPED_TRACE(testing::Message() << each.name << (cachesImage ? ", cached" : ""));
            root = plate({0, 0, side, side}, Color::white());
            root->setCachesImage(cachesImage);
            auto background = plate({10, 10, 20, 20}, Color::tintBlue());
            Drawer back;
            back.draws = false;
            // Empties `whileDrawing` before the change, so that it happens once, even if `back` is
            // asked to draw again.
            back.whileDrawing = [&] { std::exchange(back.whileDrawing, {}), each.change(); };
            icon->setFrame({10, 10, 20, 20});
            icon->setContents(plainImage({20, 20}, Color::white()));
            background->addSublayer(back.layer);
            for (const auto& layer : {background, icon, front.layer}) root->addSublayer(layer);
            paint();
            // The first painting may still show the state before the change. The second must show
            // the new one, also when the root keeps a cached image.
            paint();
            EXPECT_LE(difference(pixel(20, 20), each.color), 1);
        }
    }
}

TEST_F(PaintingTest, DrawingCanAddASiblingWithoutHidingOthersInThatFrame) {
    Drawer front;
    // Inserting at index 0 shifts the other sublayers by one during the painting. A painter that
    // went on by index would skip or repeat one, and the black plate has to appear regardless.
    front.whileDrawing = [&] { root->insertSublayer(make<Layer>(), 0); };
    root->addSublayer(plate({50, 50, 20, 20}, Color::black()));
    root->addSublayer(front.layer);
    paint();
    EXPECT_EQ(pixel(60, 60), Color::black());
}

TEST_F(PaintingTest, DrawingCanRequestTheNextDrawing) {
    for (bool cachesImage : {false, true}) {
        root->setCachesImage(cachesImage);
        for (bool draws : {false, true}) {
            Drawer clock;
            clock.draws = draws;
            // The request is made while the previous one is being served, so it must not be
            // cleared when the drawing ends; otherwise the clock would stop after one frame.
            clock.whileDrawing = [&] { clock.layer->setNeedsDisplay(); };
            root->addSublayer(clock.layer);
            for (int frame = 0; frame < 5; ++frame) paint();
            EXPECT_EQ(clock.count, 5);
            clock.whileDrawing = {};
            for (int frame = 0; frame < 5; ++frame) paint();
            // The fifth drawing had still requested another, which makes 6. That one requests
            // nothing, so the remaining four paintings reuse it.
            EXPECT_EQ(clock.count, 6);
            clock.layer->removeFromSuperlayer();
        }
    }
}

TEST_F(PaintingTest, CoveredAndOffScreenLayersAreNotDrawn) {
    // Without a cache, each painting that includes the layer calls drawLayer(), so the count shows
    // whether it was left out.
    Drawer drawer(false);
    root->addSublayer(drawer.layer);
    auto cover = plate({0, 0, side, side}, Color::white());
    root->addSublayer(cover);
    paint();
    EXPECT_EQ(drawer.count, 0);
    // At an opacity of 0.9 the cover no longer hides what is behind it.
    withoutAnimation([&] { cover->setOpacity(0.9); });
    paint();
    EXPECT_EQ(drawer.count, 1);
    // Puts the cover just above the screen, so that from now on only the drawer's own place off
    // the screen can keep it from being drawn.
    withoutAnimation([&] { cover->setFrame({0, -side, side, side}); });
    drawer.layer->setPosition({side + 100, 0});
    paint();
    EXPECT_EQ(drawer.count, 1);
}

TEST_F(PaintingTest, CachedImageIsRepaintedOnlyAfterAChangeInside) {
    auto card = plate({10, 10, 60, 60}, Color::white()), shelf = plate({0, 0, 60, 60});
    card->setCachesImage(true);
    card->setCornerRadius(8);
    card->setMasksToBounds(true);
    // The text has no cache of its own, so it draws whenever the inside of the card is painted.
    // Its count thus tells whether the card's image was reused.
    Drawer text(false);
    shelf->addSublayer(text.layer);
    card->addSublayer(shelf);
    root->addSublayer(card);
    auto paintings = [&] {
        int before = text.count;
        paint();
        return text.count - before;
    };
    EXPECT_EQ(paintings(), 1);
    EXPECT_LE(difference(pixel(25, 25), Color::tintRed()), 1);
    // These changes affect how the finished image of the card is placed and blended, not its
    // content, so the image stays valid.
    withoutAnimation([&] {
        card->setPosition({60, 60});
        card->setOpacity(0.5);
        card->setTransform(Transform::scale(1.1, 1.1));
    });
    EXPECT_EQ(paintings(), 0);
    // The second round checks that a repainted image can be invalidated again.
    for (int round = 0; round < 2; ++round) {
        text.layer->setNeedsDisplay();
        EXPECT_EQ(paintings(), 1);
        EXPECT_EQ(paintings(), 0);
    }
    withoutAnimation([&] { shelf->setHidden(true); });
    // Takes up the repainting that hiding the shelf causes, so that the next count is due to the
    // text alone.
    paintings();
    text.layer->setNeedsDisplay();
    EXPECT_EQ(paintings(), 0);
    shelf->setHidden(false);
    EXPECT_EQ(paintings(), 1);

    // Changes of a hidden layer with a cached image appear as soon as the layer is visible.
    shelf->setCachesImage(true);
    paintings();
    shelf->setHidden(true);
    paintings();
    text.layer->setNeedsDisplay();
    EXPECT_EQ(paintings(), 0);
    shelf->setHidden(false);
    EXPECT_EQ(paintings(), 1);

    // A layer with a backdrop can't be cached.
    auto backdrop = make<BackdropLayer>();
    backdrop->setFrame({0, 0, 10, 10});
    backdrop->setStyle({.blurRadius = 2});
    shelf->addSublayer(backdrop);
    paintings();
    // Nothing has changed since the last painting, and still the text draws again, as the image
    // around the backdrop is not reused.
    EXPECT_EQ(paintings(), 1);
}

// For example, a bar at the edge of a column must not show the color of the next column.
TEST_F(PaintingTest, BackdropDoesNotBlurContentOutsideItsMask) {
    auto column = plate({20, 20, 60, 60}, Color::white());
    auto backdrop = make<BackdropLayer>();
    backdrop->setFrame({0, 0, 60, 20});
    backdrop->setStyle({.blurRadius = 12});
    column->addSublayer(backdrop);
    root->addSublayer(plate({0, 0, side, side}, Color::black()));
    root->addSublayer(column);
    paint();
    // Without a mask, the black to the left of the column, which starts at x = 20, is blurred into
    // the bar and darkens it by more than 30 steps.
    EXPECT_GT(difference(pixel(22, 30), Color::white()), 30);
    column->setMasksToBounds(true);
    MainQueue::runFor(1);
    paint();
    // Checks the first and last column of pixels as well, where color from outside would show
    // most. The comparison is exact, since even a faint tint is an error here.
    for (int x : {20, 50, 79}) EXPECT_EQ(pixel(x, 21), Color::white()) << x;
}

TEST_F(PaintingTest, LayersThatMoveTogetherKeepTheirDistances) {
    auto list = plate({0, 0, side, side});
    auto first = plate({10, 10.3, 30, 20}, Color::black()), second = plate({10, 30.3, 30, 20}, Color::tintBlue());
    list->addSublayer(first);
    list->addSublayer(second);
    root->addSublayer(list);
    withoutAnimation([&] {
        // The layers meet at y = 30.3, and each offset moves them by another fraction of a pixel.
        // If their edges were rounded one by one, the black one could be 19 or 21 pixels high, or
        // a gap could open.
        for (double offset = 0; offset < 3; offset += 0.17) {
            list->setBounds({0, offset, side, side});
            paint();
            // `top` skips the white rows, and `seam` then counts rows of pure black. A blended row
            // ends the count early, so 20 also proves that both edges are sharp.
            int top = 0, seam = 0;
            while (pixel(20, top) == Color::white()) ++top;
            while (pixel(20, top + seam) == Color::black()) ++seam;
            EXPECT_EQ(seam, 20) << offset;
            EXPECT_LE(difference(pixel(20, top + seam), Color::tintBlue()), 1) << offset;
        }
    });
}

TEST_F(PaintingTest, BackgroundOfAListStaysInPlaceWhileItScrolls) {
    auto list = plate({0, 0, side, side}, Color::gray());
    root->addSublayer(list);
    // The origin of the bounds moves the sublayers but not the layer's own background. A fraction
    // that leaked into it would let the white root shine through in the first or last row; -0.5
    // scrolls beyond the start.
    for (double offset : {0.25, 0.5, 1.5, 20.75, -0.5}) {
        withoutAnimation([&] { list->setBounds({0, offset, side, side}); });
        paint();
        for (int y : {0, int(side) - 1}) EXPECT_LE(difference(pixel(5, y), Color::gray()), 1) << offset << " " << y;
    }
}

TEST_F(PaintingTest, AColorThatFadesInIsInvisibleDuringTheDelay) {
    Drawer view;
    view.draws = false;
    root->addSublayer(view.layer);
    animate(1, {.delay = 1, .curve = Curve::linear}, [&] { view.layer->setBackgroundColor(Color::black()); });
    // Each wait adds to the previous ones, so the paintings are at 0, 0.5, 1.5 and 2 seconds. The
    // fade lasts from 1 to 2, which makes 1.5 its middle, with white at 0.5.
    for (auto [wait, level] : {std::pair(0.0, 1.0), {0.5, 1.0}, {1.0, 0.5}, {0.5, 0.0}}) {
        MainQueue::runFor(wait);
        paint();
        EXPECT_LE(difference(pixel(20, 20), Color::white(level)), 1);
    }
}

TEST_F(PaintingTest, CrossDissolveFadesOutThePreviousAppearance) {
    auto tile = plate({10, 10, 20, 20}, Color::black());
    root->addSublayer(tile);
    crossDissolve(*tile, 1, [&] { tile->setBackgroundColor(Color::white()); });
    // The property has its new value at once; only the picture lags behind.
    EXPECT_EQ(tile->backgroundColor(), Color::white());
    paint();
    EXPECT_EQ(pixel(15, 15), Color::black());
    paint(2);
    EXPECT_EQ(pixel(55, 55), Color::black()) << "the same size at another scale";
    MainQueue::runFor(0.5);
    paint();
    EXPECT_LE(difference(pixel(15, 15), Color::gray()), 1);
    MainQueue::runFor(0.5);
    paint();
    EXPECT_EQ(pixel(15, 15), Color::white());

    tile->setBackgroundColor(Color::black());
    // The changes give up both the test's reference and the root's, so crossDissolve() must cope
    // with losing the layer it was given.
    crossDissolve(*tile, 1, [&] { std::exchange(tile, nullptr)->removeFromSuperlayer(); });
    paint();
    EXPECT_EQ(pixel(15, 15), Color::white()) << "the changes have removed the layer";
}

TEST_F(PaintingTest, EmptyAndEndlessLayersAreHarmless) {
    double endless = std::numeric_limits<double>::infinity(), nan = std::numeric_limits<double>::quiet_NaN();
    // There are no expectations: the test passes if painting ends without a crash. The third frame
    // has its center at minus infinity plus infinity, which is NaN, although neither its x nor its
    // width is NaN.
    for (const Rect& frame : {Rect(0, 0, -10, 10), Rect(0, 0, unlimited, 10), Rect(-endless, 0, endless, 10),
                              Rect(nan, 0, 10, 10), Rect(0, 0, 0, 0)}) {
        Drawer drawer;
        for (Ref<Layer> layer : {drawer.layer, plate({}, Color::black()), Ref<Layer>(make<GradientLayer>())}) {
            layer->setFrame(frame);
            layer->setCornerRadius(4);
            layer->setShadowColor(Color::black());
            layer->setShadowOpacity(1);
            layer->setBorderColor(Color::black());
            layer->setBorderWidth(1);
            layer->setContentMode(ContentMode::aspectFill);
            root->addSublayer(layer);
            paint();
            // Scaling an image to fill such a frame and caching the result both need a finite
            // size, so the second painting takes other paths than the first.
            layer->setContents(plainImage({4, 4}, Color::black()));
            layer->setCachesImage(true);
            paint();
            layer->removeFromSuperlayer();
        }
    }
}

// A tree of random layers, which overlap, fade, clip and extend beyond their superlayers.
class RandomTree {
public:
    explicit RandomTree(unsigned seed) : random_(seed) {
        fill(*root, 3);
        MainQueue::runFor(0.1);
    }

    // The remainder is used because the standard fixes the numbers of the engine but not those of
    // its distributions, so a seed gives the same tree on each platform. `limit` must be greater
    // than 0.
    int upTo(int limit) { return int(random_() % unsigned(limit)); }

    void change() {
        // Refers to the layer itself and not to its slot in `all_`, so it stays valid when fill()
        // lets the vector grow.
        Layer& layer = *all_[upTo(int(all_.size()))];
        switch (upTo(6)) {
            case 0:
                layer.setHidden(!layer.isHidden());
                break;
            case 1:
                layer.setPosition(layer.position() + Point{upTo(30) - 15.0, upTo(30) - 15.0});
                break;
            case 2:
                // The layer remains in `all_`, so later steps may change it or add to it while it
                // is detached, which must not show on the screen.
                layer.removeFromSuperlayer();
                break;
            case 3:
                fill(layer, 0);
                break;
            default:
                layer.setBackgroundColor(color());
        }
    }

    // The backdrop is not entered in `all_`, so change() never picks it, but it disappears
    // together with a superlayer that is removed or hidden.
    void addBackdrop() {
        auto backdrop = make<BackdropLayer>();
        backdrop->setFrame({upTo(8) * 10.0, upTo(8) * 10.0, 40, 30});
        backdrop->setStyle({.blurRadius = 4, .tint = Color::white(1, 0.3)});
        all_[upTo(int(all_.size()))]->addSublayer(backdrop);
    }

    // Not part of `all_` either, so the white ground stays in place whatever change() does.
    const Ref<Layer> root = plate({0, 0, side, side}, Color::white());

private:
    Color color() { return {upTo(5) / 4.0, upTo(5) / 4.0, upTo(5) / 4.0, upTo(4) ? 1 : 0.5}; }

    // Adds one to four layers, as the count runs down to and including 0; `all_` is therefore
    // never empty after the constructor. A depth of 3 gives four levels below the root.
    void fill(Layer& layer, int depth) {
        for (int count = upTo(4); count >= 0; --count) {
            // Positions from -20 to 90 and sizes from 0 to 120 make layers stick out, cover others
            // or be empty. The calls of upTo() inside braces run from left to right, which keeps a
            // seed repeatable.
            auto inside = plate({upTo(12) * 10.0 - 20, upTo(12) * 10.0 - 20, upTo(13) * 10.0, upTo(13) * 10.0});
            if (upTo(4)) inside->setBackgroundColor(color());
            if (!upTo(4)) inside->setOpacity(0.5);
            if (!upTo(3)) inside->setCornerRadius(upTo(3) * 10);
            if (!upTo(3)) inside->setMaskedCorners(Corners(upTo(16)));
            inside->setMasksToBounds(!upTo(3));
            all_.push_back(inside);
            if (depth > 0) fill(*inside, depth - 1);
            layer.addSublayer(inside);
        }
    }

    std::mt19937 random_;
    std::vector<Ref<Layer>> all_;
};

TEST_F(PaintingTest, OptimizationsDoNotChangeTheResult) {
    for (unsigned seed = 0; seed < 40; ++seed) {
        RandomTree tree(seed);
        root = tree.root;
        paint();
        auto plain = make<Bitmap>(side, side, Bitmap::Format::opaque);
        Canvas canvas(plain, 1);
        paintPlainly(*root, canvas);
        // Stops at the first seed that fails, since its tree can be rebuilt from the number alone.
        // Six steps leave room for rounding in the many nested groups of the plain painting.
        ASSERT_LE(difference(*screen, *plain), 6) << "seed " << seed;
    }
}

TEST_F(PaintingTest, RepaintingChangesLooksLikePaintingEverything) {
    for (unsigned seed = 0; seed < 12; ++seed) {
        RandomTree tree(seed);
        // Half of the trees get a backdrop. Its pixels depend on what lies around them, so a
        // change beside it can also alter pixels outside the changed layer.
        if (seed % 2) tree.addBackdrop();
        root = tree.root;
        ScreenPicture picture;
        picture.update({root}, {side, side}, 1);
        // Without a change in between, no area may be reported.
        EXPECT_TRUE(picture.update({root}, {side, side}, 1).empty());
        for (int step = 0; step < 12; ++step) {
            tree.change();
            MainQueue::runFor(0.1);
            picture.update({root}, {side, side}, 1);
            // The clock does not advance between the update and this full painting, so both show
            // the same moment of running animations.
            paint();
            ASSERT_LE(difference(*screen, *picture.bitmap()), 1) << "seed " << seed << " step " << step;
        }
    }
}

TEST_F(PaintingTest, OnlyChangedAreasAreRepainted) {
    auto left = plate({0, 0, 10, 10}, Color::black()), right = plate({100, 100, 10, 10}, Color::black());
    root->addSublayer(left);
    root->addSublayer(right);
    Drawer text(false);
    text.layer->setFrame({60, 10, 5, 5});
    root->addSublayer(text.layer);
    ScreenPicture picture;
    auto areas = [&] { return picture.update({root}, {side, side}, 1); };
    EXPECT_EQ(areas(), (std::vector<Rect>{{0, 0, side, side}}));
    withoutAnimation([&] {
        left->setBackgroundColor(Color::tintRed());
        right->setPosition({110, 105});
    });
    // The right plate moves from 100 to 105, as its position is its center, so old and new place
    // span 100 to 115. One pixel of margin on each side gives 99 to 116, a width of 17. The left
    // area gets its margin only at the right and bottom, where the screen continues.
    EXPECT_EQ(areas(), (std::vector<Rect>{{99, 99, 17, 12}, {0, 0, 11, 11}}));
    // The one drawing is from the first update; the text lies outside both areas.
    EXPECT_EQ(text.count, 1);
}

TEST_F(PaintingTest, RepaintedAreasAreWholePixelsAtEveryScale) {
    auto moved = plate({0, 0, 7, 7}, Color::black());
    root->addSublayer(moved);
    for (double scale : {1.25, 4 / 3.0, 1.7}) {
        ScreenPicture picture;
        for (int place = 0; place < 40; ++place) {
            // The fractions put the edges between pixels at these scales. The last places reach
            // beyond the right edge, 117.3 + 3.5 = 120.8, so the areas must also be cut off at the
            // bitmap.
            withoutAnimation([&] { moved->setPosition({3 * place + 0.3, 2 * place + 0.7}); });
            for (const Rect& area : picture.update({root}, {side, side}, scale)) {
                EXPECT_EQ(area, area.integral());
                EXPECT_LE(area.maxX(), picture.bitmap()->width());
                EXPECT_LE(area.maxY(), picture.bitmap()->height());
            }
        }
    }
}

}  // namespace ui
