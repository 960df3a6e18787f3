#pragma once

#include <optional>
#include <set>
#include <string>

namespace velmora {

// A family of devices that apps are made for.
enum class AppPlatform { phone, pad, messages, watch, tv, desktop, other };

bool isPhoneAndTablet(AppPlatform platform);  // their apps are the same
bool runsOnPhones(AppPlatform platform);      // phone apps and messages apps

// For people to read. None for a platform that has no name.
std::optional<std::string> displayName(AppPlatform platform);
std::optional<std::string> badgeText(const std::set<AppPlatform>& platforms);  // "Tablet, Watch"
std::optional<std::string> badgeTextOnly(AppPlatform platform);                // of an app for nothing else

}  // namespace velmora
