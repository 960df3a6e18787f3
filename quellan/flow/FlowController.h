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

// Shows the places that actions lead to, or hands them on to who can.
class FlowController {
public:
    virtual ~FlowController() = default;

    virtual const Ref<LibraryDataProviderProtocol>& libraryDataProvider() const = 0;
    virtual const Ref<EpisodeControllerProtocol>& episodeController() const = 0;

    virtual Ref<ui::ViewController> viewController(const FlowDestination& destination) = 0;  // always one
    virtual void show(const FlowDestination& destination, const FlowPresentationHints& hints) = 0;
    virtual void change(NavigationTab tab, const std::vector<Ref<Action>>& actions) = 0;  // performs them there

    // Shows for good what was previewed.
    virtual void commit(Ref<ui::ViewController> preview, FlowPresentationContext context,
                        bool requiresNavigationController) = 0;
};

// A container whose runner serves all that is in it.
class ActionRunnerProvider {
public:
    virtual ~ActionRunnerProvider() = default;

    virtual Ref<ActionRunner> actionRunner() = 0;  // none: the next container's serves
};

// A container whose flow controller serves all that is in it.
class FlowControllerProvider : public virtual ActionRunnerProvider {
public:
    virtual Ref<FlowController> flowController() = 0;  // none: the next container's serves
};

// A page that can take a destination over itself, so that no new page is needed.
class ReusableFlowViewController {
public:
    virtual ~ReusableFlowViewController() = default;

    virtual bool reuse(const FlowDestination& destination) = 0;
};

// The one that serves the whole app, told by its shell. What it shows is presented over the app; to push a page, ask
// the nearest one. It changes no tab: perform a TabChangeAction.
Ref<FlowController> rootFlowController();
void setRootFlowController(Ref<FlowController> controller);

// The host's library, also where nothing is on the screen yet. None: there is no app.
Ref<LibraryDataProviderProtocol> hostLibrary();

Ref<FlowController> nearestFlowController(ui::Responder& responder);  // at the end of the chain the app's root
Ref<ActionRunner> nearestActionRunner(ui::Responder& responder);
Ref<ActionRunner> actionRunnerAbove(const Ref<ui::Responder>& target);  // for the runner that acts for the target

// The action runner nearest to the responder performs the action. Where there is none, nothing happens. A menu points
// at the sender, if that is a view or a bar button.
void perform(ui::Responder& responder, Ref<Action> action, Sender sender);

}  // namespace quellan
