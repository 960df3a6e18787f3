#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/models/ModelProtocol.h"
#include "kit/models/ShelfContentType.h"
#include "platform/base/Url.h"
#include "platform/graphics/Color.h"

namespace velmora {

struct ShelfPresentationHints {
    bool isInSpotlight = false;

    bool operator==(const ShelfPresentationHints&) const = default;
};

struct ShelfContent {  // what copies of a shelf share
    ShelfContentType contentType;
    std::vector<Ref<ModelProtocol>> items;
    std::optional<std::string> title, detail;
    Ref<Action> seeAllAction;  // a button with its title
    bool isHorizontal = false;
    bool isHidden = false;
    int rowsPerColumn = 1;
    std::optional<ui::Color> backgroundColor;
    std::optional<ShelfPresentationHints> presentationHints;
    std::optional<ui::Url> url;  // where the shelf that takes its place comes from later
};

// A section of a page: items of one kind, one below the other or side by side.
struct Shelf : ui::Object, ShelfContent {
    explicit Shelf(ShelfContentType contentType) : ShelfContent{contentType} {}
    explicit Shelf(ShelfContent content) : ShelfContent(std::move(content)) {}
};

}  // namespace velmora
