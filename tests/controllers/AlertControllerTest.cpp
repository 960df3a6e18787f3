#include "platform/controllers/AlertController.h"

#include "platform/text/Keyboard.h"
#include "platform/text/Label.h"
#include "platform/text/TextField.h"
#include "tests/controllers/RecordedPage.h"

namespace ui {

class AlertControllerTest : public PageTest {
protected:
    AlertControllerTest() { window->setRootViewController(root); }
    ~AlertControllerTest() override { Keyboard::setHeight(0); }

    Ref<AlertAction> action(std::string title, AlertActionStyle style = AlertActionStyle::standard) {
        return make<AlertAction>(title, style, [this, title](AlertAction&) {
            record.push_back(title + (root->presentedViewController() ? " before the end" : ""));
        });
    }

    void present(const Ref<AlertController>& alert) {
        root->present(alert, true);
        MainQueue::runFor(1);
        told();
    }

    static Point place(const ViewController& alert, const std::string& text) {
        return middle(*label(alert.view(), text));
    }

    const Ref<RecordedPage> root = page("root");
};

TEST_F(AlertControllerTest, AHandlerRunsAfterTheDialogWasDismissed) {
    Weak<AlertController> freed;
    {
        auto alert = make<AlertController>("Remove?", "It can be downloaded again.", AlertStyle::alert);
        auto disabled = action("Keep");
        alert->addAction(action("Cancel", AlertActionStyle::cancel));
        alert->addAction(disabled);
        alert->addAction(action("Remove", AlertActionStyle::destructive));
        disabled->setEnabled(false);
        present(alert);
        EXPECT_TRUE(root->isAppeared());
        EXPECT_LT(place(*alert, "Keep").y, place(*alert, "Remove").y);
        EXPECT_LT(place(*alert, "Remove").y, place(*alert, "Cancel").y);

        tap(place(*alert, "Keep"));
        MainQueue::runFor(1);
        EXPECT_EQ(root->presentedViewController(), alert.get());
        Point remove = place(*alert, "Remove");
        tap(remove);
        tap(remove);
        alert->cancel();
        freed = alert;
    }
    EXPECT_EQ(told(), Record{});
    MainQueue::runFor(1);
    EXPECT_EQ(told(), Record{"Remove"});
    EXPECT_FALSE(freed.lock());
}

TEST_F(AlertControllerTest, AHandlerCanReadTheTextFields) {
    auto alert = make<AlertController>("New Station", std::nullopt, AlertStyle::alert);
    alert->addTextField({});
    alert->addAction(make<AlertAction>(
        "Save", AlertActionStyle::standard, [this, dialog = Weak<AlertController>(alert)](AlertAction&) {
            auto question = dialog.lock();
            record.push_back(question ? question->textFields().front()->text() : "nobody knows");
        }));
    present(alert);
    Weak<AlertController> freed = std::exchange(alert, nullptr);
    Window::insertText("Mornings");
    Window::pressReturn();
    MainQueue::runFor(1);
    EXPECT_EQ(told(), Record{"Mornings"});
    EXPECT_FALSE(freed.lock());
}

TEST_F(AlertControllerTest, ATapOutsideAnActionSheetCancelsIt) {
    struct Case {
        Size screen;
        InterfaceIdiom idiom;
        Rect frame;
    };
    auto source = make<View>(Rect(0, 100, 40, 40));
    root->view().addSubview(source);
    for (const Case& each : {Case{{375, 667}, InterfaceIdiom::phone, {8, 557, 359, 102}},
                             Case{{1024, 768}, InterfaceIdiom::tablet, {10, 152, 280, 102}}}) {
        Screen::main().setBounds({{}, each.screen});
        Device::current().setIdiom(each.idiom);
        auto sheet = make<AlertController>(std::nullopt, std::nullopt, AlertStyle::actionSheet);
        sheet->popoverPresentationController()->setSourceView(source);
        sheet->addAction(action("Play"));
        present(sheet);
        EXPECT_TRUE(root->isAppeared());
        tap({5, 30});
        MainQueue::runFor(1);
        EXPECT_EQ(root->presentedViewController(), sheet.get());

        sheet->addAction(action("Cancel", AlertActionStyle::cancel));
        MainQueue::runFor(1);
        EXPECT_EQ(convertRect(sheet->view().bounds(), &sheet->view(), nullptr), each.frame);
        tap({5, 30});
        MainQueue::runFor(1);
        EXPECT_EQ(told(), Record{"Cancel"});
    }
}

TEST_F(AlertControllerTest, AnAlertWithTextFieldsIsAboveTheKeyboard) {
    constexpr double keyboard = 300;
    Keyboard::setHeight(keyboard);
    auto alert = make<AlertController>("Add a Podcast", std::nullopt, AlertStyle::alert);
    alert->addTextField([](TextField& field) { field.setText("https://"); });
    alert->addAction(action("Add"));
    present(alert);
    Window::insertText("a");
    EXPECT_EQ(alert->textFields().front()->text(), "https://a");
    EXPECT_LT(place(*alert, "Add").y, window->bounds().height - keyboard);

    auto& field = *alert->textFields().front();
    Font former = field.font();
    ContentSizePreference::shared().setCategory(ContentSizeCategory::accessibilityLarge);
    MainQueue::runFor(1);
    EXPECT_GT(field.font().pointSize, 1.5 * former.pointSize);
    EXPECT_GE(field.bounds().height, field.font().lineHeight());

    told();
    tap(place(*alert, "Add"));
    MainQueue::runFor(1);
    EXPECT_EQ(told(), Record{"Add"});
    EXPECT_FALSE(Responder::firstResponder());
}

TEST_F(AlertControllerTest, ADialogHandlesReturnAndEscape) {
    auto below = make<TextField>(Rect(0, 100, 200, 40));
    root->view().addSubview(below);
    below->becomeFirstResponder();
    for (bool isAnswered : {true, false}) {
        auto alert = make<AlertController>("Sign In", std::nullopt, AlertStyle::alert);
        alert->addTextField({});
        alert->addTextField({});
        alert->addAction(make<AlertAction>("Not Now"));
        alert->addAction(action("Sign In"));
        present(alert);
        Window::insertText("robin");
        Window::pressReturn();
        Window::insertText("secret");
        Window::editNextField();
        Window::insertText("!");
        Window::editPreviousField();
        EXPECT_EQ(alert->textFields().front()->text(), "robin!");
        EXPECT_EQ(alert->textFields().back()->text(), "secret");
        isAnswered ? Window::pressReturn() : Window::pressEscape();
        MainQueue::runFor(1);
        EXPECT_EQ(told(), isAnswered ? Record{"Sign In"} : Record{});
        EXPECT_FALSE(root->presentedViewController());
    }
    EXPECT_EQ(below->text(), "");
}

}  // namespace ui
