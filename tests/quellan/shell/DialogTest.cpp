/*
 * Performs dialog, prompt, toast and share actions from the container's view and checks what
 * FlowActionRunner presents and what a tapped button does. A dialog is presented on the controller
 * above, and a chosen action that the runner does not carry out itself arrives in above->runner,
 * where the tests read performed and sender. Dialogs open and close over time, so open() and
 * choose() run the main queue for a second before the result is read.
 */
#include "kit/actions/DialogActions.h"
#include "kit/actions/ShareSheetAction.h"
#include "platform/controllers/AlertController.h"
#include "platform/services/ActivityViewController.h"
#include "platform/services/Pasteboard.h"
#include "platform/text/TextField.h"
#include "quellan/shell/FlowActionRunner.h"
#include "quellan/views/VLToastViewController.h"
#include "tests/support/RunnerTest.h"

namespace quellan {
namespace {

using Texts = std::vector<std::string>;

struct DialogTest : RunnerTest {
    DialogTest() { container->runner = make<FlowActionRunner>(container); }

    // A plain Action, which FlowActionRunner passes on, so choosing it leaves a trace in
    // above->runner.
    static Ref<Action> choice(std::string title, ActionPresentationStyle style = ActionPresentationStyle::none) {
        auto choice = make<Action>();
        choice->title = std::move(title);
        choice->presentationStyle = style;
        return choice;
    }

    // Empty if the action presents no dialog, which SharedItemsDependOnTheActivity relies on.
    Ref<ui::AlertController> open(const Ref<Action>& action, const Sender& from = nullptr) {
        perform(container->view(), action, from);
        ui::MainQueue::runFor(1);
        return shown();
    }
    Ref<ui::AlertController> shown() {
        Ref<ui::ViewController> page = above->presentedViewController();
        return ui::as<ui::AlertController>(page);
    }
    void choose(const std::string& title) {
        tap(*label(shown()->view(), title));
        ui::MainQueue::runFor(1);
    }

