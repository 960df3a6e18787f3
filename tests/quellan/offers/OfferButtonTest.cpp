/*
 * Checks an offer button through its whole range: the content it shows, its size, colors and
 * animations, and the offers and app states that drive it. Each test gets a button inside a row on
 * a page, so that size changes reach a real layout and taps travel through the window to the
 * page's action runner. The show methods set content directly, while apply binds an offer to a
 * state machine of the shared controller, whose changes then update the button. Shown layer values
 * are read where the moment within an animation matters, model values where the result does.
 */
#include "quellan/offers/OfferButton.h"

#include "kit/actions/Action.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/presenters/OfferButtonPresenter.h"
#include "platform/layers/Animation.h"
#include "platform/text/TextMeasure.h"
#include "quellan/offers/IndeterminateProgressConfiguration.h"
#include "quellan/offers/ProgressConfiguration.h"
#include "quellan/offers/RedownloadConfiguration.h"
#include "quellan/offers/TextConfiguration.h"
#include "tests/support/ActionPage.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Rect;
using ui::Size;
using Theme = OfferButton::Theme;

// Shows the button at its right edge, in the size that the button needs.
struct Row : ui::View {
    // The parameter has the same name as the member and is already moved from when the body runs,
    // so the body must say this->button.
    explicit Row(Ref<OfferButton> button) : View({0, 100, 300, 60}), button(std::move(button)) {
        addSubview(this->button);
    }
    void layoutSubviews() override {
        // The size is asked for anew in each pass, so a wider title grows to the left while the
        // right edge stays at 300. The counter lets tests tell one layout pass from none or two.
        Size size = button->sizeThatFits(bounds().size());
        button->setFrame({{bounds().width - size.width, 10}, size});
        ++layouts;
    }

    const Ref<OfferButton> button;
    int layouts = 0;
};

class OfferButtonTest : public ui::WindowTest {
protected:
    OfferButtonTest() {
        page->view().addSubview(row);
        window->setRootViewController(page);
        settle();
        // The default is set through a static call, not per button, so it must be in place before
        // a test applies its first offer; each fixture replaces the controller of the test before.
        OfferButtonPresenter::setDefaultController(states);
    }

    static Ref<OfferDisplayProperties> offer(std::int64_t id, std::string title) {
        auto offer = make<OfferDisplayProperties>();
        offer->kind = OfferKind::app;
        offer->itemId = TolmId(id);
        offer->title = std::move(title);
        return offer;
    }

    bool isTurning() const { return button->outlineShape().animation("rotation").has_value(); }

    const Ref<AppStateController> states =
        make<AppStateController>(std::vector<Ref<AppStateDataSourceProtocol>>(), AppTransitionRules());
    const Ref<ActionPage> page = make<ActionPage>();
    // The row is made from the button, and members are initialized in the order of their
    // declaration, so the button has to come first.
    const Ref<OfferButton> button = make<OfferButton>();
    const Ref<Row> row = make<Row>(button);
};

TEST_F(OfferButtonTest, TheSizeFitsTheContentAndHasAMinimum) {
    EXPECT_EQ(button->sizeThatFits({0, 0}), Size(74, 28));
    button->showProgress(0.5);
    EXPECT_EQ(button->intrinsicContentSize(), Size(74, 28));
    button->showText("", Theme::standard);
    // An empty title and a ring both fall back to the minimum of 74 by 28.
    EXPECT_EQ(button->sizeThatFits({}).width, 74);

    button->showText("Subscribe for $12.99", Theme::standard);
    Size text = ui::lineSize("Subscribe for $12.99", button->label().font());
    // The text size is rounded up before the padding of 24 and 10 is added, so a text 130.2 points
    // wide would need 155. Without rounding up, the label could be too narrow for its title.
    EXPECT_EQ(button->sizeThatFits({}), Size(std::ceil(text.width) + 24, std::ceil(text.height) + 10));
    EXPECT_GE(button->label().frame().width, text.width);
}

