/*
 * Builds containers in two steps: the container is created first, because its flow controller
 * refers to it, and then the flow controller is installed.
 */
#include "quellan/shell/FlowServices.h"

#include "quellan/shell/FlowNavigationController.h"
#include "quellan/shell/LibrarySplitViewController.h"
#include "quellan/shell/NavigationFlowController.h"
#include "quellan/shell/SplitFlowController.h"

namespace quellan {

Ref<FlowNavigationController> makeNavigationContainer(const FlowServices& services) {
    auto container = make<FlowNavigationController>();
    container->setFlowController(make<NavigationFlowController>(*container, services));
    return container;
}

Ref<FlowSplitViewController> makeLibrarySplit(const FlowServices& services) {
    auto split = make<LibrarySplitViewController>();
    split->setFlowController(make<SplitFlowController>(*split, services));
    // Needs the flow controller set above, which would otherwise be null here. The library page is
    // pushed without animation.
    split->flowController()->show({FlowDestination::Place::library},
                                  {FlowPresentationContext::push, FlowAnimationBehavior::never});
    return split;
}

}  // namespace quellan
