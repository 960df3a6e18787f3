/*
 * A flow controller that keeps only a weak reference to its page and looks up the next flow
 * controller afresh for each request, so it follows the page when the page moves in the responder
 * chain. Requests other than show() leave the page itself open.
 */
#pragma once

#include "quellan/flow/FlowController.h"

namespace quellan {

// For pages that are presented without a container: show() dismisses the page, then calls the next flow controller up
// the responder chain.
class DismissingFlowController : public ui::Object, public virtual FlowController {
public:
    DismissingFlowController(Ref<LibraryDataProviderProtocol> libraryDataProvider,
                             Ref<EpisodeControllerProtocol> episodeController, Weak<ui::ViewController> viewController);

    const Ref<LibraryDataProviderProtocol>& libraryDataProvider() const override { return libraryDataProvider_; }
    const Ref<EpisodeControllerProtocol>& episodeController() const override { return episodeController_; }

    Ref<ui::ViewController> viewController(const FlowDestination& destination) override;
    void show(const FlowDestination& destination, const FlowPresentationHints& hints) override;
    void change(NavigationTab tab, const std::vector<Ref<Action>>& actions) override;
    void commit(Ref<ui::ViewController> preview, FlowPresentationContext context,
                bool requiresNavigationController) override;

private:
    Ref<FlowController> parentFlowController() const;

    const Ref<LibraryDataProviderProtocol> libraryDataProvider_;
    const Ref<EpisodeControllerProtocol> episodeController_;
    // Weak, so that a page can own its flow controller without a cycle; once the page is gone,
    // show() does nothing.
    const Weak<ui::ViewController> viewController_;
};

}  // namespace quellan
