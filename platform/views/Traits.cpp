/*
 * Builds traits that specify only the text size.
 */
#include "platform/views/Traits.h"

namespace ui {

TraitCollection TraitCollection::of(ContentSizeCategory category) {
    TraitCollection traits;
    traits.contentSizeCategory = category;
    return traits;
}

}  // namespace ui
