/*
 * Receives the actions performed anywhere in the app and sends each to the carryOut() overload for
 * its kind. Kinds that are not listed in handle() go on to FlowActionRunner. Requests run on a
 * shared queue and lead to a further action when they end, which comes back through perform().
 * Metrics events do not take this way but go straight to the dispatcher.
 */
#include "quellan/shell/RootActionRunner.h"

#include "kit/actions/AppActions.h"
#include "kit/actions/ExternalUrlAction.h"
#include "kit/actions/HttpTemplateAction.h"
#include "kit/actions/LibraryOfferActions.h"
#include "kit/actions/SearchAction.h"
#include "kit/base/VLKLog.h"
#include "platform/base/Workspace.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/TabBarController.h"
#include "quellan/flow/ActionKinds.h"
#include "quellan/search/SearchViewController.h"
#include "quellan/shell/HttpTemplateController.h"

namespace quellan {

namespace {

const Ref<ui::WorkerQueue>& transientNetworkQueue() {
    // Created on first use and deliberately never destroyed, so that requests still running at
    // exit do not meet a destroyed queue.
    static const auto& queue =
        *new auto(make<ui::WorkerQueue>("Velmora.RootActionRunner.transientNetworkQueue", ui::WorkerQueue::concurrent));
    return queue;
}

}  // namespace

RootActionRunner::RootActionRunner(Weak<ui::Responder> target, Ref<AppStateController> appStateController,
                                   MetricsEventDispatcher metricsEventDispatcher)
    : FlowActionRunner(std::move(target)),
      appStateController_(std::move(appStateController)),
      metricsEventDispatcher_(std::move(metricsEventDispatcher)) {}

void RootActionRunner::handle(Ref<Action> action, Sender from) {
    // A new kind needs both an entry in this list and an overload of carryOut(). The action and
    // its sender are moved only after the attempt, as the closure still reads the sender.
    bool isKnown =
        carryOutAsFirstOf<ExternalUrlAction, HttpAction, HttpTemplateAction, AppStateAction, OfferAction,
                          InAppPurchaseAction, PodcastOfferAction, EpisodeOfferAction, LibraryEpisodeOfferAction,
                          LibraryPodcastOfferAction, UpdateAllAction, SearchAction>(
            action, [&](const auto& known) { carryOut(known, from); });
    if (!isKnown) FlowActionRunner::handle(std::move(action), std::move(from));
}

void RootActionRunner::handleMetricsEvents(const std::vector<MetricsEvent>& events, Sender) {
    MetricsBase base;
    for (const MetricsEvent& event : events) metricsEventDispatcher_.dispatch(event, base);
}

void RootActionRunner::carryOut(const ExternalUrlAction& action, const Sender&) {
    auto& workspace = ui::Workspace::shared();
    action.isSensitive ? workspace.openSensitive(action.url) : workspace.open(action.url);
}

void RootActionRunner::carryOut(const HttpAction& action, const Sender& from) {
    // Holds strong references to the runner and the sender, so both outlive the request.
    auto goOn = [self = Ref<RootActionRunner>(this), from](const Ref<Action>& next) {
        self->perform(next, from, Origin::followUp);
    };
    action.start(transientNetworkQueue())
        .then(
            [goOn, name = action.description(), next = action.successAction](const std::string& answer) {
                VLKLog("Completed " + name + ", got: " + answer, LogType::debug);
                goOn(next);
            },
            [goOn, name = action.description(), next = action.failureAction](const Ref<ui::Error>& error) {
                VLKLog("Could not complete " + name + ", reason: " + error->description(), LogType::error);
                goOn(next);
            });
}

// Searches on the visible search page. From other pages, change to its tab first: see SearchAction.
void RootActionRunner::carryOut(const SearchAction& action, const Sender&) {
    // Each step gives null if the one before did or if the controller is of another type, so one
    // check of the page covers them all.
    auto tabs = ui::as<ui::TabBarController>(target());
    auto* stack = tabs ? dynamic_cast<ui::NavigationController*>(tabs->selectedViewController()) : nullptr;
    auto* page = stack ? dynamic_cast<SearchViewController*>(stack->visibleViewController()) : nullptr;
    if (page) {
        auto search = page->baseSearchContainer();  // null if not loaded yet: then the store is the default source
        // The source must be set before the search is performed, or else it could run on the one
        // that the user chose last.
        if (search) search->searchHeaderView().setSource(SearchSource::store);
        return page->perform(action);
    }
    VLKLog("Search actions may only be performed while the SearchViewController is visible.", LogType::error);
}

void RootActionRunner::carryOut(const HttpTemplateAction& action, const Sender& from) {
    // Without a flow controller there is nothing to show the dialog, so the request is not made.
    if (auto flow = flowController()) make<HttpTemplateController>(this, action, from)->present(*flow);
}

}  // namespace quellan
