/*
 * Compares two ways to paint the same changing window: one picture is carried from change to
 * change and updated, the other is made anew each time. A seed determines the scale, whether views
 * may turn, and the numbers from which the random screen chooses its views and changes. Each round
 * settles the window, paints both pictures, compares their pixels and then makes one more change.
 * The screen's list of views starts with the window, and several choices depend on that place.
 */
#include <numbers>
#include <random>

#include "platform/controls/ActivityIndicator.h"
#include "platform/layers/Animation.h"
#include "platform/layers/GradientLayer.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/layers/ShapeLayer.h"
#include "platform/views/ImageView.h"
#include "platform/views/VisualEffectView.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

constexpr Size screenSize{150, 150};

// A label whose font follows the text size of the device.
class Words : public Label {
public:
    void traitCollectionDidChange(const TraitCollection* previous) override {
        Label::traitCollectionDidChange(previous);
        setFont(Font::system(8 + 3 * double(traitCollection().contentSizeCategory)));
    }
};

// Draws differently for each text size and layout direction.
class Sign : public View {
public:
    void draw(Canvas& canvas) override {
        bool isRightToLeft = layoutDirection() == LayoutDirection::rightToLeft;
        canvas.setFillColor(isRightToLeft ? Color::tintBlue() : Color::tintRed());
        double size = 4 * double(traitCollection().contentSizeCategory);
        // The ellipse ignores the size of the bounds: for a category number of 5 it is 20 wide and
        // 10 high, so in a small frame it reaches outside.
        canvas.fillEllipse({bounds().x + 3, bounds().y, size, size / 2});
    }
};

// Fills a window with random views, which overlap, blur, rotate, fade, clip and have shadows, and changes them.
class RandomScreen {
public:
    RandomScreen(Window& window, unsigned seed, bool rotates) : random_(seed), rotates_(rotates), all_{&window} {
        // The text size and direction are shared settings that change() alters, so they are reset
        // here; otherwise a seed would start with whatever the previous one left.
        ContentSizePreference::shared().setCategory(ContentSizeCategory::large);
        Device::current().setLayoutDirection(LayoutDirection::leftToRight);
        window.setBackgroundColor(Color::white());
        for (int count = 5 + upTo(15); count > 0; --count) addView();
    }

    void change() {
        View& view = any();
        // Numbers 8 and 9 both end in the default, so a plain style change is twice as likely as
        // any single other case.
        switch (upTo(10)) {
            case 0:
                return ContentSizePreference::shared().setCategory(
                    ContentSizeCategory(1 + upTo(int(ContentSizeCategory::accessibilityExtraExtraExtraLarge))));
            case 1:
                return Device::current().setLayoutDirection(upTo(2) ? LayoutDirection::rightToLeft
                                                                    : LayoutDirection::leftToRight);
            case 2:
                return addView();
            case 3:
                // A removed view stays in all_ and can still be picked, changed or given subviews.
                // The window, at index 0, is left alone.
                return all_.size() > 1 && &view != all_[0] ? view.removeFromSuperview() : void();
            case 4:
                // For the window the second condition makes the argument false, so it stays
                // visible.
                return view.setHidden(!view.isHidden() && &view != all_[0]);
            case 5:
                // 0.3 outlasts the 0.1 that the test lets pass after a change, so the next
                // comparison can fall in the middle of the animation.
                return animate(0.3, [&] { changeStyle(view); });
            case 6:
                return crossDissolve(view.layer(), 0.3, [&] { changeStyle(view); });
            case 7:  // like a list that scrolls
                return view.setBounds({{upTo(20) - 10.0, upTo(60) / 3.0}, view.bounds().size()});
            default:
                return changeStyle(view);
        }
    }

private:
    int upTo(int limit) { return int(random_() % unsigned(limit)); }
    bool oneIn(int count) { return upTo(count) == 0; }
    View& any() { return *all_[size_t(upTo(int(all_.size())))]; }
    Color color() { return {upTo(5) / 4.0, upTo(5) / 4.0, upTo(5) / 4.0, oneIn(3) ? 0.5 : 1}; }
    // Origins run from -20 to 127.5 and sides from 0 to 101.5, so a frame may be empty or cross
    // the edge of the 150 wide screen.
    Rect randomFrame() { return {upTo(60) * 2.5 - 20, upTo(60) * 2.5 - 20, upTo(30) * 3.5, upTo(30) * 3.5}; }

    Ref<Image> image() {
        return render({20, 20}, 1 + upTo(2), [&](Canvas& canvas) {
            canvas.setFillColor(color());
            canvas.fill(Rect(0, 0, 20, 20));
            canvas.setFillColor(color());
            canvas.fillEllipse({5, 5, 10, 10});
        });
    }

    Ref<View> newView() {
        switch (upTo(9)) {
            case 0: {
                auto words = make<Words>();
                words->setText("Small hours " + std::to_string(upTo(100)));
                words->setNumberOfLines(upTo(3));
                return words;
            }
            case 1:
            case 2:
                return make<VisualEffectView>(VisualEffect{1.0 + upTo(8), 1.0 + upTo(2), color().withAlpha(0.3)});
            case 3:
                return make<ImageView>(image());
            case 4: {
                auto wheel = make<ActivityIndicator>();
                // Turning yields slanted edges, for which the test raises its tolerance just when
                // rotates_ is set.
                if (rotates_) wheel->start();
                return wheel;
            }
            case 5: {
                auto shape = make<ShapeLayer>();
                shape->setPath(Path::rounded({5, 5, 30, 20}, 6));
                shape->setFillColor(color());
                shape->setStrokeColor(color());
                shape->setLineWidth(upTo(12));
                return make<View>(Rect(), shape);
            }
            case 6: {
                auto gradient = make<GradientLayer>();
                gradient->setColors(std::vector{color(), color()});
                return make<View>(Rect(), gradient);
            }
            case 7:
                return make<Sign>();
            default:
                return make<View>();
        }
    }

