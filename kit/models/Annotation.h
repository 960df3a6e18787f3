#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct AnnotationItem {
    std::string text;
    std::optional<std::string> subText;
};

// A titled line of information that opens to a list.
struct Annotation : ModelProtocol {
    std::string title;
    std::optional<std::string> summary;
    std::vector<AnnotationItem> items;
    bool isExpanded = false;  // changes with a tap
};

}  // namespace velmora
