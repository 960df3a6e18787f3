/*
 * Carries out actions by type, or passes them up the responder chain. handle() picks the
 * carryOut() overload that fits the action; page and tab actions then go to the nearest flow
 * controller, and playback goes to the episode controller which that flow controller supplies.
 * Both are looked up for each action, starting from the weakly held target, so once the target is
 * gone these actions end without effect.
 */
#include "quellan/shell/FlowActionRunner.h"

#include "kit/actions/AppActions.h"
#include "kit/actions/ClosureAction.h"
#include "kit/actions/DialogActions.h"
#include "kit/actions/PlayActions.h"
#include "kit/actions/ShareSheetAction.h"
#include "kit/actions/TabChangeAction.h"
#include "kit/base/VLKLog.h"
#include "platform/views/Window.h"
#include "quellan/flow/ActionKinds.h"
#include "quellan/flow/EpisodeControllerProtocol.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/FlowDestination.h"

namespace quellan {

FlowActionRunner::FlowActionRunner(Weak<ui::Responder> target) : target_(std::move(target)) {}

Ref<FlowController> FlowActionRunner::flowController() const {
    auto start = target();
    return start ? nearestFlowController(*start) : nullptr;
}

Ref<EpisodeControllerProtocol> FlowActionRunner::episodeController() const {
    auto flow = flowController();
    return flow ? flow->episodeController() : nullptr;
}

// Forwarding.

Ref<ActionRunner> FlowActionRunner::nextActionRunner() {
    auto next = actionRunnerAbove(target());
    // If the search returned this very runner, handle() would call itself without end, so the
    // chain is cut here. Both forwarding methods then see null.
    if (next != this) return next;
    VLKLog(
        "A direct cycle has been detected in the action runner responder chain. Action propgation has been stopped, "
        "possibly prematurely. The action will not be handled.",
        LogType::error);
    return nullptr;
}

void FlowActionRunner::handle(Ref<Action> action, Sender from) {
    // The generic closure receives the action as its concrete type, which lets overload resolution
    // choose carryOut(). A new action type therefore needs an entry in this list as well as an
    // overload. A listed action counts as known even when its carryOut() does nothing, and is then
    // not forwarded.
    bool isKnown =
        carryOutAsFirstOf<FlowAction, TabChangeAction, SheetAction, AlertAction, PresentNowPlayingAction, PlayAction,
                          LibraryPlayAction, PlayStationAction, ClosureAction, TextFieldAction, EpisodeContextAction,
                          PodcastContextAction, AdTransparencyAction, ShareSheetAction>(
            action, [&](const auto& known) { carryOut(known, from); });
    if (isKnown) return;
    // The action is moved only on the path that returns, so the log message below can still read
    // it.
    if (auto next = nextActionRunner()) return next->handle(std::move(action), std::move(from));
    VLKLog("There is no action runner to carry out " + action->description(), LogType::error);
}

void FlowActionRunner::handleMetricsEvents(const std::vector<MetricsEvent>& events, Sender from) {
    if (auto next = nextActionRunner()) next->handleMetricsEvents(events, std::move(from));
}

// Pages.

void FlowActionRunner::carryOut(const FlowAction& action, const Sender& from) {
    auto destination = FlowDestination::from(action, from);
    if (!destination) return VLKLog("Could not create destination for " + action.description(), LogType::error);
    if (auto flow = flowController())
        flow->show(*destination, {.context = action.presentationContext, .animate = action.animationBehavior});
}

void FlowActionRunner::carryOut(const TabChangeAction& action, const Sender&) {
    if (auto flow = flowController()) flow->change(action.navigationTab, action.actions);
}

void FlowActionRunner::carryOut(const ClosureAction& action, const Sender& from) {
    // The local copy keeps the closure alive even if calling it releases the action.
    if (auto closure = action.closure) closure(from);
}

// Does nothing on purpose: there is no information about advertisements, and no other runner should get the action.
void FlowActionRunner::carryOut(const AdTransparencyAction&, const Sender&) {}

// Player.

void FlowActionRunner::carryOut(const PresentNowPlayingAction&, const Sender&) {
    if (auto player = episodeController()) player->presentNowPlaying();
}

void FlowActionRunner::carryOut(const PlayAction& action, const Sender&) {
    if (auto player = episodeController()) player->play(action.episodeOffer);
}

void FlowActionRunner::carryOut(const LibraryPlayAction& action, const Sender&) {
    if (auto player = episodeController()) player->playEpisode(action.episodeUuid);
}

void FlowActionRunner::carryOut(const PlayStationAction& action, const Sender&) {
    if (auto player = episodeController()) player->playStation(action.stationUuid, action.episodeUuid);
}

void FlowActionRunner::carryOut(const EpisodeContextAction& action, const Sender& from) {
    showContextActions(action.episodeOffer, from);
}

void FlowActionRunner::carryOut(const PodcastContextAction& action, const Sender& from) {
    showContextActions(action.podcastOffer, from);
}

// Offer is the episode or podcast offer of the two callers above. The root page of the key window
// is passed to the player, not the target, together with the view that sent the action; if the
// player, view, window or root page is missing, nothing opens.
template <class Offer>
void FlowActionRunner::showContextActions(const Ref<Offer>& offer, const Sender& from) {
    auto player = episodeController();
    auto anchor = ui::as<ui::View>(from);
    auto window = ui::Window::key();
    auto root = window ? window->rootViewController() : nullptr;
    if (player && anchor && root) player->showContextActions(*root, *anchor, offer);
}

}  // namespace quellan
