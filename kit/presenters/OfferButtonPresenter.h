#pragma once

#include "kit/presenters/OfferPresenter.h"
#include "kit/state/AppStateController.h"

namespace velmora {

// Presents the offer of an app: its price until the user has bought the app, then "Open", "Update" or the like.
class OfferButtonPresenter : public OfferPresenter<AppState, OfferButtonPresenterView> {
public:
    // Sets the default controller of the constructor. AppBootstrap calls this, and retains the controller.
    static void setDefaultController(Weak<AppStateController> controller);
    static Ref<AppStateController> defaultController();

    OfferButtonPresenter(const Ref<OfferDisplayProperties>& displayProperties, Ref<Action> buttonAction,
                         OfferButtonPresenterViewTheme theme,
                         const Ref<AppStateController>& controller = defaultController());

protected:
    void show(OfferButtonPresenterView& view, const AppState& state) override;

private:
    const OfferButtonPresenterViewTheme theme_;
};

}  // namespace velmora
