#pragma once

#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

// The base of presenters for a single product. Sections 0 and 1 of the page are the header and the media or
// episodes, not shelves: the functions of ShelfPresenter treat them as empty.
class ProductShelvesPresenter : public ShelfListPresenter {
public:
    static constexpr int headerSection = 0;

    Ref<Shelf> shelf(int section) const override;
    virtual int numberOfItems(int section) const { return numberOfRows(section); }  // overridden for sections 0 and 1
    virtual bool shouldSelectItem(ui::IndexPath path) const;  // whether a tap expands the item or performs an action

protected:
    static constexpr int firstShelf = 2;

    void setShelvesOfPage(const std::vector<Ref<Shelf>>& shelves);
    void setHeaderOnly();
};

}  // namespace velmora
