/*
 * Turns each app state into one call on the offer button's view, and holds the default controller
 * shared by all presenters that are constructed without one.
 */
#include "kit/presenters/OfferButtonPresenter.h"

#include "kit/base/LocalizedString.h"
#include "platform/base/Cases.h"

namespace velmora {

// Weak, so this variable does not keep the controller alive. Once the controller is gone,
// defaultController() returns null, and OfferPresenter then starts without a state machine.
static Weak<AppStateController> usedController;

void OfferButtonPresenter::setDefaultController(Weak<AppStateController> controller) {
    usedController = std::move(controller);
}
Ref<AppStateController> OfferButtonPresenter::defaultController() { return usedController.lock(); }

OfferButtonPresenter::OfferButtonPresenter(const Ref<OfferDisplayProperties>& displayProperties,
                                           Ref<Action> buttonAction, OfferButtonPresenterViewTheme theme,
                                           const Ref<AppStateController>& controller)
    : OfferPresenter(controller, *displayProperties, std::move(buttonAction)), theme_(theme) {}

void OfferButtonPresenter::show(OfferButtonPresenterView& view, const AppState& state) {
    auto showText = [&](std::string_view key) { view.showText(localizedString(key), theme_); };
    // There is no generic case, so an alternative added to AppState must be handled here before
    // this compiles. Only Unknown shows the offer's own title; the other texts are localized by
    // key.
    std::visit(ui::Cases{[&](const AppState::Unknown&) { view.showText(title(), theme_); },
                         [&](const AppState::Waiting&) { view.showLoading(); },
                         [&](const AppState::Updatable&) { showText("OFFER_UPDATE"); },
                         [&](const AppState::Purchased&) { view.showRedownload(); },
                         [&](const AppState::Downloading& app) { view.showProgress(app.progress); },
                         [&](const AppState::Openable&) { showText("OFFER_OPEN"); },
                         [&](const AppState::LaunchProhibited&) { showText("OFFER_INSTALLED"); }},
               state.value);
}

}  // namespace velmora
