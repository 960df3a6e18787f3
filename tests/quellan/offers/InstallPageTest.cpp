/*
 * Checks the views of an install page by changing their state, running the main queue for a
 * measured time and then reading frames, layer values or pixels. The veil tests share one progress
 * view of 40 by 40 points, whose layer comes and goes with the installation, so the order of
 * setProgress calls and waits decides each outcome. The layout tests build their own views and
 * compare frames with each other, with text baselines and with fixed distances.
 */
#include "platform/text/TextMeasure.h"
#include "quellan/offers/InstallPageBannerView.h"
#include "quellan/offers/InstallPageOfferView.h"
#include "quellan/offers/ProductBuyStack.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Point;
using ui::Rect;
using ui::Size;

class InstallPageTest : public ui::WindowTest {
protected:
    InstallPageTest() {
        progressView->setFrame({0, 0, 40, 40});
        window->addSubview(progressView);
        settle();
    }

    // Waits, then returns for each point whether the veil over the icon is transparent there.
    std::vector<bool> openAfter(double seconds, const std::vector<Point>& points) {
        // The snapshot has scale 1, so a point of the view is one pixel of the bitmap. The caller
        // must make sure that the veil still exists, because its layer is dereferenced here.
        ui::MainQueue::runFor(seconds);
        auto picture = progressView->progressLayer()->snapshot(1)->bitmap();
        std::vector<bool> open;
        for (Point point : points) open.push_back(picture->color(int(point.x), int(point.y)).alpha < 0.1);
        return open;
    }

    double wedge() const { return progressView->progressLayer()->progress(); }

    const Ref<InstallProgressView> progressView = make<InstallProgressView>();
};

TEST_F(InstallPageTest, TheVeilOpensFromTheMiddle) {
    using Open = std::vector<bool>;
    // The middle is (20, 20). Measured clockwise from the top, topRight lies at about 39 degrees,
    // 0.107 of a turn, and bottomLeft at about 231 degrees, 0.64 of a turn. So 0.1 reaches neither
    // and 0.25 only the first.
    const Point edge{8, 20}, topRight{24, 15}, bottomLeft{15, 24}, corner{1, 1};
    auto after = [&](double seconds) { return openAfter(seconds, {edge, topRight, bottomLeft, corner}); };
    progressView->setProgress(0.1);
    EXPECT_EQ(after(0), (Open{false, false, false, false}));
    // The edge point is 12 points from the middle and opens first; the two inner points, about 6.4
    // points away, stay covered until the wedge passes them.
    EXPECT_EQ(after(0.5), (Open{true, false, false, false}));
    progressView->setProgress(0.25);
    EXPECT_EQ(after(0.5), (Open{true, true, false, false}));
    progressView->setProgress(1);
    EXPECT_EQ(after(0.1), (Open{true, true, true, false}));
    ui::MainQueue::runFor(0.3);
    EXPECT_FALSE(progressView->progressLayer());
}

TEST_F(InstallPageTest, TheVeilFollowsTheInstallation) {
    progressView->setProgress(0);
    EXPECT_FALSE(progressView->progressLayer());
    progressView->setProgress(0.5);
    progressView->setProgress(0.7);
    ui::MainQueue::runFor(0.4);
    // Values that arrive during the start animation are not made up for when it ends: the wedge
    // stays at 0 until the next call, which then applies at once.
    EXPECT_EQ(wedge(), 0);
    progressView->setProgress(0.8);
    EXPECT_EQ(wedge(), 0.8);

    // Two restarts: the end of the first start animation does not affect the second one.
    progressView->setProgress(0);
    progressView->setProgress(0.1);
    ui::MainQueue::runFor(0.2);
    progressView->setProgress(0);
    // The second start begins 0.2 seconds after the first. At 0.4 the first would be over but the
    // second is only halfway there, so 0.4 must not move the wedge; 0.2 seconds later 0.5 does.
    progressView->setProgress(0.3);
    ui::MainQueue::runFor(0.2);
    progressView->setProgress(0.4);
    EXPECT_EQ(wedge(), 0);
    ui::MainQueue::runFor(0.2);
    progressView->setProgress(0.5);
    EXPECT_EQ(wedge(), 0.5);
}

