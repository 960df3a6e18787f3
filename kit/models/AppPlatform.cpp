/*
 * Classifies platforms and builds the localized texts for their badges. The badge functions take
 * their names from displayName(), whose nullopt for `other` makes them skip that platform.
 */
#include "kit/models/AppPlatform.h"

#include "kit/base/LocalizedString.h"
#include "platform/base/EnumTable.h"

namespace velmora {

bool isPhoneOrTablet(AppPlatform platform) { return platform == AppPlatform::phone || platform == AppPlatform::pad; }

bool runsOnPhones(AppPlatform platform) { return platform == AppPlatform::phone || platform == AppPlatform::messages; }

std::optional<std::string> displayName(AppPlatform platform) {
    using enum AppPlatform;
    static constexpr ui::EnumTable<std::string_view, other> names({
        {phone, "PLATFORM_PHONE"},
        {pad, "PLATFORM_TABLET"},
        {messages, "PLATFORM_MESSAGES"},
        {watch, "PLATFORM_WATCH"},
        {tv, "PLATFORM_TV"},
        {desktop, "PLATFORM_DESKTOP"},
        {other, ""},
    });
    // Returns before the lookup for `other`, so its empty key is not localized.
    return platform == other ? std::nullopt : std::optional(localizedString(names[platform]));
}

std::optional<std::string> badgeText(const std::set<AppPlatform>& platforms) {
    std::optional<std::string> text;
    // The set is sorted in the order of the enum, so watch and pad give "Tablet, Watch" however
    // they were inserted.
    for (AppPlatform platform : platforms) {
        auto name = displayName(platform);
        // Nests the list so far as the first argument: a third name is joined to "Tablet, Watch".
        // Without any name the result stays nullopt.
        if (name) text = text ? localizedString("PLATFORM_LIST", *text, *name) : name;
    }
    return text;
}

std::optional<std::string> badgeTextOnly(AppPlatform platform) {
    auto name = displayName(platform);
    return name ? std::optional(localizedString("PLATFORM_ONLY", *name)) : std::nullopt;
}

}  // namespace velmora
