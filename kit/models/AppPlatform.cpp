#include "kit/models/AppPlatform.h"

#include "kit/base/LocalizedString.h"

namespace velmora {

bool isPhoneAndTablet(AppPlatform platform) { return platform == AppPlatform::phone || platform == AppPlatform::pad; }

bool runsOnPhones(AppPlatform platform) { return platform == AppPlatform::phone || platform == AppPlatform::messages; }

std::optional<std::string> displayName(AppPlatform platform) {
    constexpr std::string_view names[] = {"PLATFORM_PHONE", "PLATFORM_TABLET", "PLATFORM_MESSAGES",
                                          "PLATFORM_WATCH", "PLATFORM_TV",     "PLATFORM_DESKTOP"};
    return platform == AppPlatform::other ? std::nullopt : std::optional(localizedString(names[int(platform)]));
}

std::optional<std::string> badgeText(const std::set<AppPlatform>& platforms) {
    std::optional<std::string> text;
    for (AppPlatform platform : platforms) {
        auto name = displayName(platform);
        if (name) text = text ? localizedString("PLATFORM_LIST", *text, *name) : name;
    }
    return text;
}

std::optional<std::string> badgeTextOnly(AppPlatform platform) {
    auto name = displayName(platform);
    return name ? std::optional(localizedString("PLATFORM_ONLY", *name)) : std::nullopt;
}

}  // namespace velmora
