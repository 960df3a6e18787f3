#pragma once

#include "platform/controllers/ViewController.h"

namespace ui {

class TextField;

enum class AlertStyle { actionSheet, alert };
enum class AlertActionStyle { standard, cancel, destructive };

// A button of a dialog. The dialog is gone when its handler runs.
class AlertAction : public Object {
public:
    using Handler = std::function<void(AlertAction&)>;

    explicit AlertAction(std::optional<std::string> title, AlertActionStyle style = AlertActionStyle::standard,
                         Handler handler = {});

    const std::optional<std::string>& title() const { return title_; }
    AlertActionStyle style() const { return style_; }
    bool isEnabled() const { return isEnabled_; }
    void setEnabled(bool enabled);
    bool isChecked() const { return isChecked_; }
    void setChecked(bool checked);

private:
    friend class AlertController;

    std::optional<std::string> title_;
    AlertActionStyle style_;
    Handler handler_;
    bool isEnabled_ = true;
    bool isChecked_ = false;
    std::function<void()> onChange_;  // the dialog that shows it
};

// A question, or a choice of actions.
class AlertController : public ViewController {
public:
    AlertController(std::optional<std::string> title, std::optional<std::string> message, AlertStyle style);

    AlertStyle style() const { return style_; }
    const std::optional<std::string>& message() const { return message_; }
    const std::vector<Ref<AlertAction>>& actions() const { return actions_; }
    void addAction(Ref<AlertAction> action);
    const std::vector<Ref<TextField>>& textFields() const { return textFields_; }
    void addTextField(const std::function<void(TextField&)>& configure);
    Ref<AlertAction> preferredAction() const { return preferredAction_; }
    void setPreferredAction(Ref<AlertAction> action) { preferredAction_ = std::move(action); }

    void loadView() override;
    void viewDidLayoutSubviews() override;
    void viewDidAppear(bool animated) override;

private:
    void perform(AlertAction& action);

    AlertStyle style_;
    std::optional<std::string> message_;
    std::vector<Ref<AlertAction>> actions_;
    std::vector<Ref<TextField>> textFields_;
    Ref<AlertAction> preferredAction_;
};

}  // namespace ui
