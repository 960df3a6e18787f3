#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace ui {

// A URL. Its text is stored unchanged.
class Url {
public:
    Url() = default;                                         // empty
    static std::optional<Url> parse(std::string_view text);  // nullopt if empty or with spaces or control characters

    const std::string& text() const { return text_; }
    std::optional<std::string> host() const;  // nullopt for "file:///clip.mp4", "app:/today" or a path

    bool operator==(const Url&) const = default;

private:
    std::string text_;
};

Url fileUrl(const std::filesystem::path& path);  // a file:// URL; special characters are encoded

}  // namespace ui

template <>
struct std::hash<ui::Url> {
    size_t operator()(const ui::Url& url) const { return std::hash<std::string>()(url.text()); }
};
