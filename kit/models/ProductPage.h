#pragma once

#include <optional>
#include <vector>

#include "kit/models/ModelProtocol.h"
#include "platform/base/Url.h"
#include "platform/graphics/Color.h"

namespace velmora {

struct Badge;
struct Lockup;
struct ProductMedia;
struct Shelf;

// An app's page in the store.
struct ProductPage : ModelProtocol {
    std::optional<ui::Url> url;
    Ref<Lockup> lockup;  // required
    std::vector<Ref<Badge>> badges;
    std::vector<Ref<ProductMedia>> media;  // one for each platform
    std::vector<Ref<Shelf>> shelves;
    Ref<Action> developerAction, moreAction;
    Ref<Artwork> uberArtwork;
    std::optional<ui::Color> topBackgroundColor, bottomBackgroundColor;  // visible when scrolling past the ends
};

}  // namespace velmora
