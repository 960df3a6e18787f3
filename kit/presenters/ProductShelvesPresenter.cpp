#include "kit/presenters/ProductShelvesPresenter.h"

namespace velmora {

// Stands for section 0 or 1, which are no shelves, so that the shelves' indexes equal their sections.
static Ref<Shelf> makePlaceholder() { return make<Shelf>(ShelfContentType()); }

void ProductShelvesPresenter::setShelvesOfPage(const std::vector<Ref<Shelf>>& shelves) {
    std::vector<Ref<Shelf>> all(firstShelf, makePlaceholder());
    auto sound = checked(shelves);
    all.insert(all.end(), sound.begin(), sound.end());
    setShelves(std::move(all));
}

void ProductShelvesPresenter::setHeaderOnly() { setShelves({makePlaceholder()}); }

Ref<Shelf> ProductShelvesPresenter::shelf(int section) const {
    return section < firstShelf ? nullptr : ShelfListPresenter::shelf(section);
}

bool ProductShelvesPresenter::shouldSelectItem(ui::IndexPath path) const {
    auto item = model(path);
    return isExpandable(item) || actionOf(item);
}

}  // namespace velmora
