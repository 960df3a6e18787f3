/*
 * Checks how an artwork view lays out and styles its stacked parts: a shadow view at the back, the
 * image, and a border in front. The shadow view and the border come and go with the settings, so
 * the tests look them up again instead of keeping them. Frame, image size and content mode decide
 * where the picture lies, and corners that depend on its size are read after settle, when layout
 * has run.
 */
#include "quellan/views/ArtworkView.h"

#include "quellan/theme/Theme.h"
#include "quellan/views/BorderView.h"
#include "quellan/views/ShadowView.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::ContentMode;
using ui::Corners;
using ui::Rect;

struct ArtworkViewTest : ui::WindowTest {
    void show(const Rect& frame) {
        window->addSubview(view);
        view->setFrame(frame);
        settle();
    }

    // The views for the shadow, the image and the border.
    std::vector<Ref<ui::View>> layers() const { return view->subviews(); }

    Ref<ArtworkView> view = make<ArtworkView>();
    Ref<ui::Image> picture = make<ui::Image>(make<ui::Bitmap>(8, 8));
};

TEST_F(ArtworkViewTest, ShadowImageAndBorderHaveTheFrameOfTheImage) {
    // This style has a border, which makes the third layer.
    view->setStyle(ArtworkViewStyle::roundedRect);
    show({0, 0, 100, 60});
    view->setImageSize({20, 40});
    // For an image of 20 by 40 in 100 by 60, aspectFit scales by min(5, 1.5), giving 30 by 60 at x
    // = (100 - 30) / 2 = 35. aspectFill scales by 5, giving 100 by 200 at y = (60 - 200) / 2 =
    // -70. The last three modes keep 20 by 40.
    struct {
        ContentMode mode;
        Rect picture;
    } cases[] = {
        {ContentMode::scaleToFill, {0, 0, 100, 60}},   {ContentMode::aspectFit, {35, 0, 30, 60}},
        {ContentMode::aspectFill, {0, -70, 100, 200}}, {ContentMode::center, {40, 10, 20, 40}},
        {ContentMode::top, {40, 0, 20, 40}},           {ContentMode::bottomRight, {80, 20, 20, 40}},
    };
    for (const auto& [mode, picture] : cases) {
        view->setContentMode(mode);
        view->setNeedsLayout();
        settle();
        ASSERT_EQ(layers().size(), 3U);
        for (const auto& layer : layers()) {
            EXPECT_EQ(layer->frame(), picture) << int(mode);
            // The radius belongs to the picture, not to the view: 30 / 5 = 6 for aspectFit but 100
            // / 5 = 20 for aspectFill.
            EXPECT_EQ(layer->continuousCornerRadius(), std::min(picture.width, picture.height) / 5) << int(mode);
        }
    }
}

TEST_F(ArtworkViewTest, ImageSizeDefaultsToTheFrame) {
    view->setFrame({0, 0, 60, 60});
    EXPECT_EQ(view->imageSize(), (ui::Size{60, 60}));
    // As long as no size was set, the image size follows each new frame; after setImageSize it
    // stays.
    view->setFrame({0, 0, 80, 80});
    EXPECT_EQ(view->imageSize(), (ui::Size{80, 80}));
    view->setImageSize({100, 50});
    view->setFrame({0, 0, 120, 120});
    EXPECT_EQ(view->imageSize(), (ui::Size{100, 50}));
}

TEST_F(ArtworkViewTest, StyleRoundsTheCorners) {
    show({0, 0, 40, 30});
    // The shorter side is 30: a fifth gives 6, two fifths 12, half 15. iap comes twice, and each
    // time a style follows that has to round all four corners again.
    struct {
        ArtworkViewStyle style;
        Corner corner;
        Corners rounded;
    } cases[] = {
        {ArtworkViewStyle::roundedRect, {6, CornerStyle::continuous}, Corners::all},
        {ArtworkViewStyle::iap, {12, CornerStyle::continuous}, Corners::topRight},
        {ArtworkViewStyle::round, {15, CornerStyle::arc}, Corners::all},
        {ArtworkViewStyle::iap, {12, CornerStyle::continuous}, Corners::topRight},
        {ArtworkViewStyle::pill, {15, CornerStyle::continuous}, Corners::all},
    };
    for (const auto& [style, corner, rounded] : cases) {
        view->setStyle(style);
        settle();
        EXPECT_EQ(view->corner(), corner) << int(style);
        for (const auto& layer : layers()) EXPECT_EQ(layer->layer().maskedCorners(), rounded) << int(style);
        EXPECT_TRUE(view->imageView().clipsToBounds());
        EXPECT_FALSE(view->clipsToBounds()) << "the shadow lies outside";
        EXPECT_EQ(view->borderView()->borderColor(), ArtworkView::iconBorderColor);
    }
}

TEST_F(ArtworkViewTest, TheNextStyleResetsTheCornersOfAPurchase) {
    show({0, 0, 40, 40});
    view->setStyle(ArtworkViewStyle::iap);
    settle();
    // An empty style takes the border away but keeps the purchase's radius, two fifths of 40. The
    // set of rounded corners is checked only after the next real style.
    view->setStyle({});
    settle();
    EXPECT_EQ(view->borderView(), nullptr);
    EXPECT_EQ(view->corner(), (Corner{16, CornerStyle::continuous}));
    view->setStyle(ArtworkViewStyle::roundedRect);
    EXPECT_EQ(view->roundedCorners(), Corners::all);

    view->setRoundedCorners(Corners::topLeft | Corners::topRight);
    view->setStyle(ArtworkViewStyle::round);
    EXPECT_EQ(view->roundedCorners(), Corners::topLeft | Corners::topRight) << "chosen by its owner";
}