    void addView() {
        Ref<View> view = newView();
        view->setFrame(randomFrame());
        for (int changes = upTo(5); changes > 0; --changes) changeStyle(*view);
        // The parent is picked before the new view joins all_, so a view can't become its own
        // parent.
        any().addSubview(view);
        retained_.push_back(view);
        all_.push_back(view.get());
    }

    void changeStyle(View& view) {
        Layer& layer = view.layer();
        bool isWindow = &view == all_[0];
        // The window gets 0 or 1, a new background color; the other styles would move, clip or
        // fade the whole screen.
        switch (upTo(isWindow ? 2 : 13)) {
            case 0:
            case 1:
                return view.setBackgroundColor(color());
            case 2:
                return view.setAlpha(upTo(5) / 4.0);
            case 3:
                layer.setMaskedCorners(Corners(upTo(16)));
                return view.setCornerRadius(upTo(4) * 5);
            case 4:
                return view.setContinuousCornerRadius(upTo(4) * 5);
            case 5:
                return view.setClipsToBounds(!view.clipsToBounds());
            case 6:
                layer.setBorderColor(color());
                return layer.setBorderWidth(upTo(6));
            case 7:
            case 8:
                layer.setShadowColor(color());
                layer.setShadowOpacity(upTo(3) / 2.0);
                layer.setShadowRadius(upTo(12));
                // The path has no relation to the layer's bounds and is not reset later, so a
                // shadow may lie away from its view.
                if (oneIn(3)) layer.setShadowPath(Path::rounded(randomFrame(), 4));
                return layer.setShadowOffset({upTo(20) - 10.0, upTo(20) - 10.0});
            case 9:
                return view.setTransform(Transform::scale(0.5 + upTo(6) / 2.0, 0.5 + upTo(6) / 2.0));
            case 10:
                return rotates_ ? view.setTransform(Transform::rotation(upTo(12) * std::numbers::pi / 6)) : void();
            case 11:
                layer.setMirrored(!layer.isMirrored());
                return layer.setCachesImage(oneIn(3));
            default:
                return view.setFrame(randomFrame());
        }
    }

    std::mt19937 random_;
    const bool rotates_;
    std::vector<View*> all_;
    // all_ holds bare pointers; these references keep removed views alive while they can still be
    // picked.
    std::vector<Ref<View>> retained_;
};

class RepaintingTest : public WindowTest {
protected:
    RepaintingTest() { Screen::main().setBounds({{}, screenSize}); }
    ~RepaintingTest() override { Screen::main().setScale(scaleBefore); }

    // Read when the fixture is made, before the test sets scales from 1 to 3.
    const double scaleBefore = Screen::main().scale();
};

// The bounding box of all pixels in which a color component differs by more than `tolerance` of 255.
Rect difference(const Bitmap& a, const Bitmap& b, int tolerance) {
    Rect area = Rect::null();
    for (int y = 0; y < a.height(); ++y) {
        for (int x = 0; x < a.width(); ++x) {
            Color one = a.color(x, y), other = b.color(x, y);
            double most = std::max(
                {std::abs(one.red - other.red), std::abs(one.green - other.green), std::abs(one.blue - other.blue)});
            // The extra half step keeps rounding out of the result: with a tolerance of 2, a
            // difference of 2 steps passes and one of 3 counts. Alpha is not compared.
            if (most * 255 > tolerance + 0.5) area = area.united({double(x), double(y), 1, 1});
        }
    }
    return area;
}

TEST_F(RepaintingTest, RepaintingChangesLooksLikePaintingEverything) {
    constexpr int changes = 15;
    // Each of these seeds has once revealed a fault. Any others would do, but few are as hard.
    for (unsigned seed :
         {127, 150, 176, 190, 233, 235, 247, 253, 269, 322, 365, 379, 386, 415, 469, 504, 533, 587, 2657}) {
        // Seed 127 gives scale 2 without rotation, seed 176 gives scale 3 with it.
        double scale = 1 + seed % 3;
        Screen::main().setScale(scale);
        bool rotates = seed % 4 == 0;
        int tolerance = rotates ? 17 : 2;  // the antialiasing of slanted edges depends on the painted area
        Ref<Window> window = make<Window>();
        window->setHidden(false);
        RandomScreen screen(*window, seed, rotates);
        ScreenPicture repainted;
        // Sixteen comparisons: one of the initial screen and one after each of 15 changes.
        for (int change = 0; change <= changes; ++change) {
            settle();
            repainted.update({&window->layer()}, screenSize, scale);
            // A new picture has no earlier content to build on, so its first update has to paint
            // everything.
            ScreenPicture complete;
            complete.update({&window->layer()}, screenSize, scale);
            Rect wrong = difference(*repainted.bitmap(), *complete.bitmap(), tolerance);
            ASSERT_TRUE(wrong.isNull()) << "seed " << seed << " change " << change << " at " << wrong.x << " "
                                        << wrong.y << " " << wrong.width << " " << wrong.height;
            screen.change();
            MainQueue::runFor(0.1);
        }
    }
}

}  // namespace
}  // namespace ui
