#pragma once

#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

// The base of presenters of a single product: two sections of their own kinds stand above the shelves of its page. What
// is asked of a shelf finds those two empty.
class ProductShelvesPresenter : public ShelfListPresenter {
public:
    static constexpr int headerSection = 0;

    Ref<Shelf> shelf(int section) const override;
    virtual int numberOfItems(int section) const { return numberOfRows(section); }  // of the first two as well
    virtual bool shouldSelectItem(ui::IndexPath path) const;                        // it opens, or has an action

protected:
    static constexpr int firstShelf = 2;

    void setShelvesOfPage(const std::vector<Ref<Shelf>>& shelves);
    void setHeaderAlone();
};

}  // namespace velmora
