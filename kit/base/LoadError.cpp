#include "kit/base/LoadError.h"

#include <string_view>

namespace velmora {

namespace {

std::string descriptionOf(LoadError::Kind kind, const std::string& details) {
    static constexpr std::string_view names[] = {"offline",          "not found",   "unreadable", "empty",
                                                 "sign-in required", "unsupported", "failed"};
    std::string description = "Load error: " + std::string(names[int(kind)]);
    return details.empty() ? description : description + " (" + details + ")";
}

}  // namespace

LoadError::LoadError(Kind kind, std::string details) : Error(descriptionOf(kind, details)), kind_(kind) {}

bool isNotFound(const Ref<ui::Error>& error) {
    auto reason = ui::as<LoadError>(error);
    return reason && reason->kind() == LoadError::Kind::notFound;
}

}  // namespace velmora