    // The titles of the buttons: "-" before destructive ones, "(…)" around the one that cancels, "*" after the
    // preferred one, "+" after those with a checkmark.
    static Texts buttons(const ui::AlertController& dialog) {
        Texts texts;
        for (const auto& button : dialog.actions()) {
            // Each button needs a title here. Marks are added in a fixed order: a destructive
            // Remove with a checkmark becomes "-Remove", then "-Remove+"; a preferred Cancel
            // becomes "(Cancel)", then "(Cancel)*".
            std::string text = *button->title();
            if (button->style() == ui::AlertActionStyle::destructive) text = "-" + text;
            if (button->style() == ui::AlertActionStyle::cancel) text = "(" + text + ")";
            if (button->isChecked()) text += "+";
            if (button == dialog.preferredAction()) text += "*";
            texts.push_back(text);
        }
        return texts;
    }
};

TEST_F(DialogTest, DialogsHaveAButtonForEachAction) {
    using enum ActionPresentationStyle;
    auto sheet = [](std::vector<Ref<Action>> actions, bool isCancelable) {
        return action<SheetAction>([&](auto& sheet) {
            sheet.actions = std::move(actions);
            sheet.isCancelable = isCancelable;
        });
    };
    auto alert = [](std::vector<Ref<Action>> actions, bool isCancelable) {
        return action<AlertAction>([&](auto& alert) {
            alert.buttonActions = std::move(actions);
            alert.isCancelable = isCancelable;
        });
    };
    // Used in a sheet and in an alert: the sheet shows both styles as "-Remove+", the alert shows
    // neither.
    auto remove = choice("Remove", destructive | checkmark);
    struct Case {
        Ref<Action> action;
        Texts buttons;
    };
    // Null entries are skipped. If no button is left, an OK button is added, even where
    // isCancelable is false, since the dialog would have no button to close it otherwise. Cancel
    // comes last in a sheet and first in an alert.
    for (const Case& each :
         {Case{sheet({choice("Play"), remove}, true), {"Play", "-Remove+", "(Cancel)*"}},
          Case{sheet({choice("Play", checkmark), nullptr}, false), {"Play+"}}, Case{sheet({}, false), {"(OK)*"}},
          Case{alert({nullptr, remove}, true), {"(Cancel)*", "Remove"}},
          Case{alert({choice("Retry")}, false), {"Retry"}}, Case{sheet({nullptr}, false), {"(OK)*"}},
          Case{alert({}, true), {"(OK)*"}}, Case{alert({}, false), {"(OK)*"}}}) {
        auto dialog = open(each.action);
        EXPECT_EQ(buttons(*dialog), each.buttons);
        // Frees the controller above for the next case.
        above->dismiss(false);
    }
}

TEST_F(DialogTest, ButtonsPerformTheirActionsForTheSameSender) {
    auto sheet = make<SheetAction>();
    sheet->title = "Sort by";
    sheet->actions = {choice("Title"), choice("Date")};
    auto dialog = open(sheet, sender);
    EXPECT_EQ(dialog->title(), "Sort by");
    EXPECT_EQ(dialog->popoverPresentationController()->sourceView(), sender);
    choose("Date");
    EXPECT_EQ(above->runner->performed, (std::vector{sheet->actions[1]}));
    EXPECT_EQ(above->runner->sender, sender);

    auto more = make<ui::BarButtonItem>("More");
    // sheetTitle heads the dialog in place of title, which still labels a button that opens the
    // sheet, as Remove does below.
    sheet->sheetTitle = "Order";
    dialog = open(sheet, more);
    EXPECT_EQ(dialog->title(), "Order");
    EXPECT_EQ(dialog->popoverPresentationController()->barButtonItem(), more);
    choose("Cancel");
    // Still the Date action alone: Cancel performs nothing.
    EXPECT_EQ(above->runner->performed.size(), 1u);

    auto alert = make<AlertAction>();
    alert->message = "It can be downloaded again.";
    alert->buttonActions = {sheet};
    sheet->title = "Remove";
    open(alert);
    choose("Remove");  // opens the next dialog
    ASSERT_TRUE(shown());
    EXPECT_EQ(shown()->title(), "Order");
}

TEST_F(DialogTest, APromptReturnsItsTextWhenConfirmed) {
    std::vector<std::optional<std::string>> answers;
    auto prompt = make<TextFieldAction>();
    prompt->textfieldPlaceholder = "https://";
    prompt->keyboardStyle = KeyboardStyle::url;
    prompt->okButtonTitle = "ACTION_OK";  // shown as it is, although it is the key of a localized text
    prompt->okClosure = [&](auto text) { answers.push_back(text); };

    auto dialog = open(prompt);
    EXPECT_EQ(buttons(*dialog), (Texts{"ACTION_OK", "(Cancel)*"}));
    EXPECT_EQ(dialog->textFields()[0]->keyboard(), ui::KeyboardKind::url);
    // Confirming an untouched field gives an empty optional, not an empty string.
    choose("ACTION_OK");
    open(prompt);
    // No tap on the field comes first, so the prompt must have given it the focus.
    ui::Window::insertText("feed");
    choose("ACTION_OK");
    open(prompt);
    ui::Window::insertText("feed");
    choose("Cancel");
    // Three prompts, two answers: Cancel does not call okClosure.
    EXPECT_EQ(answers, (std::vector<std::optional<std::string>>{{}, "feed"}));
    EXPECT_FALSE(ui::Responder::firstResponder());
}

TEST_F(DialogTest, AToastDoesNotAffectDialogs) {
    auto toast = make<AlertAction>();
    toast->style = AlertActionStyle::toast;
    toast->title = "Saved";
    perform(container->view(), toast, nullptr);
    EXPECT_EQ(takeCalls(), Texts{});
    ui::MainQueue::runFor(0.5);
    EXPECT_EQ(ui::Window::all().size(), 2u);

    auto alert = make<AlertAction>();
    alert->buttonActions = {choice("Go on")};
    open(alert);
    // open() has run the queue for one second and this adds another, so with the half second above
    // the toast is 2.5 seconds old. Its window is gone while the dialog stays.
    ui::MainQueue::runFor(1);
    EXPECT_EQ(ui::Window::all().size(), 1u);
    ASSERT_TRUE(shown());
    choose("Go on");
    EXPECT_EQ(above->runner->performed.size(), 1u);
}

TEST_F(DialogTest, SharedItemsDependOnTheActivity) {
    auto share = make<ShareSheetAction>();
    share->data.items = {ShareSheetData::Link{url("https://podcasts.example/show/7"), url("https://pod.example/7")},
                         "Night Trains"};
    // Without a sender no sheet is presented.
    EXPECT_FALSE(open(share));
    auto sheet = ui::as<ui::ActivityViewController>(open(share, sender));
    ASSERT_TRUE(sheet);
    EXPECT_EQ(sheet->popoverPresentationController()->sourceRect(), ui::Rect(30, 10, 0, 0));
    EXPECT_EQ(buttons(*sheet), (Texts{"Copy Link", "Mail", "(Cancel)"}));

    struct Case {
        std::optional<std::string> activity;
        Texts items;
    };
    const std::string full = "https://podcasts.example/show/7", brief = "https://pod.example/7", text = "Night Trains";
    // Copying drops the text by giving an empty string, and a message gets the brief link; the
    // others, including no activity at all, get the full link and the text.
    for (const Case& each : {Case{{}, {full, text}}, Case{"mail", {full, text}}, Case{"nearbySharing", {full, text}},
                             Case{"copy", {full, ""}}, Case{"message", {brief, text}}}) {
        Texts items;
        for (const auto& provider : sheet->providers()) {
            provider->setActivityType(each.activity);
            items.push_back(provider->item());
        }
        EXPECT_EQ(items, each.items);
    }
    // The loop left the providers at "message", which gives the brief link. The full one on the
    // pasteboard shows that the button sets the activity itself.
    choose("Copy Link");
    EXPECT_EQ(ui::Pasteboard::general().text(), full);
}

}  // namespace
}  // namespace quellan
