/*
 * Shows a dialog with one text field per parameter of a request template, and performs the request
 * made from the entered texts. present() builds the dialog and shows it modally; from then on,
 * each edit decides anew whether OK is enabled. OK leads to performTemplateAction(), which hands
 * either the finished request or the template's failure action to the action runner. Cancel
 * performs nothing.
 */
#include "quellan/shell/HttpTemplateController.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "kit/base/VLKLog.h"
#include "platform/base/Text.h"
#include "quellan/flow/FlowDestination.h"

namespace quellan {

namespace {

ui::KeyboardKind keyboard(HttpTemplateParameter::InputKind kind) {
    switch (kind) {
        case HttpTemplateParameter::InputKind::email:
            return ui::KeyboardKind::email;
        case HttpTemplateParameter::InputKind::phone:
            return ui::KeyboardKind::phone;
        case HttpTemplateParameter::InputKind::decimal:
            return ui::KeyboardKind::decimal;
        default:
            return ui::KeyboardKind::standard;
    }
}

}  // namespace

HttpTemplateController::HttpTemplateController(Ref<ActionRunner> actionRunner,
                                               Ref<const HttpTemplateAction> templateAction, Sender actionSender)
    : actionRunner_(std::move(actionRunner)),
      templateAction_(std::move(templateAction)),
      actionSender_(std::move(actionSender)) {}

void HttpTemplateController::present(FlowController& flowController) {
    auto alert = make<ui::AlertController>(templateAction_->title, templateAction_->message, ui::AlertStyle::alert);
    alert->addAction(make<ui::AlertAction>(localizedString("ACTION_CANCEL")));
    // The closure's strong reference keeps this object alive as long as the action exists. In
    // return, okAction_ is weak, so that the two do not retain each other.
    auto ok = make<ui::AlertAction>(
        localizedString("ACTION_OK"), ui::AlertActionStyle::standard,
        [self = Ref<HttpTemplateController>(this)](ui::AlertAction&) { self->performTemplateAction(); });
    alert->addAction(ok);
    alert->setPreferredAction(ok);
    okAction_ = ok;

    // The fields must exist and okAction_ must be set before the first check: a required parameter
    // whose field is still empty makes the dialog start with OK disabled.
    for (const auto& parameter : templateAction_->parameters) addTextField(*alert, parameter);
    updateOkActionEnabled();
    flowController.show({FlowDestination::ViewController{alert}}, {.context = FlowPresentationContext::presentModal});
}

void HttpTemplateController::addTextField(ui::AlertController& alert, const HttpTemplateParameter& parameter) {
    alert.addTextField([&](ui::TextField& field) {
        // The tag is taken before the field is appended, so the first field gets 0 and the third
        // gets 2, the indexes of their parameters.
        field.setTag(int(textFields_.size()));
        if (parameter.placeholder) field.setPlaceholder(ui::AttributedString(*parameter.placeholder));
        field.setKeyboard(keyboard(parameter.inputKind));
        field.setDelegate(this);
        field.addTarget(this, ui::ControlEvent::editingChanged, [this](ui::Control&) { updateOkActionEnabled(); });
        textFields_.push_back(field);
    });
}

// Accepts only fields set up by addTextField(): the tag is used as an index without a range check.
const HttpTemplateParameter& HttpTemplateController::parameterOf(const ui::TextField& field) const {
    return templateAction_->parameters[size_t(field.tag())];
}

// One empty required field is enough to disable OK. Empty optional fields do not count.
void HttpTemplateController::updateOkActionEnabled() {
    bool lacksText = std::ranges::any_of(
        textFields_, [this](const auto& field) { return parameterOf(*field).isRequired && field->text().empty(); });
    if (auto ok = okAction_.lock()) ok->setEnabled(!lacksText);
}

bool HttpTemplateController::shouldChange(ui::TextField& field, ui::TextRange range, const std::string& replacement) {
    auto limit = parameterOf(field).lengthLimit;
    if (!limit) return true;
    std::string text = field.text();
    text.replace(range.start, range.length, replacement);
    return ui::utf16Length(text) < size_t(std::max(*limit, 0));
}

void HttpTemplateController::performTemplateAction() {
    HttpTemplateSubstitutions substitutions;
    for (const auto& field : textFields_) substitutions.setParameter(field->text(), parameterOf(*field));

    auto made = templateAction_->makeHttpAction(substitutions);
    Ref<Action> next;
    if (auto* action = std::get_if<Ref<HttpAction>>(&made)) {
        next = *action;
    } else {
        // No request could be made from the texts, so the failure action is performed in its
        // place.
        VLKLog("Could not create HTTP action, reason: " + std::get<Ref<ui::Error>>(made)->description(),
               LogType::error);
        next = templateAction_->failureAction;
    }
    actionRunner_->perform(next, actionSender_, ActionRunner::Origin::followUp);
}

}  // namespace quellan
