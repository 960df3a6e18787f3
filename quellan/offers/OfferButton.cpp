/*
 * Displays an app offer by delegating its look to one replaceable configuration, which sets up the
 * shared label, image and two shape layers, lays them out and reports a size. apply() creates a
 * presenter for the offer and hands it the button; the show functions turn states into
 * configurations. These all go through setConfiguration(), which swaps the old one for the new,
 * cancels presses whose meaning has changed and animates the layout. Layer changes follow the
 * animation state of views, so the shapes do not animate on their own.
 */
#include "quellan/offers/OfferButton.h"

#include <algorithm>
#include <typeinfo>

#include "kit/actions/Action.h"
#include "kit/presenters/OfferButtonPresenter.h"
#include "platform/input/TouchDelivery.h"
#include "platform/layers/Animation.h"
#include "platform/layers/Transaction.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/flow/FlowController.h"
#include "quellan/offers/IndeterminateProgressConfiguration.h"
#include "quellan/offers/ProgressConfiguration.h"
#include "quellan/offers/RedownloadConfiguration.h"
#include "quellan/offers/TextConfiguration.h"

namespace quellan {

namespace {

// The configuration of a new button, which shows nothing.
struct EmptyConfiguration : OfferButtonConfiguration {
    // Does nothing, so the parts stay as resetForConfigurationChange() left them. The size of zero
    // is raised to the button's minimum by intrinsicContentSize().
    void apply(OfferButtonConfigurable&) override {}
    void layout(const ui::Rect&, OfferButtonConfigurable&) override {}
    ui::Size intrinsicContentSize() const override { return {}; }
};

// Themes other than tinted and white fall back to the standard one. The two themes here mirror
// each other, with tint and white exchanged.
const TextConfigurationTheme& textTheme(OfferButtonPresenterViewTheme theme) {
    static constexpr ui::Color tint = Theme::offerButtonTintColor, white = ui::Color::white();
    static constexpr TextConfigurationTheme onTint{tint, tint, white, white, tint},
        onWhite{white, white, tint, tint, white};
    switch (theme) {
        case OfferButtonPresenterViewTheme::tinted:
            return onTint;
        case OfferButtonPresenterViewTheme::white:
            return onWhite;
        default:
            return TextConfigurationTheme::standard;
    }
}

// Whether a tap has the same effect in both configurations. On a ring, it cancels the download, if one has begun.
bool tapHasSameEffect(const OfferButtonConfiguration& before, const OfferButtonConfiguration& now) {
    // Both the spinner and the progress ring count as rings, so a press that begins on the spinner
    // survives the arrival of the first progress value.
    auto isRing = [](const OfferButtonConfiguration& configuration) {
        return dynamic_cast<const ProgressConfiguration*>(&configuration) ||
               dynamic_cast<const IndeterminateProgressConfiguration*>(&configuration);
    };
    if (isRing(before) && isRing(now)) return true;
    auto *title = dynamic_cast<const TextConfiguration*>(&before),
         *newTitle = dynamic_cast<const TextConfiguration*>(&now);
    // Two texts are compared by their words: replacing "GET" by "OPEN" makes a difference, while a
    // new theme for "GET" does not. For the rest, the same class means the same effect.
    return title && newTitle ? title->text == newTitle->text : typeid(before) == typeid(now);
}

}  // namespace

double OfferButton::estimatedHeight() {
    constexpr double marginY = 5;
    // The line height plus 5 above and 5 below: a line of 18 gives 28.
    return FontUseCase::offerButton.font(ui::systemTextTraits()).lineHeight() + 2 * marginY;
}

OfferButton::OfferButton(const ui::Rect& frame)
    : Control(frame),
      label_(make<DynamicTypeLabel>(FontUseCase::offerButton, 2)),
      subtitleLabel_(make<DynamicTypeLabel>(FontUseCase::inAppPurchase, 2)),
      configuration_(make<EmptyConfiguration>()) {
    setAbsorbsDoubleTaps(true);
    // The outline is added first, so that the effect shape is drawn above it; the label and image
    // are added after both.
    layer().addSublayer(outlineShape_);
    layer().addSublayer(effectShape_);
    addSubviews({label_, imageView_, subtitleLabel_});
    resetForConfigurationChange();
}

// Configurations.

void OfferButton::setConfiguration(Ref<OfferButtonConfiguration> configuration) {
    // The new configuration must not be null, as it is used right away. The old one is held in a
    // local variable, because it is still needed for the comparisons and for unapply().
    auto former = std::exchange(configuration_, std::move(configuration));
    const auto &before = *former, &now = *configuration_;
    if (!tapHasSameEffect(before, now)) ui::TouchDelivery::shared().cancelPresses(*this);
    former->unapply(*this);
    // The reset has to come between unapply() and apply(): later it would wipe out what the new
    // configuration has set. Within one class it is skipped, so that the shapes continue from
    // their present state, for example from one progress value to the next.
    if (typeid(before) != typeid(now)) resetForConfigurationChange();
    configuration_->apply(*this);
    bool isSizeUnchanged = before.intrinsicContentSize() == now.intrinsicContentSize();
    // The layout is carried out inside the block, so that the new frames are part of the
    // animation. Within withoutAnimation(), as in apply(), the change is meant to be immediate.
    ui::animate(0.3, {.allowsTouches = true}, [&] { invalidateLayout(isSizeUnchanged); });
}

// Gives each configuration the same starting point, so that it need not know which one came
// before. The stroke range of 0 to 1 draws the whole path again after a configuration that showed
// part of it.
void OfferButton::resetForConfigurationChange() {
    ui::Rect bounds = this->bounds();
    for (const auto& shape : {effectShape_, outlineShape_}) {
        shape->setHidden(false);
        shape->setFrame(bounds);
        shape->setFillColor(ui::Color::clear());
        shape->setStrokeStart(0);
        shape->setStrokeEnd(1);
    }
    imageView_->setHidden(false);
    imageView_->setFrame(bounds);
    label_->setHidden(false);
    label_->setFrame(bounds);
    label_->setTextAlignment(ui::TextAlignment::center);
    label_->setNumberOfLines(1);
    subtitleLabel_->setAlpha(0);
}

void OfferButton::invalidateLayout(bool isSizeUnchanged) {
    Ref<ui::View> surroundings = layoutDelegate();
    // The layout delegate takes precedence; without one, the superview is laid out. Both can be
    // missing, so the result is tested before use.
    if (!surroundings) surroundings = superview();
    if (!isSizeUnchanged) {
        invalidateIntrinsicContentSize();
        if (surroundings) surroundings->setNeedsLayout();
    }
    setNeedsLayout();
    // Forces the layout now instead of in a later pass, which would be outside the caller's
    // animation block.
    layoutIfNeeded();
    if (surroundings) surroundings->layoutIfNeeded();
}

// By default, every change of a layer without a view is animated. The button's layers are only animated if views are.
void OfferButton::layoutSubviews() {
    Control::layoutSubviews();
    if (ui::Transaction::animatesViews()) {
        layOutConfiguration();
    } else {
        ui::withoutAnimation([this] { layOutConfiguration(); });
    }
}

void OfferButton::layOutConfiguration() { configuration_->layout(bounds(), *this); }

// Changes all colors at once, without the layers' default animation.
void OfferButton::setHighlighted(bool highlighted) {
    Control::setHighlighted(highlighted);
    // Configurations read isHighlighted() from the button, so the new value has to be stored
    // before they are laid out again.
    ui::withoutAnimation([this] { layOutConfiguration(); });
}

ui::Size OfferButton::sizeThatFits(ui::Size) { return intrinsicContentSize(); }

ui::Size OfferButton::intrinsicContentSize() {
    ui::Size size = configuration_->intrinsicContentSize();
    // Each side is raised separately: 40 by 35 becomes 74 by 35.
    return {std::max(size.width, minimumButtonWidth), std::max(size.height, minimumButtonHeight)};
}

// Offer.

void OfferButton::apply(const Ref<OfferDisplayProperties>& displayProperties, Ref<Action> buttonAction, Theme theme) {
    LibraryItemId itemId = displayProperties ? displayProperties->itemId : LibraryItemId();
    // A reused button may get another item in the middle of a press, which then must not act on
    // the new offer. The same item again keeps the press.
    if (std::exchange(itemId_, itemId) != itemId) ui::TouchDelivery::shared().cancelPresses(*this);
    bool hasOffer = displayProperties && buttonAction && displayProperties->kind != OfferKind::podcast &&
                    displayProperties->kind != OfferKind::episode;
    setHidden(!hasOffer);
    if (!hasOffer) {  // an empty configuration, so that the old one takes no space
        // Only a configuration that came with a presenter is replaced here. The presenter is
        // dropped first, and a repeated call without an offer does nothing more.
        if (std::exchange(presenter_, nullptr))
            ui::withoutAnimation([this] { setConfiguration(make<EmptyConfiguration>()); });
        return;
    }
    ui::withoutAnimation([&] {
        auto presenter = make<OfferButtonPresenter>(displayProperties, std::move(buttonAction), theme);
        presenter->setView(this);
        // The presenter is stored here because its own reference to the button is weak, and so is
        // no reason for it to stay alive.
        presenter_ = std::move(presenter);
    });
}

void OfferButton::showLoading() { setConfiguration(make<IndeterminateProgressConfiguration>()); }

void OfferButton::showUpdateError(const Ref<ui::Error>&) { setSelected(false); }

void OfferButton::showText(const std::string& text, Theme theme) {
    setSelected(false);
    setConfiguration(make<TextConfiguration>(text, textTheme(theme)));
}

void OfferButton::showConfirmation(const std::string& text, Theme theme) {
    showText(text, theme);
    // Has to follow showText(), which clears the selection.
    setSelected(true);
}

void OfferButton::showProgress(double progress) {
    // Limits the value to 0…1: 1.7 becomes 1 and -0.2 becomes 0. NaN also becomes 0, since its
    // comparison with 0 is false.
    setConfiguration(make<ProgressConfiguration>(progress > 0 ? std::min(progress, 1.0) : 0));
    setSelected(false);
}

void OfferButton::showRedownload() { setConfiguration(make<RedownloadConfiguration>()); }

void OfferButton::addTapHandler(Weak<ui::Object> owner, std::function<void()> handler) {
    // The handler is moved into the target's closure, which drops the control argument that the
    // handler does not take.
    addTarget(std::move(owner), ui::ControlEvent::touchUpInside,
              [handler = std::move(handler)](ui::Control&) { handler(); });
}

void OfferButton::removeTapHandlers(const Weak<ui::Object>& owner) {
    removeTarget(owner.lock().get(), ui::ControlEvent::touchUpInside);
}

void OfferButton::perform(Ref<Action> action, Sender sender) {
    quellan::perform(*this, std::move(action), std::move(sender));
}

}  // namespace quellan
