#include "kit/presenters/ProductShelvesPresenter.h"

namespace velmora {

static bool opensAtTap(ShelfContentType type) {
    using enum ShelfContentType;
    return ShelfContentTypeSet{paragraph, titledParagraph, productDescription, annotation, editorsChoice}.contains(
        type);
}

bool ProductShelvesPresenter::shouldSelectItem(ui::IndexPath path) const {
    auto item = model(path);
    return item && (opensAtTap(contentType(path.section)) || actionOf(item));
}

}  // namespace velmora
