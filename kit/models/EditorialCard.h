/*
 * A list item with artwork and up to three texts, any of which may be absent.
 */
#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct EditorialCard : ArtworkModelProtocol {
    std::optional<std::string> displayCaption, title, subtitle;
};

}  // namespace velmora
