#pragma once

#include <concepts>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>

namespace velmora {

std::string localizedString(std::string_view key, std::span<const std::string_view> arguments);

// Returns the localized text with this key, from the host's texts or else the framework's. Each {} is replaced by the
// next argument. An unknown key is returned itself.
template <std::convertible_to<std::string_view>... Arguments>
std::string localizedString(std::string_view key, const Arguments&... arguments) {
    std::initializer_list<std::string_view> list = {std::string_view(arguments)...};
    return localizedString(key, std::span(list.begin(), list.size()));
}

}  // namespace velmora