TEST_F(OfferButtonTest, ANewSizeUpdatesTheSurroundingLayout) {
    button->showText("Get", Theme::standard);
    settle();
    int before = row->layouts;
    button->showText("Add", Theme::standard);
    // Both short titles need the same size, so the row must not be laid out again. The long one
    // changes the size and causes exactly one pass, without any wait in between.
    EXPECT_EQ(row->layouts, before);
    button->showText("Subscribe for $12.99", Theme::standard);
    EXPECT_EQ(row->layouts, before + 1);
    EXPECT_EQ(button->frame().maxX(), 300);
    EXPECT_EQ(button->frame().size(), button->sizeThatFits({}));
    EXPECT_EQ(button->outlineShape().frame(), button->bounds());

    // A layout delegate is laid out immediately, with the row that it contains.
    page->view().setNeedsLayout();
    button->setLayoutDelegate(page->view());
    before = row->layouts;
    button->showText("Get", Theme::standard);
    EXPECT_FALSE(page->view().needsLayout());
    EXPECT_EQ(row->layouts, before + 1);
}

TEST_F(OfferButtonTest, TheCapsuleMovesWithItsTitle) {
    button->showText("Get", Theme::standard);
    ui::MainQueue::runFor(1);
    // Reads where the layers appear on screen at this moment, not where they will end up. Title
    // and capsule could agree at the end and still drift apart on the way.
    auto distance = [&] {
        auto place = [](const ui::Layer& layer) { return std::get<ui::Point>(layer.shown("position")).x; };
        return place(button->label().layer()) - place(button->outlineShape());
    };
    double before = distance();
    auto widen = [&](double width) {
        button->setFrame({0, 10, width, 30});
        // The layout has to happen inside the call, so that the new places of title and capsule
        // belong to the animation around it.
        button->layoutIfNeeded();
    };
    widen(200);
    EXPECT_EQ(distance(), before);
    ui::animate(0.3, [&] { widen(100); });
    ui::MainQueue::runFor(0.1);
    // A third of the way through, both must have moved by the same amount, hence the tiny
    // tolerance.
    EXPECT_NEAR(distance(), before, 1e-9);
}

TEST_F(OfferButtonTest, NewContentIsCenteredFromTheStart) {
    button->showProgress(0.5);
    ui::MainQueue::runFor(1);
    auto shown = [](const ui::View& view) {
        return std::pair(std::get<Rect>(view.layer().shown("bounds")).width,
                         std::get<ui::Point>(view.layer().shown("position")).x);
    };
    button->showText("Open", Theme::standard);
    // No time has passed since the change, so a title that grew or slid in from the ring's former
    // place would fail here.
    EXPECT_NEAR(shown(button->label()).first, button->label().bounds().width, 2);
    EXPECT_NEAR(shown(button->label()).second, button->bounds().center().x, 1);
    button->showRedownload();
    // 37 is the middle of the minimum width of 74.
    EXPECT_EQ(shown(button->imageView()), std::pair(RedownloadConfiguration::image()->size().width, 37.0));
}

TEST_F(OfferButtonTest, OnlyTheLatestContentIsVisible) {
    using Parts = std::vector<bool>;  // visibility of outline, effect, title and image
    auto visible = [&] {
        return Parts{!button->outlineShape().isHidden(), !button->effectShape().isHidden(), !button->label().isHidden(),
                     !button->imageView().isHidden()};
    };
    // The second round makes the text follow the loading ring, so that leftovers of the last
    // content would show as well.
    for (int round = 0; round < 2; ++round) {
        button->showText("Get", Theme::standard);
        EXPECT_EQ(visible(), (Parts{true, false, true, false}));
        EXPECT_EQ(button->label().text(), "Get");
        button->showProgress(0.42);
        EXPECT_EQ(visible(), (Parts{true, true, false, false}));
        EXPECT_EQ(button->effectShape().strokeEnd(), 0.42);
        EXPECT_EQ(button->outlineShape().fillColor(), ui::Color::clear());
        // The ring of 24 points is centered in 74 by 28: (74 - 24) / 2 = 25 and (28 - 24) / 2 = 2.
        EXPECT_EQ(button->effectShape().frame(), Rect(25, 2, 24, 24));
        button->showRedownload();
        EXPECT_EQ(visible(), (Parts{false, false, false, true}));
        EXPECT_EQ(button->imageView().center(), button->bounds().center());
        button->showLoading();
        EXPECT_EQ(visible(), (Parts{true, false, false, false}));
        EXPECT_EQ(button->outlineShape().strokeStart(), 0.1);
    }
    button->showText("Get", Theme::standard);
    // Loading leaves a gap at the start of the outline, which a title must close again.
    EXPECT_EQ(button->outlineShape().strokeStart(), 0);
    EXPECT_EQ(button->outlineShape().strokeEnd(), 1);
    EXPECT_EQ(button->subtitleLabel().alpha(), 0);
}

