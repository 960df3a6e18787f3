/*
 * Carries out the actions that concern apps: buying, updating, downloading again, opening,
 * cancelling downloads and in-app purchases. The state machine of the app decides what an offer
 * does. Before a request goes out, setWaiting() puts the app into the waiting state, and refresh()
 * later asks for its real state again. The system services answer in closures, which hold a strong
 * reference to the runner where they need it after the call has returned.
 */
#include <algorithm>

#include "kit/actions/AppActions.h"
#include "kit/actions/DialogActions.h"
#include "kit/base/LocalizedString.h"
#include "kit/base/VLKAppOpener.h"
#include "kit/base/VLKLog.h"
#include "platform/base/Cases.h"
#include "platform/base/Workspace.h"
#include "platform/services/InstallDaemon.h"
#include "platform/services/PurchaseIntent.h"
#include "quellan/shell/RootActionRunner.h"

namespace quellan {

namespace {

using Request = AppState::Request;

// nullopt, with the reason in the log, if the app cannot be purchased.
std::optional<ui::VLDPurchase> makePurchase(const OfferAction& offer, Request request,
                                            std::optional<std::string> buyParameters) {
    const PurchaseConfiguration& configuration = offer.purchaseConfiguration;
    // Parameters that come with the app's state take precedence; those of the offer are only the
    // fallback.
    if (!buyParameters) buyParameters = configuration.buyParameters;
    auto purchase = ui::VLDPurchase::create();
    auto number = offer.tolmId.numberValue();
    // Only the first fault that applies is reported. Past the check below, the purchase, the
    // number and the parameters all exist, so they can be dereferenced.
    const char* fault = !purchase        ? "apps cannot be installed: call ui::InstallDaemon::setEntitled(true)"
                        : !number        ? "its tolmId is not a number"
                        : !buyParameters ? "it has no buyParameters"
                                         : nullptr;
    if (fault) {
        VLKLog("Could not get the app " + offer.tolmId.text() + ": " + fault, LogType::error);
        return {};
    }

    purchase->itemID = *number;
    purchase->buyParameters = *buyParameters;
    purchase->vendorName = configuration.vendorName;
    purchase->itemName = configuration.itemName;
    purchase->bundleID = configuration.bundleId;
    if (request == Request::update) purchase->bagKey = "updateProduct";
    purchase->isRedownload = request == Request::redownload;
    // Message extensions are enabled for a purchase or a redownload of an app that lists the
    // messages platform, but not for an update of it.
    bool isForMessages = std::ranges::count(configuration.platforms, AppPlatform::messages) > 0;
    purchase->extensionsToEnable = isForMessages && request != Request::update;
    return purchase;
}

// The apps whose updates can be installed. For others, "waiting" would never end.
std::vector<TolmId> apps(const std::optional<ui::VLDSoftwareUpdates>& updates) {
    std::vector<TolmId> apps;
    // If there is no list of updates, the result is empty, and callers need not tell the two
    // apart.
    for (const auto& update : updates.value_or(ui::VLDSoftwareUpdates()))
        if (update.canBeInstalled()) apps.emplace_back(update.storeItemIdentifier);
    return apps;
}

void logPurchaseFault(const InAppPurchaseAction& action, const std::string& fault) {
    VLKLog("Could not buy " + action.productIdentifier + " in the app " + action.appTolmId.text() + ": " + fault,
           LogType::error);
}

void logUpdateFailure(const Ref<ui::Error>& error) {
    VLKLog("Could not complete updateAllAction, reason: " + (error ? error->description() : "unknown"), LogType::error);
}

}  // namespace

// Each caller must see to it that refresh() follows at least when its request fails, or else the
// app would stay in this state.
void RootActionRunner::setWaiting(const TolmId& app, Request request) {
    appStateController_->stateMachine(app)->setState({AppState::Waiting{request}});
}

void RootActionRunner::refresh(const Items& apps) {
    for (const TolmId& app : apps) appStateController_->refreshState(app);
}

// Purchases and downloads. The app's state determines the effect of an action.

void RootActionRunner::carryOut(const AppStateAction& action, const Sender& from) {
    AppState state = appStateController_->stateMachine(action.tolmId)->currentState();
    // Being buyable is checked before being installed. If the state matches neither, or if the
    // action chosen for it is null, the default action is performed.
    Ref<Action> chosen = state.isBuyable()            ? action.buyAction
                         : state.isLocalApplication() ? action.openAction
                                                      : nullptr;
    perform(chosen ? chosen : action.defaultAction, from);
}

// Updates and redownloads pass on the parameters stored in the state, while a first purchase uses
// those of the offer. An app that may not be launched only has its state refreshed.
void RootActionRunner::carryOut(const OfferAction& offer, const Sender&) {
    AppState state = appStateController_->stateMachine(offer.tolmId)->currentState();
    std::visit(
        ui::Cases{[&](const AppState::Unknown&) { acquire(offer); },
                  [&](const AppState::Updatable& app) { purchase(offer, Request::update, app.buyParams); },
                  [&](const AppState::Purchased& app) { purchase(offer, Request::redownload, app.redownloadParams); },
                  [&](const AppState::Downloading&) { cancelDownload(offer.tolmId); },
                  [&](const AppState::Openable& app) { openApp(offer.tolmId, app.flag); },
                  [](const AppState::Waiting&) {},  // a second tap must not buy the app twice
                  [&](const AppState::LaunchProhibited&) { refresh({offer.tolmId}); }},
        state.value);
}

// Preinstalled apps that the user has removed are reinstalled instead of purchased.
void RootActionRunner::acquire(const OfferAction& offer) {
    const auto& bundleId = offer.purchaseConfiguration.bundleId;
    if (!bundleId || !ui::Workspace::shared().removedSystemApp(*bundleId)) return purchase(offer, Request::purchase);

    // This way does not go through makePurchase(), so an id that is not a number does not stop it:
    // the request then carries 0 and is identified by the bundle id.
    ui::VLDSystemAppRequest request{
        .bundleID = *bundleId, .storeItemID = offer.tolmId.numberValue().value_or(0), .userInitiated = true};
    setWaiting(offer.tolmId, Request::purchase);
    request.start([self = Ref<RootActionRunner>(this), app = offer.tolmId](const Ref<ui::Error>& error) {
        // Only a failure is handled here, to end the waiting state set above.
        if (error) self->refresh({app});
    });
}

void RootActionRunner::purchase(const OfferAction& offer, Request request, std::optional<std::string> buyParameters) {
    auto purchase = makePurchase(offer, request, std::move(buyParameters));
    // Returns before the app is set to waiting: without a request, no answer would come to refresh
    // it.
    if (!purchase) return;
    setWaiting(offer.tolmId, request);
    // Refreshes after success and failure alike, since either may have changed the app's state.
    // The closure gets its own copy of the id, as the offer is only a reference.
    ui::VLDPurchaseRequest{{*purchase}}.start([self = Ref<RootActionRunner>(this), app = TolmId(purchase->itemID)](
                                                  bool, const Ref<ui::Error>&) { self->refresh({app}); });
}

// The closures retain the manager until the daemon has answered.
void RootActionRunner::cancelDownload(const TolmId& app) {
    auto manager = make<ui::VLDJobManager>();
    manager->jobs([manager, app](const std::optional<ui::VLDJobs>& jobs) {
        std::vector<int64_t> downloads;
        for (const ui::VLDJob& job : jobs.value_or(ui::VLDJobs())) {
            // The manager lists the jobs of other apps too, so they are filtered by app, and jobs
            // that are not downloads are left alone.
            if (TolmId(job.storeItemID) == app && job.isDownload()) downloads.push_back(job.persistentID);
        }
        // Each path ends with invalidate(): at once if there is nothing to cancel, otherwise after
        // the cancellation was answered, whether it succeeded or not.
        if (downloads.empty()) return manager->invalidate();
        manager->cancel(downloads, [manager](bool, const Ref<ui::Error>&) { manager->invalidate(); });
    });
}

void RootActionRunner::openApp(const TolmId& app, bool installedStateFlag) {
    auto number = app.numberValue();
    if (!number) {
        VLKLog("Could not open the app " + app.text() + ": its tolmId is not a number", LogType::error);
        return;
    }
    // A delegate takes over the opening completely and is the only one to get the flag. The
    // general opener is used just when there is none.
    if (auto delegate = delegate_.lock()) return delegate->openApp(*number, installedStateFlag);
    VLKAppOpener::openApp(*number);
}

void RootActionRunner::carryOut(const InAppPurchaseAction& action, const Sender& from) {
    // The purchase takes place in the app itself, so the app must be installed. If it is not, the
    // action for that case is performed, or the fault is logged if there is none.
    if (!appStateController_->stateMachine(action.appTolmId)->currentState().isLocalApplication()) {
        if (action.installRequiredAction) return FlowActionRunner::handle(action.installRequiredAction, from);
        return logPurchaseFault(action, "its app is not installed, and it has no installRequiredAction");
    }
    auto intent = ui::PurchaseIntent::create(action.appBundleId, action.productIdentifier);
    if (!intent) return logPurchaseFault(action, "it has no appBundleId or no productIdentifier");
    intent->send([self = Ref<RootActionRunner>(this)](const Ref<ui::Error>& error) {
        if (!error) return ui::printLine("purchase intent sent");
        VLKLog("Could not send purchase intent, reason: " + error->description(), LogType::error);
        auto alert = make<AlertAction>();
        alert->title = localizedString("PURCHASE_FAILED_TITLE");
        alert->message = localizedString("PURCHASE_FAILED_MESSAGE");
        // The alert is performed without a sender, because it reports a result and does not stem
        // from a tap.
        self->perform(alert, nullptr);
    });
}

// Requests all updates twice: first those that this device knows of, then also those that only the server knows.

void RootActionRunner::carryOut(const UpdateAllAction&, const Sender&) {
    ui::VLDSoftwareUpdatesStore().updates(
        [self = Ref<RootActionRunner>(this)](const auto& known) { self->updateAll(apps(known)); });
}

// The second round starts when the server's list arrives, whether or not the first has finished. A
// failure of the first is therefore only logged, and the states are put right in updateAllAgain().
void RootActionRunner::updateAll(const Items& known) {
    for (const TolmId& app : known) setWaiting(app, Request::update);
    ui::VLDSoftwareUpdatesStore store;
    store.updateAll([](bool success, const Ref<ui::Error>& error) {
        if (!success) logUpdateFailure(error);
    });
    store.reloadFromServer([self = Ref<RootActionRunner>(this), known](const auto& latest, const Ref<ui::Error>&) {
        self->updateAllAgain(known, apps(latest));
    });
}

// Refreshes the states of apps that the server does not update after all: otherwise they would stay "waiting".
void RootActionRunner::updateAllAgain(const Items& known, const Items& latest) {
    for (const TolmId& app : latest) setWaiting(app, Request::update);
    Items dropped = known;
    // With 1 and 2 known and 2 and 3 in the latest list, 2 and 3 are waiting and only 1 is
    // dropped. If the latest list is empty, all known apps are dropped and so refreshed.
    std::erase_if(dropped, [&](const TolmId& app) { return std::ranges::count(latest, app) > 0; });
    ui::VLDSoftwareUpdatesStore().updateAll(
        [self = Ref<RootActionRunner>(this), latest, dropped](bool success, const Ref<ui::Error>& error) {
            // The dropped apps are refreshed in any case, as no update was requested for them in
            // this round. The latest ones are refreshed only after a failure.
            if (!success) self->refresh(latest);
            self->refresh(dropped);
            if (!success) logUpdateFailure(error);
        });
}

}  // namespace quellan
