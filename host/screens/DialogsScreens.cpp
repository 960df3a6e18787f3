/*
 * Builds five samples that each show one dialog over an otherwise plain page. Every entry pairs a
 * name with a function that makes an action. The opener puts a new page into the window first and
 * has the action made and performed later from the main queue, so the page is already the root
 * controller when the dialog comes up. The page itself supplies the flow controller and the action
 * runner that the action is performed with.
 */
#include "host/screens/SampleScreen.h"
#include "host/screens/specimen/Specimen.h"
#include "kit/actions/DialogActions.h"
#include "kit/actions/ShareSheetAction.h"
#include "platform/base/MainQueue.h"
#include "platform/controllers/ViewController.h"
#include "quellan/shell/FlowActionRunner.h"
#include "quellan/shell/RootFlowController.h"

namespace host {

using namespace ui;
using namespace quellan;

namespace {

// Has actions performed as if a place near its top had been tapped.
class DialogsPage : public ViewController, public virtual FlowControllerProvider {
public:
    Ref<FlowController> flowController() override { return flowController_; }
    Ref<ActionRunner> actionRunner() override { return actionRunner_; }

    // The small view has to be part of the page before open() runs, because it is handed to
    // perform() as the origin of the action.
    void loadView() override {
        setView(ui::make<Specimen>());
        view().addSubview(tapped_);
    }

    void open(const Ref<Action>& action) { perform(*this, action, tapped_); }

private:
    // Both helpers receive the page while its members are still being initialised in the order of
    // their declaration, so tapped_ does not exist yet when they are made.
    const Ref<FlowController> flowController_ = ui::make<RootFlowController>(*this, FlowServices());
    const Ref<ActionRunner> actionRunner_ = ui::make<FlowActionRunner>(*this);
    const Ref<View> tapped_ = ui::make<View>(Rect(40, 90, 60, 30));
};

Ref<Action> choice(std::string title, ActionPresentationStyle style = ActionPresentationStyle::none) {
    auto choice = ui::make<Action>();
    choice->title = std::move(title);
    choice->presentationStyle = style;
    return choice;
}

Ref<Action> order() {
    auto sheet = ui::make<SheetAction>();
    sheet->title = "Sort Shows";
    sheet->actions = {choice("By Title", ActionPresentationStyle::checkmark), choice("Recently Updated"),
                      choice("Remove All", ActionPresentationStyle::destructive)};
    return sheet;
}

Ref<Action> share() {
    auto share = ui::make<ShareSheetAction>();
    share->data.items = {"The Last Night Train"};
    return share;
}

Ref<Action> removal() {
    auto alert = ui::make<velmora::AlertAction>();
    alert->title = "Remove Download?";
    alert->message = "The episode can be downloaded again.";
    alert->buttonActions = {choice("Remove")};
    return alert;
}

Ref<Action> feed() {
    auto prompt = ui::make<TextFieldAction>();
    prompt->title = "Add a Podcast";
    prompt->message = "Type the address of its feed.";
    prompt->textfieldPlaceholder = "https://";
    prompt->okButtonTitle = "Add";
    return prompt;
}

Ref<Action> toast() {
    auto toast = ui::make<velmora::AlertAction>();
    toast->style = velmora::AlertActionStyle::toast;
    toast->title = "Added to Your Library";
    toast->message = "New episodes of The Last Night Train are downloaded as they appear.";
    return toast;
}

SampleScreen dialog(std::string name, Ref<Action> (*action)()) {
    constexpr double justBefore = 1;  // the picture: a toast does not stay
    return {std::move(name), [=](Window& window) {
                auto page = ui::make<DialogsPage>();
                window.setRootViewController(page);
                // The inner function copies the reference to the page and the pointer to the
                // maker, so both are still there after the opener has returned. The action is not
                // made before the delay is over.
                MainQueue::after(justBefore, [=] { page->open(action()); });
            }};
}

}  // namespace

std::vector<SampleScreen> dialogsScreens() {
    return {dialog("sheet", order), dialog("share", share), dialog("alert", removal), dialog("prompt", feed),
            dialog("toast", toast)};
}

}  // namespace host
