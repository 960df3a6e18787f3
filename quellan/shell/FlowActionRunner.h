#pragma once

#include <functional>

#include "kit/actions/ActionRunner.h"
#include "platform/views/Responder.h"
#include "quellan/Kit.h"

namespace ui {
class AlertAction;
class ViewController;
}  // namespace ui

namespace velmora {
struct AdTransparencyAction;
struct AlertAction;
struct ClosureAction;
struct EpisodeContextAction;
struct FlowAction;
struct LibraryPlayAction;
struct PlayAction;
struct PlayStationAction;
struct PodcastContextAction;
struct PresentNowPlayingAction;
struct SheetAction;
struct ShareSheetAction;
struct TabChangeAction;
struct TextFieldAction;
}  // namespace velmora

namespace quellan {

class EpisodeControllerProtocol;
class FlowController;

// Performs actions that open pages and dialogs, play or share. Forwards others to the next runner up the responder
// chain.
class FlowActionRunner : public ActionRunner {
public:
    explicit FlowActionRunner(Weak<ui::Responder> target);  // target: the container that this runner belongs to

    void handle(Ref<Action> action, Sender from) override;
    void handleMetricsEvents(const std::vector<MetricsEvent>& events, Sender from) override;
    Ref<ActionRunner> nextActionRunner() override;

protected:
    Ref<ui::Responder> target() const { return target_.lock(); }
    Ref<FlowController> flowController() const;  // nearestFlowController() of the target, or null

private:
    void carryOut(const FlowAction& action, const Sender& from);
    void carryOut(const TabChangeAction& action, const Sender& from);
    void carryOut(const PresentNowPlayingAction& action, const Sender& from);
    void carryOut(const PlayAction& action, const Sender& from);
    void carryOut(const LibraryPlayAction& action, const Sender& from);
    void carryOut(const PlayStationAction& action, const Sender& from);
    void carryOut(const ClosureAction& action, const Sender& from);
    void carryOut(const EpisodeContextAction& action, const Sender& from);
    void carryOut(const PodcastContextAction& action, const Sender& from);
    void carryOut(const AdTransparencyAction& action, const Sender& from);
    template <class Offer>
    void showContextActions(const Ref<Offer>& offer, const Sender& from);
    Ref<EpisodeControllerProtocol> episodeController() const;

    // Dialogs. Their buttons perform actions with the sender that the dialog was opened with.
    void carryOut(const SheetAction& action, const Sender& from);
    void carryOut(const AlertAction& action, const Sender& from);
    void carryOut(const TextFieldAction& action, const Sender& from);
    void carryOut(const ShareSheetAction& action, const Sender& from);
    std::function<void(ui::AlertAction&)> performing(const Ref<Action>& action, const Sender& from);
    void show(Ref<ui::ViewController> dialog) const;

    const Weak<ui::Responder> target_;
};

}  // namespace quellan
