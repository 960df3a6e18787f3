/*
 * Shows the buttons that offer apps, podcasts and episodes, each held in one state with no
 * purchase or download behind it. Small helpers make a button, put it in its state and name it in
 * a grid; the page gathers the grids in cards. Most helpers take a flag, so that the same set can
 * be shown twice for comparison, as with pressed and unpressed prices.
 */
#include "host/screens/parts/Parts.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/offers/PodcastOfferButton.h"
#include "quellan/offers/ProductBuyStack.h"

namespace host {

using namespace ui;
using namespace quellan;

namespace {

using ButtonTheme = OfferButtonPresenterViewTheme;
using State = PodcastOfferButton::State;

// Apps.

// On a ground on which white buttons can be seen as well.
class OnColor : public View {
public:
    explicit OnColor(Ref<View> view) : view_(std::move(view)) {
        setBackgroundColor(Color::white(0.8));
        setContinuousCornerRadius(8);
        addSubview(view_);
    }

    Size sizeThatFits(Size available) override {
        // The plate is 12 points larger each way than the view on it: a button of 70 by 30 makes a
        // plate of 82 by 42. Layout takes 6 off every side again, which gives the button the size
        // it measured.
        Size size = view_->sizeThatFits(available);
        return {size.width + 2 * margin, size.height + 2 * margin};
    }
    void layoutSubviews() override { view_->setFrame(bounds().inset(margin, margin)); }

private:
    // Measuring and layout both use this; if they differed, the button would be squeezed or
    // stretched.
    static constexpr double margin = 6;

    const Ref<View> view_;
};

Ref<OfferButton> offerButton(const std::string& text, ButtonTheme theme, bool isPressed) {
    auto button = ui::make<OfferButton>();
    button->showText(text, theme);
    // Held down by hand, as there is no touch to do it, and it stays so.
    button->setHighlighted(isPressed);
    return button;
}

Ref<View> priceButtons(bool arePressed) {
    std::vector<Example> examples;
    // The first pair is written out because the type of the list is deduced from it; the ones in
    // bare braces then convert to that type. This also turns the names, arrays of different
    // lengths, into plain pointers.
    for (const auto& [name, theme] : {std::pair("Standard", ButtonTheme::standard),
                                      {"Tinted", ButtonTheme::tinted},
                                      {"White", ButtonTheme::white}}) {
        auto button = offerButton("$4.99", theme, arePressed);
        examples.push_back({name, ui::make<OnColor>(button)});
    }
    return ui::make<Grid>(92, examples);
}

Ref<View> otherLooks() {
    auto waiting = ui::make<OfferButton>(), downloading = ui::make<OfferButton>(), bought = ui::make<OfferButton>();
    waiting->showLoading();
    // Stays at two fifths, since nothing moves it on.
    downloading->showProgress(0.4);
    bought->showRedownload();
    return ui::make<Grid>(80, std::vector<Example>{{"Waiting", waiting},
                                                   {"Under way", downloading},
                                                   {"Bought before", bought},
                                                   {"Long", offerButton("Installed", ButtonTheme::standard, false)}});
}

// The flag goes to the stack when it is made. The button inside belongs to the stack, so its text
// is set through the stack.
Ref<View> buyStack(bool isOfferButtonLeading) {
    auto stack = ui::make<ProductBuyStack>(isOfferButtonLeading);
    stack->offerButton()->showText("Get", ButtonTheme::standard);
    return stack;
}

// Podcasts and episodes.

Ref<View> keepLocalButtons(bool areFilled) {
    std::vector<Example> examples;
    // A state is a kind with an optional share of progress, which only the download under way
    // gives here: 0.4. The first one is written in full to fix the type for the rest.
    for (const auto& [name, state] : {std::pair("Nothing", State{State::none}),
                                      {"Can be added", {State::addable}},
                                      {"Can be downloaded", {State::downloadable}},
                                      {"Waiting", {State::waiting}},
                                      {"Under way", {State::downloading, 0.4}},
                                      {"Downloaded", {State::downloaded}}}) {
        auto button = ui::make<PodcastOfferButton>(areFilled);
        // Both titles are given in every state and before it is applied, so that they are there
        // whichever one the button comes to show.
        button->setAddableTitle("Add");
        button->setDownloadedTitle("DOWNLOADED");
        button->apply(state, false);
        examples.push_back({name, button});
    }
    // The filled buttons get wider columns than the others, 100 against 80.
    return ui::make<Grid>(areFilled ? 100 : 80, examples);
}

}  // namespace

Ref<Page> offersPage() {
    return ui::make<Page>(Views{
        ui::make<Card>("Apps", Views{priceButtons(false), priceButtons(true), otherLooks()}),
        ui::make<Card>("Episodes", Views{keepLocalButtons(false), keepLocalButtons(true)}),
        ui::make<Card>("Purchases inside", Views{ui::make<NamedRow>(Example{"On a page", buyStack(true)}),
                                                 ui::make<NamedRow>(Example{"In its bar", buyStack(false)})}),
    });
}

}  // namespace host
