/*
 * Stands in for the app's navigation: each request to make, show, change or commit a page becomes
 * a line in `calls`, while the library and the player are recording objects of their own. Showing
 * a view controller also really presents it above the root, so that tests can use dialogs.
 * FlowContainer is both the provider of the flow and its root.
 */
#pragma once

#include "kit/actions/Action.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/FlowDestination.h"
#include "tests/support/ManualLibrary.h"
#include "tests/support/RecordingPlayer.h"

namespace quellan {

// A flow controller that records its calls, and also presents destinations with a view controller, such as dialogs.
class RecordingFlow : public ui::Object, public virtual FlowController {
public:
    // The root is held weakly because FlowContainer owns the flow and passes itself as the root.
    explicit RecordingFlow(Weak<ui::ViewController> root) : root_(std::move(root)) {}

    std::vector<std::string> calls;
    const Ref<ManualLibrary> library = make<ManualLibrary>();
    const Ref<RecordingPlayer> player = make<RecordingPlayer>();
    Ref<ui::ViewController> nextPage;  // the result of viewController(); null: an empty page

    const Ref<LibraryDataProviderProtocol>& libraryDataProvider() const override { return library_; }
    const Ref<EpisodeControllerProtocol>& episodeController() const override { return player_; }

    Ref<ui::ViewController> viewController(const FlowDestination& destination) override {
        calls.push_back("make " + text(destination));
        // Without `nextPage`, each call makes a new empty page; with it, repeated calls return the
        // same object.
        return nextPage ? nextPage : make<ui::ViewController>();
    }
    void show(const FlowDestination& destination, const FlowPresentationHints& hints) override {
        // The call is recorded before the early return below, so destinations that are not
        // presented are in the list too.
        calls.push_back("show " + text(destination) + text(hints.context));
        auto* page = std::get_if<FlowDestination::ViewController>(&destination.value);
        if (!page) return;
        // The root must still exist here. The loop then walks to the topmost presented controller,
        // so a second dialog is presented by the first one.
        Ref<ui::ViewController> presenter = root_.lock();
        while (auto* presented = presenter->presentedViewController()) presenter = presented;
        presenter->present(page->controller, true);
    }
    void change(NavigationTab tab, const std::vector<Ref<Action>>& actions) override {
        calls.push_back("change to " + std::string(pageContext(tab)) + " with " + std::to_string(actions.size()));
    }
    void commit(Ref<ui::ViewController>, FlowPresentationContext context, bool requiresNavigationController) override {
        // A pushed page that needs a navigation controller gives "commit pushed in a stack".
        calls.push_back("commit" + text(context) + (requiresNavigationController ? " in a stack" : ""));
    }

private:
    static std::string text(const FlowDestination& destination) {
        if (auto* page = std::get_if<FlowDestination::Website>(&destination.value)) return page->url.text();
        if (auto* page = std::get_if<FlowDestination::Video>(&destination.value)) return page->url.text();
        if (std::holds_alternative<FlowDestination::ViewController>(destination.value)) return "dialog";
        return "page";
    }
    static std::string text(FlowPresentationContext context) {
        // The texts are indexed by the value of the context, so they must follow the order of the
        // enum. Each brings its own leading space, and the first context adds nothing.
        static constexpr const char* texts[] = {"",         " as detail",  " pushed", " modally", " as form sheet",
                                                " as page", " in its tab", " instead"};
        return texts[int(context)];
    }

    const Weak<ui::ViewController> root_;
    // These are the same objects as `library` and `player`, under the interface types to which the
    // getters return references. They must be declared after those fields, which initialize them.
    const Ref<LibraryDataProviderProtocol> library_ = library;
    const Ref<EpisodeControllerProtocol> player_ = player;
};

// A container with a RecordingFlow. The test can set an action runner.
class FlowContainer : public ui::ViewController, public virtual FlowControllerProvider {
public:
    Ref<ActionRunner> actionRunner() override { return runner; }
    Ref<FlowController> flowController() override { return flow; }

    Ref<RecordingFlow> flow = make<RecordingFlow>(this);
    // Null until the test sets it.
    Ref<ActionRunner> runner;
};

}  // namespace quellan
