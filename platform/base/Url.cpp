/*
 * Checks and wraps URL texts, cuts the host out of them on request, and builds file URLs from
 * paths.
 */
#include "platform/base/Url.h"

#include <algorithm>

#include "platform/base/Text.h"

namespace ui {

std::optional<Url> Url::parse(std::string_view text) {
    bool isBroken = std::ranges::any_of(text, [](unsigned char byte) { return byte <= ' ' || byte == 0x7F; });
    if (text.empty() || isBroken) return {};
    Url url;
    url.text_ = text;
    return url;
}

std::optional<std::string> Url::host() const {
    std::string_view rest = text_;
    size_t scheme = rest.find_first_of(":/?#");
    if (scheme == 0 || scheme == rest.npos || !rest.substr(scheme).starts_with("://")) return {};
    rest.remove_prefix(scheme + 3);
    // Must precede the search for '@', which may also occur in a path or query.
    rest = rest.substr(0, rest.find_first_of("/?#"));
    // Without '@', npos + 1 wraps to 0 and nothing is dropped.
    rest.remove_prefix(rest.rfind('@') + 1);  // drops the user's name and password
    // Colons inside brackets belong to an IPv6 address: "[::1]:80" gives "[::1]".
    size_t port = rest.find(':', rest.starts_with('[') ? rest.find(']') : 0);
    rest = rest.substr(0, port);
    if (rest.empty()) return {};
    return std::string(rest);
}

Url fileUrl(const std::filesystem::path& path) {
    std::string text = "file://";
    // Encoding part by part keeps the separating slashes.
    for (const auto& part : std::filesystem::absolute(path).relative_path())
        text += "/" + percentEncoded(part.string());
    return *Url::parse(text);
}

}  // namespace ui
