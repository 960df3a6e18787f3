#pragma once

#include <functional>

#include "kit/actions/Action.h"

namespace velmora {

// Sheets and alerts without actions get a Cancel or an OK button, so that the user can close them.

struct SheetAction : Action {
    std::optional<std::string> sheetTitle, message;
    std::vector<Ref<Action>> actions;
    bool isCancelable = true;
};

// A toast shows an exclamation mark. For another image, use quellan::VLToastViewController.
enum class AlertActionStyle { alert, toast };

struct AlertAction : Action {
    AlertActionStyle style = AlertActionStyle::alert;
    std::string message;
    std::vector<Ref<Action>> buttonActions;
    bool isCancelable = true;
};

enum class KeyboardStyle { standard, url };

// Asks the user for one line of text.
struct TextFieldAction : Action {
    std::optional<std::string> message;
    std::string textfieldPlaceholder;
    KeyboardStyle keyboardStyle = KeyboardStyle::standard;
    std::string okButtonTitle;
    std::function<void(std::optional<std::string>)> okClosure;
    bool isCancelable = true;
};

}  // namespace velmora
