#pragma once

#include "kit/actions/ActionRunner.h"
#include "kit/actions/HttpTemplateAction.h"
#include "platform/controllers/AlertController.h"
#include "platform/text/TextField.h"
#include "quellan/flow/FlowController.h"

namespace quellan {

// Asks the user for the missing parameters of a request, each in a text field, and then performs the request. Retained
// by its dialog.
class HttpTemplateController : public ui::Object, public virtual ui::TextFieldDelegate {
public:
    HttpTemplateController(Ref<ActionRunner> actionRunner, Ref<const HttpTemplateAction> templateAction,
                           Sender actionSender);

    void present(FlowController& flowController);

    bool shouldChange(ui::TextField& field, ui::TextRange range, const std::string& replacement) override;

private:
    void addTextField(ui::AlertController& alert, const HttpTemplateParameter& parameter);
    const HttpTemplateParameter& parameterOf(const ui::TextField& field) const;
    void updateOkActionEnabled();
    void performTemplateAction();

    const Ref<ActionRunner> actionRunner_;
    const Ref<const HttpTemplateAction> templateAction_;
    const Sender actionSender_;
    std::vector<Ref<ui::TextField>> textFields_;  // in the order of the parameters; each field's tag is its index
    Weak<ui::AlertAction> okAction_;
};

}  // namespace quellan
