#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Text.h"

namespace ui {

enum class TextDetection { link, phoneNumber };  // link: web and mail addresses

// An address or phone number found in a text, and the URL that opens it.
struct DetectedLink {
    TextRange range;
    std::string url;

    bool operator==(const DetectedLink&) const = default;
};

// Returns the links in the order of the text, without overlaps. Takes linear time, whatever the text contains.
std::vector<DetectedLink> detectLinks(std::string_view text, const std::set<TextDetection>& kinds);

}  // namespace ui
