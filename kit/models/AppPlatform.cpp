#include "kit/models/AppPlatform.h"

#include "kit/base/LocalizedString.h"

namespace velmora {

bool isPhoneAndTablet(AppPlatform platform) { return platform == AppPlatform::phone || platform == AppPlatform::pad; }

std::optional<std::string> displayName(AppPlatform platform) {
    switch (platform) {
        case AppPlatform::phone:
            return localizedString("PLATFORM_PHONE");
        case AppPlatform::pad:
            return localizedString("PLATFORM_TABLET");
        case AppPlatform::messages:
            return localizedString("PLATFORM_MESSAGES");
        case AppPlatform::watch:
            return localizedString("PLATFORM_WATCH");
        case AppPlatform::tv:
            return localizedString("PLATFORM_TV");
        case AppPlatform::desktop:
            return localizedString("PLATFORM_DESKTOP");
        case AppPlatform::other:
            break;
    }
    return {};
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
