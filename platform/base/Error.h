#pragma once

#include <optional>
#include <string>

#include "platform/base/Object.h"

namespace ui {

// What went wrong. An empty Ref<Error> means that nothing did.
class Error : public Object {
public:
    explicit Error(std::string description, std::optional<std::string> localizedText = {})
        : description_(std::move(description)), localizedText_(std::move(localizedText)) {}

    std::string description() const override { return description_; }  // for logs
    // To show to the user. Where the store has one, the log shows it, too, in place of the description.
    const std::optional<std::string>& localizedText() const { return localizedText_; }

    // Whoever passes it on may have told the log. Those who get it later leave that out.
    bool isLogged() const { return isLogged_; }
    void setLogged() { isLogged_ = true; }

private:
    std::string description_;
    std::optional<std::string> localizedText_;
    bool isLogged_ = false;
};

}  // namespace ui
