#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace ui {

// An address. Its text stays as it was given, letter case included.
class Url {
public:
    Url() = default;                                         // the empty placeholder
    static std::optional<Url> parse(std::string_view text);  // none when empty, or with spaces or control characters

    const std::string& text() const { return text_; }
    std::optional<std::string> host() const;  // none for "file:///clip.mp4", "app:/today" or a bare path

    bool operator==(const Url&) const = default;

private:
    std::string text_;
};

Url fileUrl(const std::filesystem::path& path);  // of a file, with whatever characters its name has

}  // namespace ui

template <>
struct std::hash<ui::Url> {
    size_t operator()(const ui::Url& url) const { return std::hash<std::string>()(url.text()); }
};
