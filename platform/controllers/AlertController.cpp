/*
 * Collects the title, message, text fields and actions of a dialog and shows them in an AlertView
 * once loadView() has made one. Later additions go through update(), which fills the view anew. A
 * tap on a button, Return in the last field and cancel() all end in perform(), which dismisses the
 * dialog and then calls the action's handler. The style decides between an alert's presentation
 * and that of an action sheet.
 */
#include "platform/controllers/AlertController.h"

#include <algorithm>

#include "platform/controllers/AlertPresentation.h"
#include "platform/controllers/AlertView.h"
#include "platform/text/TextField.h"
#include "platform/views/Window.h"

namespace ui {

// Return moves to the next field. In the last field, it performs the first action for which onlyCloses() is false.
class AlertController::Field : public TextField {
public:
    explicit Field(AlertController& dialog) : dialog_(dialog) {}

protected:
    void finishLine() override {
        if (auto dialog = dialog_.lock()) dialog->finishField(*this);
    }

private:
    // Weak, since the dialog retains its fields.
    Weak<AlertController> dialog_;
};

AlertAction::AlertAction(std::optional<std::string> title, AlertActionStyle style, Handler handler)
    : title_(std::move(title)), style_(style), handler_(std::move(handler)) {}

void AlertAction::setEnabled(bool enabled) {
    isEnabled_ = enabled;
    notifyObservers();
}

void AlertAction::setChecked(bool checked) {
    isChecked_ = checked;
    notifyObservers();
}

Subscription AlertAction::observeChanges(std::function<void()> handler) { return observers_.add(std::move(handler)); }

void AlertAction::notifyObservers() {
    for (const auto& handler : observers_.current()) handler();
}

AlertController::AlertController(std::optional<std::string> title, std::optional<std::string> message, AlertStyle style)
    : style_(style), message_(std::move(message)) {
    ViewController::setTitle(std::move(title));
}

// Content.

void AlertController::setTitle(std::optional<std::string> title) {
    ViewController::setTitle(std::move(title));
    update();
}

void AlertController::addAction(Ref<AlertAction> action) {
    actions_.push_back(std::move(action));
    update();
}

void AlertController::addTextField(const std::function<void(TextField&)>& configure) {
    auto field = make<Field>(*this);
    field->setFont(Font::preferred(TextStyle::body, traitCollection()));
    textFields_.push_back(field);
    // The field is already in textFields() here and has its usual font, which configure can
    // replace.
    if (configure) configure(*field);
    update();
}

void AlertController::setPreferredAction(Ref<AlertAction> action) {
    preferredAction_ = std::move(action);
    update();
}

void AlertController::loadView() {
    alertView_ = make<AlertView>(style_);
    setView(alertView_);
    update();
}

void AlertController::update() {
    // Before loadView() there is nothing to fill. It calls update() itself and so catches up.
    if (!alertView_) return;
    alertView_->showTexts(title(), message_, textFields_);
    alertView_->showActions(actions_, preferredAction_, [this](AlertAction& action) { perform(action); });
    preferredContentSizeDidChange();
}

// The width grows with the text size, so that a line has room for about the same number of words.
Size AlertController::preferredContentSize() const {
    constexpr double usualWidth = 280, usualText = 16, widest = 1.5;
    // A body text of 16 points or less gives a width of 280, one of 20 gives 350, and from 24 on
    // it stays at 420.
    double growth = Font::preferred(TextStyle::body, traitCollection()).pointSize / usualText;
    return view().sizeThatFits({usualWidth * std::clamp(growth, 1.0, widest), unlimited});
}

// Presentation and actions.

PopoverPresentationController* AlertController::popoverPresentationController() {
    if (style_ == AlertStyle::alert) return ViewController::popoverPresentationController();
    // Made once and kept, so that what a caller sets on it before the presentation applies to the
    // one that makePresentationController() returns.
    if (!actionSheet_) actionSheet_ = make<ActionSheetPresentationController>(*this);
    return actionSheet_.get();
}

Ref<PresentationController> AlertController::makePresentationController(ViewController& presenter) {
    if (style_ == AlertStyle::actionSheet) return popoverPresentationController();
    return make<AlertPresentationController>(*this, presenter);
}

void AlertController::viewWillAppear(bool animated) {
    ViewController::viewWillAppear(animated);
    // Lets the dialog be answered again when it is shown a second time.
    isAnswered_ = false;
}

void AlertController::viewDidAppear(bool animated) {
    ViewController::viewDidAppear(animated);
    if (textFields_.empty()) return;
    textFields_.front()->becomeFirstResponder();
    view().setNeedsLayout();  // scrolls to the field
}

void AlertController::cancel() {
    auto action = std::ranges::find(actions_, AlertActionStyle::cancel, &AlertAction::style);
    if (action == actions_.end()) action = std::ranges::find_if(actions_, &AlertAction::onlyCloses);
    // With neither, the dialog stays open.
    if (action != actions_.end()) perform(**action);
}

void AlertController::finishField(const Field& field) {
    if (textFields_.back() != &field) return Window::editNextField();
    auto action = std::ranges::find_if_not(actions_, &AlertAction::onlyCloses);
    if (action != actions_.end()) perform(**action);
}

void AlertController::perform(AlertAction& action) {
    // The order matters: a disabled action returns before isAnswered_ is set, so another can still
    // be chosen. After that, a second tap during the dismissal is ignored.
    if (!action.isEnabled() || std::exchange(isAnswered_, true)) return;
    // The Refs keep the dialog, its fields and the action alive until the handler has run.
    dismiss(true, [self = Ref<AlertController>(this), action = Ref<AlertAction>(action)] {
        if (auto handler = action->handler_) handler(*action);
    });
}

}  // namespace ui
