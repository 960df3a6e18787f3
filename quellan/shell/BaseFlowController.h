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

// Closes the form for a review as soon as the user has finished it.
class ComposeReviewDelegate : public ui::Object, public virtual ui::ComposeReviewPageDelegate {
public:
    void didFinish(ui::ComposeReviewPage& page) override { page.close(); }
};

// What all flow controllers share: they build every page, and hand the requests that they cannot carry out themselves,
// unchanged, to the next flow controller up the chain. Without one the request is dropped.
class BaseFlowController : public ui::Object, public virtual FlowController {
public:
    // The target is the container that the flow controller acts for.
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
    virtual Ref<SearchAdsDataProviderProtocol> advertisingDataProvider();  // the root's, else a new default one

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
