#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace ui {

// The resource files of a folder, listed once. Safe for names that come from content: only listed files are found, so a
// name like "../secret" finds nothing.
class Bundle {
public:
    static const Bundle& framework();
    static const Bundle& main();  // the host's files, then the sample host's, then the framework's

    // Call before creating a page if the host has files of its own. Its texts.json can translate the framework's texts:
    // use the keys of share/quellan/resources/texts.json, where "LANGUAGE" is the language's code, such as "de". Texts
    // in a right-to-left language don't mirror the layout: call Device::setLayoutDirection().
    static void setMain(const std::filesystem::path& folder);
    static std::filesystem::path sharedFolder();  // share/quellan, with the files of the framework and the sample host

    explicit Bundle(const std::filesystem::path& folder, const Bundle* next = nullptr);

    std::optional<std::filesystem::path> file(std::string_view name) const;  // name: "images/Chevron.svg"

    // The text with this key in texts.json, or the key itself if it is unknown. Empty texts count as missing.
    std::string text(std::string_view name) const;

private:
    std::map<std::string, std::filesystem::path, std::less<>> files_;
    Value texts_;
    const Bundle* next_;  // searched for names that this bundle lacks; may be null
};

}  // namespace ui
