#pragma once

#include <string>
#include <string_view>

#include "kit/base/Object.h"
#include "platform/base/Error.h"

namespace velmora {

// The reason why something could not be loaded.
class LoadError : public ui::Error {
public:
    enum class Kind { offline, notFound, unreadable, empty, signInRequired, unsupported, failed };

    explicit LoadError(Kind kind, std::string details = {});  // the details are only logged

    Kind kind() const { return kind_; }

private:
    Kind kind_;
};

bool isNotFound(const Ref<ui::Error>& error);
bool isUnsupported(const Ref<ui::Error>& error);

// Logs what failed and why, unless the error was already logged.
void logFailure(std::string_view whatFailed, const Ref<ui::Error>& error);

// Errors in the data of a store. They have their own classes, so that the diagnostics can distinguish them.
class JsonError : public ui::Error {
public:
    using Error::Error;
};
class JSError : public ui::Error {  // an error in a script
public:
    using Error::Error;
};

}  // namespace velmora
