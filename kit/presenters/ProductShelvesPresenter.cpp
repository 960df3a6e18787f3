#include "kit/presenters/ProductShelvesPresenter.h"

namespace velmora {

static bool opensAtTap(ShelfContentType type) {
    using enum ShelfContentType;
    return ShelfContentTypeSet{paragraph, titledParagraph, productDescription, annotation, editorsChoice}.contains(
        type);
}

// The first two only keep their places in the list.
static Ref<Shelf> makePlace() { return make<Shelf>(ShelfContentType()); }

void ProductShelvesPresenter::setShelvesOfPage(const std::vector<Ref<Shelf>>& shelves) {
    std::vector<Ref<Shelf>> all(firstShelf, makePlace());
    auto sound = checked(shelves);
    all.insert(all.end(), sound.begin(), sound.end());
    setShelves(std::move(all));
}

void ProductShelvesPresenter::setHeaderAlone() { setShelves({makePlace()}); }

Ref<Shelf> ProductShelvesPresenter::shelf(int section) const {
    return section < firstShelf ? nullptr : ShelfListPresenter::shelf(section);
}

void ProductShelvesPresenter::prepareToShow() {
    ShelfContentTypeSet types;
    for (int section = firstShelf; section < sectionCount(); ++section) types.insert(contentType(section));
    if (auto view = viewAs<ShelfPresenterView>()) view->prepareToDisplay(types);
}

bool ProductShelvesPresenter::shouldSelectItem(ui::IndexPath path) const {
    auto item = model(path);
    return item && (opensAtTap(contentType(path.section)) || actionOf(item));
}

}  // namespace velmora
