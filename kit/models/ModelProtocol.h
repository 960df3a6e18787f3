#pragma once

#include "kit/base/Object.h"

namespace velmora {

struct Action;
struct Artwork;

// What a list shows, one object for each item. Models are filled before they are handed on; from then on only what the
// user changes in place, such as whether a text is collapsed, is written.
struct ModelProtocol : ui::Object {
    Ref<Action> clickAction;  // what a tap performs
};

struct ArtworkModelProtocol : ModelProtocol {
    Ref<Artwork> artwork;
};

// Marks models whose cells fetch their artwork themselves.
class ManagedArtworkModelProtocol {
public:
    virtual ~ManagedArtworkModelProtocol() = default;
};

// An action performs itself, and an artwork is its own. None for a model without, and for none.
Ref<Action> actionOf(const Ref<ModelProtocol>& model);
Ref<Artwork> artworkOf(const Ref<ModelProtocol>& model);

}  // namespace velmora
