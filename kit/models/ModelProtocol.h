#pragma once

#include "kit/base/Object.h"

namespace velmora {

struct Action;
struct Artwork;

// An item of a list. Complete a model before passing it on: afterwards, only state that the user changes in the list
// may change, such as whether a text is collapsed.
struct ModelProtocol : ui::Object {
    Ref<Action> clickAction;  // performed when the user taps the item
};

struct ArtworkModelProtocol : ModelProtocol {
    Ref<Artwork> artwork;
};

// Marks models whose cells load their artwork themselves.
class ManagedArtworkModelProtocol {
public:
    virtual ~ManagedArtworkModelProtocol() = default;
};

// Return the model itself if it is an Action or Artwork, otherwise its clickAction or artwork. Null if there is none.
Ref<Action> actionOf(const Ref<ModelProtocol>& model);
Ref<Artwork> artworkOf(const Ref<ModelProtocol>& model);

}  // namespace velmora
