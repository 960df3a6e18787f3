/*
 * Finds the action or artwork behind a list item, testing the item's own class before its fields.
 */
#include "kit/models/ModelProtocol.h"

#include "kit/actions/Action.h"
#include "kit/models/Artwork.h"

namespace velmora {

Ref<Action> actionOf(const Ref<ModelProtocol>& model) {
    // Tested first, so an Action stands for itself and its own clickAction is ignored.
    if (auto action = ui::as<Action>(model)) return action;
    return model ? model->clickAction : nullptr;
}

Ref<Artwork> artworkOf(const Ref<ModelProtocol>& model) {
    if (auto artwork = ui::as<Artwork>(model)) return artwork;
    auto holder = ui::as<ArtworkModelProtocol>(model);
    return holder ? holder->artwork : nullptr;
}

}  // namespace velmora
