#include "kit/presenters/ProductShelvesPresenter.h"

namespace velmora {

// A placeholder for section 0 or 1, which are no shelves. It makes the indexes of the shelves equal their sections.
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