TEST_F(OfferButtonTest, ProgressIsLimitedToItsRange) {
    // The first element fixes the type as a pair of doubles for the others. NaN needs a case of
    // its own, as it compares false with both limits and would slip through a plain clamp.
    for (auto [given, shown] : {std::pair(-0.5, 0.0), {0.42, 0.42}, {7, 1}, {std::nan(""), 0}}) {
        button->showProgress(given);
        EXPECT_EQ(button->effectShape().strokeEnd(), shown);
    }
}

TEST_F(OfferButtonTest, TheRingRotatesOnlyWhileLoading) {
    button->showText("Get", Theme::standard);
    ui::MainQueue::runFor(1);
    button->showLoading();
    ui::MainQueue::runFor(0.1);
    // The rotation does not begin at once: 0.1 seconds after showLoading it has not started, one
    // second later it has.
    EXPECT_FALSE(isTurning());
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(isTurning());
    button->hideLoading();
    // Ending the loading state alone keeps the ring turning; the next content stops it.
    EXPECT_TRUE(isTurning());
    button->showProgress(0);
    EXPECT_FALSE(isTurning());

    button->showLoading();
    // The title arrives before the rotation has begun, so the pending start must be dropped as
    // well.
    button->showText("Get", Theme::standard);
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(isTurning());
}

TEST_F(OfferButtonTest, ColorsChangeWhilePressed) {
    // Theme alone means the button's enumeration in this scope, so the color constants need the
    // qualified name.
    constexpr ui::Color tint = quellan::Theme::offerButtonTintColor, white = ui::Color::white();
    constexpr ui::Color ground = quellan::Theme::offerButtonBackgroundColor;
    struct {
        Theme theme;
        ui::Color fill, text, pressedFill, pressedText;
    } cases[] = {{Theme::standard, ground, tint, white, tint},
                 {Theme::tinted, tint, white, white, tint},
                 {Theme::white, white, tint, tint, white},
                 {Theme(7), ground, tint, white, tint}};
    // The last case is a theme value outside the named ones and gets the standard colors. The
    // outline keeps the normal fill color while pressed, and the pressed fill shows without a
    // fade.
    for (const auto& [theme, fill, text, pressedFill, pressedText] : cases) {
        button->showText("Get", theme);
        ui::MainQueue::runFor(1);
        button->setHighlighted(true);
        EXPECT_EQ(std::get<ui::Color>(button->outlineShape().shown("fillColor")), pressedFill) << int(theme);
        EXPECT_EQ(button->label().textColor(), pressedText);
        EXPECT_EQ(button->outlineShape().strokeColor(), fill);
        button->setHighlighted(false);
        EXPECT_EQ(button->outlineShape().fillColor(), fill);
        EXPECT_EQ(button->label().textColor(), text);
    }
}

