#pragma once

#include "kit/presenters/OfferPresenter.h"
#include "kit/state/AppStateController.h"

namespace velmora {

// Presents the offer of an app: its price, until the app has been bought, and then what can be done with it.
class OfferButtonPresenter : public OfferPresenter<AppState, OfferButtonPresenterView> {
public:
    // The app says at its start whose states offers follow, and keeps it.
    static void use(Weak<AppStateController> controller);
    static Ref<AppStateController> controllerInUse();

    OfferButtonPresenter(const Ref<OfferDisplayProperties>& displayProperties, Ref<Action> buttonAction,
                         OfferButtonPresenterViewTheme theme,
                         const Ref<AppStateController>& controller = controllerInUse());

protected:
    void show(OfferButtonPresenterView& view, const AppState& state) override;

private:
    const OfferButtonPresenterViewTheme theme_;
};

}  // namespace velmora
