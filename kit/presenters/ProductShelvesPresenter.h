#pragma once

#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

struct Artwork;

// The base of presenters of a single product: two sections of their own kinds stand above the shelves of its page.
// Those two have no shelf, so that everything asked of a shelf finds them empty; numberOfItems counts their rows as
// well.
class ProductShelvesPresenter : public ShelfListPresenter {
public:
    static constexpr int headerSection = 0;

    int sectionCount() const override { return hasContent() ? firstShelf + ShelfListPresenter::sectionCount() : 0; }
    Ref<Shelf> shelf(int section) const override { return ShelfListPresenter::shelf(section - firstShelf); }
    virtual int numberOfItems(int section) const { return numberOfRows(section); }

    virtual bool shouldSelectItem(ui::IndexPath path) const;  // its text opens, or it has an action

protected:
    static constexpr int firstShelf = 2;

    int sectionOfShelf(int index) const override { return firstShelf + index; }
};

}  // namespace velmora