TEST_F(InstallPageTest, TheVeilDisappearsAfterAQuickInstallation) {
    progressView->setProgress(0.5);
    progressView->setProgress(1);
    ui::MainQueue::runFor(0.35);
    // The end came while the veil was still opening, so it is there after 0.35 seconds and gone by
    // 0.65.
    EXPECT_TRUE(progressView->progressLayer());
    ui::MainQueue::runFor(0.3);
    EXPECT_FALSE(progressView->progressLayer());
    progressView->setProgress(1);
    EXPECT_FALSE(progressView->progressLayer());
}

TEST_F(InstallPageTest, TheOfferIsLaidOutInAColumn) {
    auto view = make<InstallPageOfferView>();
    window->addSubview(view);
    view->titleLabel()->setText("The Harbour Lens");
    view->subtitleLabel()->setText("See what the light sees: paths that only show by night.");
    view->appTitleLabel()->setText("Keeper of Small Lights");
    auto layOut = [&](double width) {
        view->setFrame({{}, view->sizeThatFits({width, 1000})});
        view->setNeedsLayout();
        view->layoutIfNeeded();
        return view->offerButton()->frame();
    };
    Rect button = layOut(375);
    EXPECT_EQ(button.center().x, 187.5);
    EXPECT_EQ(button.y, view->appTitleLabel()->lastBaselineMaxY() + 20);
    EXPECT_EQ(view->subtitleLabel()->frame().x, 40);
    EXPECT_EQ(view->iconView()->frame().size(), Size(140, 140));

    view->appDescriptionLabel()->setText("Light one more lamp before you sleep");
    button = layOut(375);
    // The description goes between title and button, so the distance of 20 now counts from its
    // last baseline.
    EXPECT_EQ(button.y, view->appDescriptionLabel()->lastBaselineMaxY() + 20);
    EXPECT_NEAR(button.maxY(), view->bounds().height, 1);

    view->setProgress(0.5);
    view->layoutIfNeeded();
    EXPECT_EQ(view->progressView()->frame(), view->iconView()->frame());

    double height = view->sizeThatFits({375, 1000}).height;
    view->offerButton()->setHidden(true);
    EXPECT_EQ(layOut(375), Rect());
    // A hidden button gives back its own height and the gap of 20 above it.
    EXPECT_EQ(view->bounds().height, height - 20 - button.height);
}

TEST_F(InstallPageTest, TheBannersBaselineIs26PointsBelowTheTop) {
    auto banner = make<InstallPageBannerView>(Rect{0, 0, 300, 42});
    window->addSubview(banner);
    banner->apply("This purchase needs the app it belongs to.");
    banner->layoutIfNeeded();
    EXPECT_EQ(banner->titleLabel().frame().y + banner->titleLabel().firstBaselineFromTop(), 26);
}

TEST_F(InstallPageTest, TheInAppPurchaseLabelReappearsOnItsSide) {
    for (bool isLeading : {true, false}) {
        auto stack = make<ProductBuyStack>(isLeading, Rect{0, 0, 200, 40});
        auto places = [&] {
            stack->layoutIfNeeded();
            return std::pair(stack->offerButton()->frame(), stack->inAppPurchaseLabel()->frame());
        };
        auto [button, note] = places();
        // A leading button comes first with the label 10 points after it; otherwise the label
        // comes first.
        EXPECT_EQ(isLeading ? note.x : button.x, (isLeading ? button : note).maxX() + 10);
        stack->setInAppPurchaseLabelHidden(true);
        EXPECT_EQ(places().first.x, 0);
        EXPECT_EQ(stack->sizeThatFits({200, 40}).width, button.width);
        stack->setInAppPurchaseLabelHidden(false);
        EXPECT_EQ(places(), std::pair(button, note));
    }
}

}  // namespace
}  // namespace quellan
