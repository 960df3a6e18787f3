/*
 * Holds the data of a page with several charts: every segment carries a Page of its own, while a
 * category carries only a URL.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/models/ModelProtocol.h"
#include "platform/base/Url.h"

namespace velmora {

struct Page;

struct TopChartsPage : ModelProtocol {
    struct Category {
        std::optional<std::string> title;
        Ref<Artwork> artwork;
        ui::Url url;
    };
    struct Segment {  // one chart
        std::optional<std::string> title, headerTitle;
        Ref<Page> page;
    };

    std::optional<std::string> title;
    std::optional<ui::Url> url;
    std::vector<Category> categories;
    std::optional<int> selectedCategory;
    std::vector<Segment> segments;
    // Is 0 even if segments is empty, so check segments before using it as an index.
    int selectedSegment = 0;
};

}  // namespace velmora
