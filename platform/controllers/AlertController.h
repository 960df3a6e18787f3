#pragma once

#include "platform/controllers/InputPage.h"
#include "platform/controllers/ViewController.h"

namespace ui {

class AlertView;
class TextField;

enum class AlertStyle { actionSheet, alert };
enum class AlertActionStyle { standard, cancel, destructive };

// A button of a dialog. Its handler runs after the dialog was dismissed and can still read the text fields. It must
// hold the dialog by a Weak, since the dialog retains the handler.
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
    [[nodiscard]] Subscription observeChanges(std::function<void()> handler);

private:
    friend class AlertController;

    void notifyObservers();
    bool onlyCloses() const { return style_ == AlertActionStyle::cancel || !handler_; }

    std::optional<std::string> title_;
    AlertActionStyle style_;
    Handler handler_;
    bool isEnabled_ = true;
    bool isChecked_ = false;
    HandlerList<> observers_;
};

// A dialog: an alert, or a list of actions at the bottom of a compact window and in a popover elsewhere.
class AlertController : public ViewController, public InputPage {
public:
    AlertController(std::optional<std::string> title, std::optional<std::string> message, AlertStyle style);

    AlertStyle style() const { return style_; }
    const std::optional<std::string>& message() const { return message_; }
    const std::vector<Ref<AlertAction>>& actions() const { return actions_; }
    void addAction(Ref<AlertAction> action);
    const std::vector<Ref<TextField>>& textFields() const { return textFields_; }
    void addTextField(const std::function<void(TextField&)>& configure);
    Ref<AlertAction> preferredAction() const { return preferredAction_; }
    void setPreferredAction(Ref<AlertAction> action);

    void cancel();  // performs the cancel action, else the first action without a handler, if any

    bool hasUnsentInput() const override { return true; }  // a dialog always waits for the user's choice

    void setTitle(std::optional<std::string> title) override;
    Size preferredContentSize() const override;
    PopoverPresentationController* popoverPresentationController() override;
    void loadView() override;
    void viewWillAppear(bool animated) override;
    void viewDidAppear(bool animated) override;

protected:
    Ref<PresentationController> makePresentationController(ViewController& presenter) override;

private:
    class Field;

    void update();
    void perform(AlertAction& action);
    void finishField(const Field& field);

    AlertStyle style_;
    std::optional<std::string> message_;
    std::vector<Ref<AlertAction>> actions_;
    std::vector<Ref<TextField>> textFields_;
    Ref<AlertAction> preferredAction_;
    Ref<AlertView> alertView_;
    Ref<PopoverPresentationController> actionSheet_;
    bool isAnswered_ = false;
};

}  // namespace ui
