/*
 * Gives the split view its two navigation controllers on construction, primary first, and an
 * action runner that targets the split view itself; the flow controller is set later.
 */
#include "quellan/shell/FlowSplitViewController.h"

#include "quellan/shell/FlowActionRunner.h"
#include "quellan/shell/FlowNavigationController.h"

namespace quellan {

FlowSplitViewController::FlowSplitViewController()
    : primaryNavigationController_(make<FlowNavigationController>()),
      secondaryNavigationController_(make<FlowNavigationController>()),
      actionRunner_(make<FlowActionRunner>(*this)) {
    setViewControllers({primaryNavigationController_, secondaryNavigationController_});
}

}  // namespace quellan
