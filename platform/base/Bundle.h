#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace ui {

// A catalogue of the resource files in a folder, read once. Names that come from content are safe to look up: what is
// not in the catalogue is not found.
class Bundle {
public:
    static const Bundle& framework();
    static const Bundle& main();  // the host's own files, then the framework's

    // By a host with files of its own, before it makes a page. Its texts.json translates the framework's texts: it
    // gives them by the names that share/quellan/resources/texts.json has, and as LANGUAGE its own: "de".
    static void setMain(const std::filesystem::path& folder);
    static std::filesystem::path sharedFolder();  // holds the framework's and the sample host's files

    explicit Bundle(const std::filesystem::path& folder, const Bundle* next = nullptr);

    std::optional<std::filesystem::path> file(std::string_view name) const;  // "images/Chevron.svg"

    // From texts.json, where an empty one counts as missing. An unknown name answers itself.
    std::string text(std::string_view name) const;

private:
    std::map<std::string, std::filesystem::path, std::less<>> files_;
    Value texts_;
    const Bundle* next_;  // asked for what this one lacks
};

}  // namespace ui