TEST_F(OfferButtonTest, OnlyTheLatestOfferIsObserved) {
    auto action = make<Action>();
    button->apply(offer(1, "$1.99"), action);
    button->apply(offer(2, "$2.99"), nullptr);
    // An offer without an action hides the button but leaves the old title in place, so the title
    // alone does not tell which offer is current.
    EXPECT_TRUE(button->isHidden());
    EXPECT_EQ(button->label().text(), "$1.99");
    button->apply(offer(2, "$2.99"), action);
    EXPECT_FALSE(button->isHidden());
    states->setState(TolmId(1), {AppState::Openable()});
    EXPECT_EQ(button->label().text(), "$2.99");

    settle();
    tap(*button);
    EXPECT_EQ(page->runner->performed, std::vector<Ref<Action>>{action});
    EXPECT_EQ(page->runner->sender, states->stateMachine(TolmId(2)));
    states->setState(TolmId(2), {AppState::Downloading{0.5}});
    EXPECT_EQ(button->effectShape().strokeEnd(), 0.5);

    for (OfferKind kind : {OfferKind::podcast, OfferKind::episode}) {
        auto ofLibrary = offer(2, "Subscribe");
        ofLibrary->kind = kind;
        // A valid offer goes first, so that the button is visible and sized before the library
        // offer hides it and resets its size.
        button->apply(offer(2, "Subscribe"), action);
        button->apply(ofLibrary, action);
        EXPECT_TRUE(button->isHidden());
        EXPECT_EQ(button->intrinsicContentSize(), make<OfferButton>()->intrinsicContentSize());
    }

    button->apply(offer(2, "$2.99"), action);
    Weak<ui::Object> presenter = button->presenter();
    button->apply(offer(3, "Get"), action);
    // The button held the last strong reference to the old presenter, so replacing the offer ends
    // its observation.
    EXPECT_FALSE(presenter.lock());
}

// If the offer or the app's state changes during a tap, the tap does not apply to the new offer.
TEST_F(OfferButtonTest, ATapAppliesOnlyToTheOfferThatItBeganOn) {
    using State = AppState;
    const TolmId item(1);
    struct {
        const char* name;
        State before;
        std::function<void()> meanwhile;
        bool isDone;
    } cases[] = {
        {"another price", {}, [&] { button->apply(offer(1, "$99.99"), make<Action>()); }, false},
        {"another app for the same price", {}, [&] { button->apply(offer(2, "$0.99"), make<Action>()); }, false},
        {"no offer any more", {}, [&] { button->apply(nullptr, nullptr); }, false},
        {"the same offer again", {}, [&] { button->apply(offer(1, "$0.99"), make<Action>()); }, true},
        {"the app was removed", {State::Openable()}, [&] { states->setState(item, {}); }, false},
        {"the download has ended",
         {State::Downloading{0.9}},
         [&] { states->setState(item, {State::Purchased()}); },
         false},
        {"the download begins", {State::Waiting()}, [&] { states->setState(item, {State::Downloading{0}}); }, true},
        {"the download goes on",
         {State::Downloading{0.1}},
         [&] { states->setState(item, {State::Downloading{0.2}}); },
         true},
    };
    // The state is reset before the offer is applied, since the cases share one item, and the list
    // of performed actions is cleared after the wait. The button's middle is computed again for
    // the release, because the change may have resized the button. The expected count is the flag
    // itself, 0 or 1.
    for (const auto& [name, before, meanwhile, isDone] : cases) {
        states->setState(item, before);
        button->apply(offer(1, "$0.99"), make<Action>());
        ui::MainQueue::runFor(1);
        page->runner->performed.clear();
        ui::Touch& finger = ui::Window::touchDown(middle(*button));
        meanwhile();
        ui::Window::touchUp(finger, middle(*button));
        EXPECT_EQ(page->runner->performed.size(), isDone) << name;
    }
}

// A tap that the button ignored would reach the row, and open the app's page.
TEST_F(OfferButtonTest, TapsAreReceivedDuringAnimations) {
    button->apply(offer(1, "$0.99"), make<Action>());
    ui::MainQueue::runFor(1);
    button->showText("Subscribe for $12.99", Theme::standard);
    ui::MainQueue::runFor(0.1);
    tap(*button);
    EXPECT_EQ(page->runner->performed.size(), 1);
}

TEST_F(OfferButtonTest, StaysSelectedWhileLoadingAfterAConfirmation) {
    button->showConfirmation("Buy", Theme::standard);
    button->showLoading();
    button->showRedownload();
    // Loading and redownload keep the selection of the confirmation; an update error ends it, even
    // with a null argument.
    EXPECT_TRUE(button->isSelected());
    button->showUpdateError(nullptr);
    EXPECT_FALSE(button->isSelected());
}

}  // namespace
}  // namespace quellan
