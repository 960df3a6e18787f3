/*
 * Fills in the dialog of an HTTP template action like a user and checks which action then reaches
 * the runner. A test sets up `report`, calls open() to present the dialog and fetch it into
 * `alert`, and ends with choose(), which taps a button and drops the dialog. Between the two,
 * `alert` is valid; outside them it is null.
 */
#include "quellan/shell/HttpTemplateController.h"

#include "tests/support/RunnerTest.h"

namespace quellan {
namespace {

using Place = HttpTemplateParameter::Place;

struct HttpTemplateControllerTest : RunnerTest {
    HttpTemplateControllerTest() {
        report->title = "Report a Problem";
        report->request.url = url("https://store.example/report");
        report->failureAction = make<Action>();
    }

    void open() {
        make<HttpTemplateController>(above->runner, report, sender)->present(*flow);
        ui::MainQueue::runFor(1);
        Ref<ui::ViewController> page = above->presentedViewController();
        alert = ui::as<ui::AlertController>(page);
    }
    // Text goes to whichever field has the focus, so the field must become first responder first.
    void type(size_t field, std::string_view text) {
        alert->textFields()[field]->becomeFirstResponder();
        ui::Window::insertText(text);
    }
    bool isOkEnabled() const { return alert->preferredAction()->isEnabled(); }
    void choose(const std::string& title) {
        tap(*label(alert->view(), title));
        ui::MainQueue::runFor(1);
        alert = nullptr;
    }

    const Ref<HttpTemplateAction> report = make<HttpTemplateAction>();
    Ref<ui::AlertController> alert;
};

TEST_F(HttpTemplateControllerTest, RequiredFieldsMustBeFilledIn) {
    report->parameters = {{.name = "name"},
                          {.name = "email", .inputKind = HttpTemplateParameter::InputKind::email, .isRequired = true},
                          {.name = "code", .lengthLimit = 5}};
    open();
    EXPECT_EQ(takeCalls(), (std::vector<std::string>{"show dialog modally"}));
    EXPECT_EQ(alert->textFields()[1]->keyboard(), ui::KeyboardKind::email);
    type(0, "Ada");
    EXPECT_FALSE(isOkEnabled());
    type(1, "a");
    EXPECT_TRUE(isOkEnabled());
    // Removes the only letter of the required field, which disables OK again.
    ui::Window::deleteBackward();
    EXPECT_FALSE(isOkEnabled());
    type(1, "ada@trains.example");

    type(2, "12345");  // texts must be shorter than the limit
    EXPECT_EQ(alert->textFields()[2]->text(), "");
    // The emoji counts as two UTF-16 units, so this text has length 4 and fits below 5. One more
    // digit makes 5 and is refused, although that would be only four characters.
    type(2, "12😀");
    EXPECT_EQ(alert->textFields()[2]->text(), "12😀");
    type(2, "3");
    EXPECT_EQ(alert->textFields()[2]->text(), "12😀");

    choose("OK");
    ASSERT_EQ(above->runner->performed.size(), 1u);
    // The query is sorted by name, not in the order of the parameters, and the emoji is encoded as
    // its four UTF-8 bytes.
    auto request = ui::as<HttpAction>(above->runner->performed[0])->request;
    EXPECT_EQ(request.url.text(),
              "https://store.example/report?code=12%F0%9F%98%80&email=ada%40trains.example&name=Ada");
    EXPECT_EQ(above->runner->sender, sender);
}

TEST_F(HttpTemplateControllerTest, AnInvalidRequestPerformsTheFailureAction) {
    open();  // a dialog without text fields
    EXPECT_TRUE(isOkEnabled());
    choose("Cancel");
    // Cancel performs nothing, not even the failure action.
    EXPECT_TRUE(above->runner->performed.empty());

    report->parameters = {{.name = "X-Name", .place = Place::header}};
    open();
    // A line break cannot be part of a header value, so no request can be created from this text.
    // The failure action is then performed in its place, with the original sender.
    alert->textFields()[0]->setText("Ada\r\nX-Admin: 1");
    ui::OutputCapture output;
    choose("OK");
    ASSERT_FALSE(output.logged().empty());
    EXPECT_TRUE(output.logged()[0].starts_with("Error: Could not create HTTP action, reason: "));
    EXPECT_EQ(above->runner->performed, (std::vector{report->failureAction}));
    EXPECT_EQ(above->runner->sender, sender);
}

}  // namespace
}  // namespace quellan
