#pragma once

#include <concepts>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>

namespace velmora {

std::string localizedString(std::string_view key, std::span<const std::string_view> arguments);

// The text of this name, the host's before the framework's. Each {} in it takes the next argument. An unknown name
// answers itself.
template <std::convertible_to<std::string_view>... Arguments>
std::string localizedString(std::string_view key, const Arguments&... arguments) {
    std::initializer_list<std::string_view> list = {std::string_view(arguments)...};
    return localizedString(key, std::span(list.begin(), list.size()));
}

}  // namespace velmora
