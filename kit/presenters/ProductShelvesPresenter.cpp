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

void ProductShelvesPresenter::prepareToShow() {
    ShelfContentTypeSet types;
    for (const auto& shelf : shelves()) types.insert(shelf->contentType);
    if (auto view = viewAs<ShelfPresenterView>()) view->prepareToDisplay(types);
}

}  // namespace velmora
