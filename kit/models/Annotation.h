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

// A title with a summary. A tap expands it and shows the items instead.
struct Annotation : ModelProtocol {
    std::string title;
    std::optional<std::string> summary;
    std::vector<AnnotationItem> items;
    bool isExpanded = false;  // set by a tap, unless the summary shows everything already
};

}  // namespace velmora
