/*
 * Turns dialog actions into alerts, action sheets, text prompts, toasts and share sheets. A dialog
 * is built completely, with its buttons or anchor, before it goes to show(), which has the nearest
 * flow controller present it; a toast presents itself instead. Buttons made with performing() lead
 * back into perform() of this runner, so a choice can open a further dialog. Null choices are
 * skipped.
 */
#include "kit/actions/DialogActions.h"
#include "kit/actions/ShareSheetAction.h"
#include "kit/base/LocalizedString.h"
#include "platform/base/MainQueue.h"
#include "platform/text/TextField.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/shell/ActivityViewController.h"
#include "quellan/shell/FlowActionRunner.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/views/VLToastViewController.h"

namespace quellan {

namespace {

using ui::AlertController;

// Adds a highlighted button that only closes the dialog.
void addCancelButton(AlertController& dialog, std::string_view title = "ACTION_CANCEL") {
    auto cancel = make<ui::AlertAction>(localizedString(title), ui::AlertActionStyle::cancel);
    dialog.addAction(cancel);
    dialog.setPreferredAction(cancel);
}

// Adds an OK button to a dialog without buttons, which could not be closed otherwise.
void addMissingButton(AlertController& dialog) {
    if (dialog.actions().empty()) addCancelButton(dialog, "ACTION_OK");
}

void setAnchor(ui::PopoverPresentationController& popover, const Sender& sender) {
    if (auto item = ui::as<ui::BarButtonItem>(sender)) return popover.setBarButtonItem(item);
    popover.setSourceView(ui::as<ui::View>(sender));
}

}  // namespace

// Without a flow controller the dialog is dropped silently.
void FlowActionRunner::show(Ref<ui::ViewController> dialog) const {
    if (auto flow = flowController())
        flow->show({FlowDestination::ViewController{std::move(dialog)}}, FlowPresentationHints::standard);
}

// The closure owns the runner and the action and has its own copy of the sender, since the button
// is pressed after carryOut() has returned and its references may have ended.
std::function<void(ui::AlertAction&)> FlowActionRunner::performing(const Ref<Action>& action, const Sender& from) {
    return [self = Ref<FlowActionRunner>(this), action, from](ui::AlertAction&) { self->perform(action, from); };
}

void FlowActionRunner::carryOut(const SheetAction& action, const Sender& from) {
    auto sheet = make<AlertController>(action.sheetTitle ? action.sheetTitle : action.title, action.message,
                                       ui::AlertStyle::actionSheet);
    for (const auto& choice : action.actions) {
        if (!choice) continue;
        bool isDestructive = contains(choice->presentationStyle, ActionPresentationStyle::destructive);
        auto style = isDestructive ? ui::AlertActionStyle::destructive : ui::AlertActionStyle::standard;
        auto button = make<ui::AlertAction>(choice->title, style, performing(choice, from));
        button->setChecked(contains(choice->presentationStyle, ActionPresentationStyle::checkmark));
        sheet->addAction(button);
    }
    if (action.isCancelable) addCancelButton(*sheet);
    // Runs last, when it is known whether any button was added: a sheet that is not cancelable and
    // has only null choices gets its OK button here.
    addMissingButton(*sheet);
    setAnchor(*sheet->popoverPresentationController(), from);
    show(sheet);
}

void FlowActionRunner::carryOut(const AlertAction& action, const Sender& from) {
    if (action.style == AlertActionStyle::toast) {
        return make<VLToastViewController>(action.title, action.message, bundleImage("ToastExclamation"))->present();
    }
    auto alert = make<AlertController>(action.title, action.message, ui::AlertStyle::alert);
    // An alert without choices gets no cancel button even if it is cancelable, because
    // addMissingButton() then gives it a single OK button.
    if (action.isCancelable && !action.buttonActions.empty()) addCancelButton(*alert);
    for (const auto& choice : action.buttonActions) {
        if (!choice) continue;
        alert->addAction(
            make<ui::AlertAction>(choice->title, ui::AlertActionStyle::standard, performing(choice, from)));
    }
    addMissingButton(*alert);
    show(alert);
}

void FlowActionRunner::carryOut(const TextFieldAction& action, const Sender&) {
    auto prompt = make<AlertController>(action.title, action.message, ui::AlertStyle::alert);
    Ref<ui::TextField> field;
    // The closure has to run within this call: field is copied into the confirm handler below, and
    // a null copy would be dereferenced there.
    prompt->addTextField([&](ui::TextField& added) {
        added.setPlaceholder(ui::AttributedString(action.textfieldPlaceholder));
        added.setKeyboard(action.keyboardStyle == KeyboardStyle::url ? ui::KeyboardKind::url
                                                                     : ui::KeyboardKind::standard);
        field = added;
    });
    auto confirm = [field, closure = action.okClosure](ui::AlertAction&) {
        // The text is read at once, while the rest waits in the main queue until this handler has
        // returned. An empty text reaches the closure as nullopt, and "abc" as "abc".
        ui::MainQueue::post([field, closure, text = field->text()] {
            field->resignFirstResponder();
            if (closure) closure(text.empty() ? std::nullopt : std::optional(text));
        });
    };
    prompt->addAction(make<ui::AlertAction>(action.okButtonTitle, ui::AlertActionStyle::standard, confirm));
    if (action.isCancelable) addCancelButton(*prompt);
    show(prompt);
}

void FlowActionRunner::carryOut(const ShareSheetAction& action, const Sender& from) {
    auto source = ui::as<ui::View>(from);
    // The popover needs a view to point at, so any other sender opens nothing.
    if (!source) return;
    auto sheet = make<ActivityViewController>(action.data);
    auto* popover = sheet->popoverPresentationController();
    popover->setSourceView(source);
    // An empty rectangle makes the popover point at the middle of the view: bounds of 100 by 40
    // from the origin give the point (50, 20).
    popover->setSourceRect({source->bounds().center(), {}});
    show(sheet);
}

}  // namespace quellan