TEST_F(ArtworkViewTest, BackgroundAndShadowAreBehindTheImage) {
    // Looked up anew each time: null as soon as the backmost layer is no longer a shadow view.
    auto ground = [this] { return ui::as<ShadowView>(layers().front()); };
    ASSERT_TRUE(ground());
    EXPECT_EQ(ground()->backgroundColor(), Theme::artworkPlaceholderColor);
    EXPECT_EQ(view->backgroundColor(), ui::Color::clear());

    view->setShadow(lockupIconShadow);
    // The shadow is set first, so the shadow view still has a purpose when its color goes. It
    // disappears once both are gone.
    view->setBackgroundColor({});
    ASSERT_TRUE(ground());
    EXPECT_EQ(ground()->backgroundColor(), std::nullopt);
    EXPECT_EQ(ground()->layer().shadowRadius(), lockupIconShadow.blurRadius);
    EXPECT_EQ(ground()->layer().shadowOpacity(), 1);

    view->setShadow({});
    EXPECT_FALSE(ground());
}

TEST_F(ArtworkViewTest, OnlyTheFirstImageFadesIn) {
    show({0, 0, 40, 40});
    auto shownAlpha = [this] { return std::get<double>(view->imageView().layer().shown("opacity")); };
    view->animateToImage(picture);
    ui::MainQueue::runFor(0.05);
    EXPECT_GT(shownAlpha(), 0);
    EXPECT_LT(shownAlpha(), 1);

    auto next = make<ui::Image>(make<ui::Bitmap>(4, 4));
    // Comes during the fade: the opacity jumps to 1 at once, with no turn of the queue.
    view->animateToImage(next);
    EXPECT_EQ(view->image(), next);
    EXPECT_EQ(shownAlpha(), 1);
}

TEST_F(ArtworkViewTest, ShapeAndSizeComeFromTheArtwork) {
    auto artwork = make<Artwork>();
    artwork->style = ArtworkStyle::pill;
    artwork->crop = ContentMode::top;
    view->apply(*artwork, artwork->config({40, 30}, ContentMode::top));
    EXPECT_EQ(view->style(), ArtworkViewStyle::pill);
    EXPECT_EQ(view->contentMode(), ContentMode::top);
    EXPECT_EQ(view->imageSize(), (ui::Size{40, 30}));
}

TEST_F(ArtworkViewTest, ArtworkWithoutAStyleKeepsTheViewsOwnStyle) {
    auto round = make<Artwork>(), purchase = make<Artwork>(), plain = make<Artwork>();
    round->style = ArtworkStyle::round;
    purchase->style = ArtworkStyle::iap;
    auto look = [this](const Ref<Artwork>& artwork) {
        view->apply(*artwork, artwork->config({60, 60}, ContentMode::aspectFit));
        settle();
        return std::tuple(view->corner(), view->roundedCorners(), view->borderColor(), view->borderWidth());
    };
    // Inside the loop make is one of the factories and hides the template, so the artworks are
    // created before it.
    for (auto make : {&ArtworkView::iconArtworkView, &ArtworkView::iapIconArtworkView, &ArtworkView::cardArtworkView,
                      &ArtworkView::screenshotArtworkView}) {
        view = make();
        show({0, 0, 60, 60});
        auto own = look(plain);
        for (const auto& former : {round, purchase}) {
            // A purchase in a purchase view may look just like the view's own style. There the
            // value to differ from is an empty tuple, which drops the comparison with own.
            EXPECT_NE(look(former),
                      make == &ArtworkView::iapIconArtworkView && former == purchase ? decltype(own)() : own);
            EXPECT_EQ(look(plain), own);
        }
    }
}

TEST_F(ArtworkViewTest, TheBorderViewExistsWhileItHasAWidth) {
    auto card = ArtworkView::cardArtworkView();
    ASSERT_TRUE(card->borderView());
    EXPECT_EQ(card->borderView()->cornerRadius(), 5);
    EXPECT_TRUE(card->imageView().clipsToBounds());

    auto plain = make<RoundedCornerView>();
    plain->setBorderColor(ui::Color::black());
    // A color alone makes no border view; the width does. Corner settings made afterwards are
    // passed on to it.
    EXPECT_FALSE(plain->borderView());
    plain->setBorderWidth(0.5);
    plain->setCorner(12, CornerStyle::continuous);
    plain->setRoundedCorners(Corners::bottomLeft);
    ASSERT_TRUE(plain->borderView());
    EXPECT_EQ(plain->borderView()->borderColor(), ui::Color::black());
    EXPECT_EQ(plain->borderView()->continuousCornerRadius(), 12);
    EXPECT_EQ(plain->borderView()->roundedCorners(), Corners::bottomLeft);
    plain->setBorderWidth(0);
    EXPECT_TRUE(plain->subviews().empty());
}

}  // namespace
}  // namespace quellan
