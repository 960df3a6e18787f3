#pragma once

#include <vector>

#include "kit/actions/ActionRunner.h"
#include "kit/actions/FlowAction.h"
#include "kit/actions/NavigationTab.h"
#include "platform/views/Responder.h"
#include "quellan/Kit.h"

namespace ui {
class ViewController;
}

namespace velmora {
class LibraryDataProviderProtocol;
}

namespace quellan {

class EpisodeControllerProtocol;
struct FlowDestination;
struct FlowPresentationHints;

// Shows the pages to which actions lead, or passes the request on to another flow controller.
class FlowController {
public:
    virtual ~FlowController() = default;

    virtual const Ref<LibraryDataProviderProtocol>& libraryDataProvider() const = 0;
    virtual const Ref<EpisodeControllerProtocol>& episodeController() const = 0;

    virtual Ref<ui::ViewController> viewController(const FlowDestination& destination) = 0;  // never null
    virtual void show(const FlowDestination& destination, const FlowPresentationHints& hints) = 0;
    // Selects the tab and performs the actions there.
    virtual void change(NavigationTab tab, const std::vector<Ref<Action>>& actions) = 0;

    // Opens a page that has been shown as a preview.
    virtual void commit(Ref<ui::ViewController> preview, FlowPresentationContext context,
                        bool requiresNavigationController) = 0;
};

// A container whose action runner performs the actions of everything inside it.
class ActionRunnerProvider {
public:
    virtual ~ActionRunnerProvider() = default;

    virtual Ref<ActionRunner> actionRunner() = 0;  // null: the next container's runner is used
};

// A container whose flow controller opens the pages for everything inside it.
class FlowControllerProvider : public virtual ActionRunnerProvider {
public:
    virtual Ref<FlowController> flowController() = 0;  // null: the next container's flow controller is used
};

// A page that can show a new destination itself, so that no other page is opened.
class ReusableFlowViewController {
public:
    virtual ~ReusableFlowViewController() = default;

    virtual bool reuse(const FlowDestination& destination) = 0;  // false if the page can't show this destination
};

// The app's flow controller, set by AppBootstrap, else null. It presents pages over the app: to push a page, use
// nearestFlowController(). It can't change the tab: perform a TabChangeAction.
Ref<FlowController> rootFlowController();
void setRootFlowController(Ref<FlowController> controller);

// The host's library, also for views that aren't in a window yet. Null if there is no AppBootstrap.
Ref<LibraryDataProviderProtocol> hostLibrary();

// Return the first flow controller or action runner up the responder chain, beginning with the responder itself.
Ref<FlowController> nearestFlowController(ui::Responder& responder);    // rootFlowController() if the chain has none
Ref<ActionRunner> nearestActionRunner(ui::Responder& responder);        // null if the chain has none
Ref<ActionRunner> actionRunnerAbove(const Ref<ui::Responder>& target);  // begins with the target's next responder

// Performs the action with nearestActionRunner(), or logs an error if the chain has no runner. If the action opens a
// menu, the menu is anchored at the sender, provided that this is a view or a bar button.
void perform(ui::Responder& responder, Ref<Action> action, Sender sender);

}  // namespace quellan
