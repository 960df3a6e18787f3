#include "kit/presenters/ProductShelvesPresenter.h"

namespace velmora {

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

bool ProductShelvesPresenter::shouldSelectItem(ui::IndexPath path) const {
    auto item = model(path);
    return isExpandable(item) || actionOf(item);
}

}  // namespace velmora
