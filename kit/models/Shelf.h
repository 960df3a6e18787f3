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

struct ShelfContent {  // the fields of Shelf, for copying
    ShelfContentType contentType;
    std::vector<Ref<ModelProtocol>> items;
    std::optional<std::string> title, detail;
    Ref<Action> seeAllAction;   // performed by a button with the action's title
    bool isHorizontal = false;  // ignored for types with a fixed direction, such as `artwork`
    bool isHidden = false;
    int rowsPerColumn = 1;
    std::optional<ui::Color> backgroundColor;
    std::optional<ShelfPresentationHints> presentationHints;
    std::optional<ui::Url> url;  // if `items` is empty, the shelf is loaded from here after its page
};

// A section of a page, with items of one kind in a vertical or horizontal list.
struct Shelf : ui::Object, ShelfContent {
    explicit Shelf(ShelfContentType contentType) : ShelfContent{contentType} {}
    explicit Shelf(ShelfContent content) : ShelfContent(std::move(content)) {}
};

}  // namespace velmora
