/*
 * Leads the user from a missing app to the in-app purchase inside it. Once the page is there,
 * showContent() observes the app's state, and appStateDidChange() shows one of three views:
 * before, during or after the installation. A tap either purchases at once or starts the
 * installation and notes that a purchase is due, which the state change to an installed app then
 * carries out. After purchase() has run, further state changes are ignored.
 */
#include "kit/presenters/InAppPurchaseInstallPagePresenter.h"

#include "kit/actions/Action.h"
#include "kit/base/LocalizedString.h"
#include "kit/models/InAppPurchaseInstallPage.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "kit/models/OfferDisplayProperties.h"
#include "platform/base/Cases.h"

namespace velmora {

namespace {

// The other methods dereference both lockups without checking, so page_ is only set to a page that
// passes this test.
bool isComplete(const Ref<InAppPurchaseInstallPage>& page) { return page && page->lockup && page->parentLockup; }

// Falls back to the localized text if the offer or its title is missing.
std::string price(const Lockup& lockup, std::string_view textWithout) {
    const auto& offer = lockup.offerDisplayProperties;
    return offer && offer->title ? *offer->title : localizedString(textWithout);
}

}  // namespace

InAppPurchaseInstallPagePresenter::InAppPurchaseInstallPagePresenter(Ref<StoreDataProviderProtocol> store,
                                                                     const Ref<InAppPurchaseInstallPage>& page,
                                                                     ui::Url pageUrl,
                                                                     Ref<AppStateController> appStateController)
    : store_(std::move(store)), url_(std::move(pageUrl)), appStates_(std::move(appStateController)) {
    // An incomplete page is ignored here, which leaves it to load() to fetch one.
    if (!isComplete(page)) return;
    page_ = page;
    setInitialContent(InitialContent::everything);
}

void InAppPurchaseInstallPagePresenter::setView(const Weak<InAppPurchaseInstallPagePresenterView>& view) {
    LoadingCycle::setView(view);
    // The handler captures a bare `this`, so the presenter is also passed as the owner that limits
    // the handler's life.
    if (auto page = view.lock()) page->addTapHandler(this, [this] { didTapOffer(); });
}

Load InAppPurchaseInstallPagePresenter::load() {
    return {store_->inAppPurchase(url_), [this](const Ref<InAppPurchaseInstallPage>& page) -> Ref<ui::Error> {
                // The returned error makes the load fail, and page_ keeps its earlier value.
                if (!isComplete(page))
                    return make<LoadError>(LoadError::Kind::unreadable, "the page needs lockup and parentLockup");
                page_ = page;
                return nullptr;
            }};
}

void InAppPurchaseInstallPagePresenter::showContent() {
    auto view = viewAs<InAppPurchaseInstallPagePresenterView>();
    if (!view) return;
    view->processPage(*page_);
    app_ = appStates_->stateMachine(page_->parentLockup->tolmId);
    app_->addObserver(this, [this](const auto&) { appStateDidChange(); });
    // Shows the state the app is in already, without waiting for a change.
    appStateDidChange();
}

void InAppPurchaseInstallPagePresenter::appStateDidChange() {
    auto view = viewAs<InAppPurchaseInstallPagePresenterView>();
    if (!view || isFinished_) return;
    const Lockup& app = *page_->parentLockup;
    std::string name = app.title.value_or("");
    AppState state = app_->currentState();
    auto* download = std::get_if<AppState::Downloading>(&state.value);
    if (state.isLocalApplication()) {
        view->showOffer({localizedString("INSTALL_PAGE_READY"), localizedString("INSTALL_PAGE_READY_MESSAGE", name),
                         price(*page_->lockup, "INSTALL_PAGE_BUY")});
        // Set by the tap that started the installation. If the app was installed before the page
        // opened, the purchase waits for a tap.
        if (isPurchaseDue_) purchase();
    } else if (download || std::holds_alternative<AppState::Waiting>(state.value)) {
        view->showInstallProgress(
            download ? download->progress : 0,
            {localizedString("INSTALL_PAGE_INSTALLING"), localizedString("INSTALL_PAGE_INSTALLING_MESSAGE", name),
             localizedString("INSTALL_PAGE_INSTALLING")});
    } else {
        isPurchaseDue_ = false;  // the installation has failed or was cancelled
        // An app that is already paid for shows the install text instead of its price.
        bool isPaid = std::holds_alternative<AppState::Purchased>(state.value);
        view->showPreInstall({localizedString("INSTALL_PAGE_APP_REQUIRED"),
                              localizedString("INSTALL_PAGE_APP_REQUIRED_MESSAGE", name),
                              isPaid ? localizedString("INSTALL_PAGE_INSTALL") : price(app, "INSTALL_PAGE_INSTALL")});
    }
}

void InAppPurchaseInstallPagePresenter::didTapOffer() {
    // Null until showContent() has run, so an earlier tap does nothing.
    if (!app_) return;
    AppState state = app_->currentState();
    bool isInstalling = ui::holdsAny<AppState::Waiting, AppState::Downloading>(state.value);
    const auto& install = page_->parentLockup->buttonAction;
    if (state.isLocalApplication()) {
        purchase();
    } else if (!isInstalling && install) {
        // Set before the action runs, so that a state change during perform() already finds it.
        isPurchaseDue_ = true;
        perform(install, app_);
    }
}

void InAppPurchaseInstallPagePresenter::purchase() {
    auto view = viewAs<InAppPurchaseInstallPagePresenterView>();
    // exchange() returns the old flag while setting it, so the purchase is performed once even if
    // a tap and a state change both ask for it. Without a view the flag stays unset, and a later
    // call can still purchase.
    if (!view || std::exchange(isFinished_, true)) return;
    const InAppPurchaseLockup& lockup = *page_->lockup;
    perform(lockup.buttonAction ? lockup.buttonAction : lockup.clickAction, page_->lockup);
    view->finish();
}

}  // namespace velmora
