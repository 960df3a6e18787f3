/*
 * Turns a kind and optional details into the error's text, tells whether an error is of a certain
 * kind, and logs failures. The logged mark is kept in the error itself, so an error that passes
 * through several callers gives one entry, worded by the first that logs it.
 */
#include "kit/base/LoadError.h"

#include "kit/base/VLKLog.h"
#include "platform/base/EnumTable.h"

namespace velmora {

namespace {

std::string descriptionOf(LoadError::Kind kind, const std::string& details) {
    using enum LoadError::Kind;
    static constexpr ui::EnumTable<std::string_view, failed> names({
        {offline, "offline"},
        {notFound, "not found"},
        {unreadable, "unreadable"},
        {empty, "empty"},
        {signInRequired, "sign-in required"},
        {unsupported, "unsupported"},
        {failed, "failed"},
    });
    std::string description = "Load error: " + std::string(names[kind]);
    // For notFound and the details "id 5" this gives "Load error: not found (id 5)".
    return details.empty() ? description : description + " (" + details + ")";
}

}  // namespace

LoadError::LoadError(Kind kind, std::string details) : Error(descriptionOf(kind, details)), kind_(kind) {}

// An error of another class has no kind, so the answer is false.
static bool isOfKind(LoadError::Kind kind, const Ref<ui::Error>& error) {
    auto reason = ui::as<LoadError>(error);
    return reason && reason->kind() == kind;
}

bool isNotFound(const Ref<ui::Error>& error) { return isOfKind(LoadError::Kind::notFound, error); }
bool isUnsupported(const Ref<ui::Error>& error) { return isOfKind(LoadError::Kind::unsupported, error); }

void logFailure(std::string_view whatFailed, const Ref<ui::Error>& error) {
    if (error->isLogged()) return;
    error->setLogged();
    VLKLog(std::string(whatFailed) + ", reason: " + error->description(), LogType::error);
}

}  // namespace velmora
