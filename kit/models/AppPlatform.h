#pragma once

#include <optional>
#include <set>
#include <string>

namespace velmora {

// A family of devices that apps are made for.
enum class AppPlatform { phone, pad, messages, watch, tv, desktop, other };

bool isPhoneOrTablet(AppPlatform platform);  // whether it is phone or pad, which run the same apps
bool runsOnPhones(AppPlatform platform);     // whether it is phone or messages

// Localized texts for the user, nullopt for `other`.
std::optional<std::string> displayName(AppPlatform platform);
std::optional<std::string> badgeText(const std::set<AppPlatform>& platforms);  // "Tablet, Watch"
std::optional<std::string> badgeTextOnly(AppPlatform platform);  // for an app with a single platform: "Only for Tablet"

}  // namespace velmora
