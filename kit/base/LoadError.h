#pragma once

#include <string>
#include <string_view>

#include "kit/base/Object.h"
#include "platform/base/Error.h"

namespace velmora {

// Why something could not be loaded, as far as the user can do something about it.
class LoadError : public ui::Error {
public:
    enum class Kind { offline, notFound, unreadable, empty, signInRequired, unsupported, failed };

    explicit LoadError(Kind kind, std::string details = {});  // the details are for logs

    Kind kind() const { return kind_; }

private:
    Kind kind_;
};

bool isNotFound(const Ref<ui::Error>& error);
bool isUnsupported(const Ref<ui::Error>& error);

// One line on what did not work and why, unless the log has that error already.
void logFailure(std::string_view whatFailed, const Ref<ui::Error>& error);

// Faults in what a store sent. The diagnostics tell them apart from others.
class JsonError : public ui::Error {
public:
    using Error::Error;
};
class JSError : public ui::Error {  // of a script
public:
    using Error::Error;
};

}  // namespace velmora
