#pragma once

#include <optional>
#include <string>

#include "platform/base/Object.h"

namespace ui {

// Describes a failure. A null Ref<Error> means success.
class Error : public Object {
public:
    explicit Error(std::string description, std::optional<std::string> localizedText = {})
        : description_(std::move(description)), localizedText_(std::move(localizedText)) {}

    std::string description() const override { return description_; }  // for logs
    // The text for the user, if any. For errors of the store, it also replaces description() in the log.
    const std::optional<std::string>& localizedText() const { return localizedText_; }

    // Set once the error has been logged, so that it isn't logged again where it is handled.
    bool isLogged() const { return isLogged_; }
    void setLogged() { isLogged_ = true; }

private:
    std::string description_;
    std::optional<std::string> localizedText_;
    bool isLogged_ = false;
};

}  // namespace ui
