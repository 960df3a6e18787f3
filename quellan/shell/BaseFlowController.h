#pragma once

#include "platform/services/ComposeReviewPage.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/shell/FlowServices.h"

namespace velmora {
class InMemoryMetricsRecorder;
class SearchAdsDataProviderProtocol;
}  // namespace velmora

namespace quellan {

// Closes the form for writing a review when the user has finished.
class ComposeReviewDelegate : public ui::Object, public virtual ui::ComposeReviewPageDelegate {
public:
    void didFinish(ui::ComposeReviewPage& page) override { page.close(); }
};

// Base of the containers' flow controllers: creates the pages of all destinations, and forwards what its subclass does
// not handle to the next flow controller up the responder chain. Requests that no flow controller handles are dropped.
class BaseFlowController : public ui::Object, public virtual FlowController {
public:
    // target: the container that this flow controller belongs to.
    BaseFlowController(Weak<ui::Responder> target, FlowServices services);

    const FlowServices& services() const { return services_; }
    const Ref<StoreDataProviderProtocol>& storeDataProvider() const { return services_.storeDataProvider; }
    const Ref<LibraryDataProviderProtocol>& libraryDataProvider() const override {
        return services_.libraryDataProvider;
    }
    const Ref<EpisodeControllerProtocol>& episodeController() const override { return services_.episodeController; }
    const Ref<ArtworkLoader>& artworkLoader() const { return services_.artworkLoader; }
    const Ref<InMemoryMetricsRecorder>& debugMetricsRecorder() const { return debugMetricsRecorder_; }
    void setDebugMetricsRecorder(Ref<InMemoryMetricsRecorder> recorder) { debugMetricsRecorder_ = std::move(recorder); }
    virtual Ref<SearchAdsDataProviderProtocol> advertisingDataProvider();  // the root's provider, else a default

    Ref<ui::ViewController> viewController(const FlowDestination& destination) override;
    void show(const FlowDestination& destination, const FlowPresentationHints& hints) override;
    void change(NavigationTab tab, const std::vector<Ref<Action>>& actions) override;
    void commit(Ref<ui::ViewController> preview, FlowPresentationContext context,
                bool requiresNavigationController) override;

    virtual Ref<FlowController> nextFlowController();

private:
    Ref<ui::ViewController> viewController(FlowDestination::Place place);

    const Weak<ui::Responder> target_;
    const FlowServices services_;
    const Ref<ComposeReviewDelegate> composeReviewDelegate_ = make<ComposeReviewDelegate>();
    Ref<InMemoryMetricsRecorder> debugMetricsRecorder_;
};

}  // namespace quellan
