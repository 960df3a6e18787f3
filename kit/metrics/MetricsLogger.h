/*
 * Turns a text and its arguments into a log event. The templates only convert the arguments, and
 * one private method does the rest.
 */
#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace velmora {

// Records messages for engineers as metrics events. Callable from any thread.
class MetricsLogger {
public:
    explicit MetricsLogger(std::string_view topic) : topic_(topic) {}

    template <class... Arguments>
    void logInfo(std::string_view text, const Arguments&... arguments) const {
        // Each argument must be convertible to ui::Value. Two arguments give a list of two values,
        // in order.
        log("info", text, {ui::Value(arguments)...});
    }
    template <class... Arguments>
    void logError(std::string_view text, const Arguments&... arguments) const {
        log("error", text, {ui::Value(arguments)...});
    }

private:
    void log(std::string_view level, std::string_view text, ui::Value::List arguments) const;

    std::string topic_;
};

}  // namespace velmora
