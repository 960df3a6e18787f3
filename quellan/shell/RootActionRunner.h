/*
 * Gives FlowActionRunner a further layer in which the work is split by the concrete type of the
 * action. The private carryOut() overloads take one type each, together with the sender, and the
 * helpers below them deal with apps by their TolmId. They share an app state controller and a
 * metrics dispatcher, both fixed at construction, and a delegate that can be set later.
 */
#pragma once

#include "kit/metrics/MetricsEventDispatcher.h"
#include "kit/models/TolmId.h"
#include "kit/state/AppStateController.h"
#include "quellan/shell/FlowActionRunner.h"

namespace velmora {
// Forward declarations are enough, because the header names these types only as references or
// inside a Ref. Code that reads their fields needs the full definitions.
class LibraryDataProviderProtocol;
struct AppStateAction;
struct EpisodeOfferAction;
struct ExternalUrlAction;
struct HttpAction;
struct HttpTemplateAction;
struct InAppPurchaseAction;
struct LibraryEpisodeOfferAction;
struct LibraryPodcastOfferAction;
struct OfferAction;
struct PodcastOfferAction;
struct SearchAction;
struct UpdateAllAction;
}  // namespace velmora

namespace quellan {

// Implemented by hosts that open installed apps themselves.
class RootActionRunnerDelegate {
public:
    virtual ~RootActionRunnerDelegate() = default;

    virtual void openApp(int64_t tolmId, bool installedStateFlag) = 0;
};

// The last action runner of the responder chain. Performs the actions that need the app's services: external URLs,
// requests, searches, purchases and offers.
class RootActionRunner : public FlowActionRunner {
public:
    RootActionRunner(Weak<ui::Responder> target, Ref<AppStateController> appStateController,
                     MetricsEventDispatcher metricsEventDispatcher);

    // The delegate is held weakly, so the host must keep it alive. It can be replaced at any time.
    void setDelegate(Weak<RootActionRunnerDelegate> delegate) { delegate_ = std::move(delegate); }

    void handle(Ref<Action> action, Sender from) override;
    void handleMetricsEvents(const std::vector<MetricsEvent>& events, Sender from) override;

private:
    using Items = std::vector<TolmId>;

    // The overload is chosen by the static type, so a caller that holds a Ref<Action> has to cast
    // it to the concrete type first.
    void carryOut(const ExternalUrlAction& action, const Sender& from);
    void carryOut(const HttpAction& action, const Sender& from);
    void carryOut(const HttpTemplateAction& action, const Sender& from);
    void carryOut(const SearchAction& action, const Sender& from);

    // Apps.
    void carryOut(const AppStateAction& action, const Sender& from);
    void carryOut(const InAppPurchaseAction& action, const Sender& from);
    void carryOut(const OfferAction& action, const Sender& from);
    void acquire(const OfferAction& offer);
    // Without buyParameters the argument is nullopt, which stays distinct from an empty string.
    void purchase(const OfferAction& offer, AppState::Request request, std::optional<std::string> buyParameters = {});
    void cancelDownload(const TolmId& app);
    void openApp(const TolmId& app, bool installedStateFlag);
    void carryOut(const UpdateAllAction& action, const Sender& from);
    void updateAll(const Items& known);
    void updateAllAgain(const Items& known, const Items& latest);
    void setWaiting(const TolmId& app, AppState::Request request);
    void refresh(const Items& apps);

    // Library.
    void carryOut(const PodcastOfferAction& action, const Sender& from);
    void carryOut(const EpisodeOfferAction& action, const Sender& from);
    void carryOut(const LibraryEpisodeOfferAction& action, const Sender& from);
    void carryOut(const LibraryPodcastOfferAction& action, const Sender& from);
    Ref<LibraryDataProviderProtocol> libraryDataProvider() const;

    // Const members, so a runner stays with the same controller for its whole life and cannot be
    // assigned to.
    const Ref<AppStateController> appStateController_;
    const MetricsEventDispatcher metricsEventDispatcher_;
    Weak<RootActionRunnerDelegate> delegate_;
};

}  // namespace quellan
