#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Text.h"

namespace ui {

enum class TextDetection { link, phoneNumber };

// An address or number that stands in a text as plain letters, and what opens it.
struct DetectedLink {
    TextRange range;
    std::string url;

    bool operator==(const DetectedLink&) const = default;
};

// In order, apart from each other. The time it takes grows with the length of the text alone, whatever is in it.
std::vector<DetectedLink> detectLinks(std::string_view text, const std::set<TextDetection>& kinds);

}  // namespace ui
