#pragma once

#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

// The base of presenters for a single product. Its page has two special sections above the shelves. The functions of
// ShelfPresenter treat these two as empty.
class ProductShelvesPresenter : public ShelfListPresenter {
public:
    static constexpr int headerSection = 0;

    Ref<Shelf> shelf(int section) const override;
    virtual int numberOfItems(int section) const { return numberOfRows(section); }  // includes the two special sections
    virtual bool shouldSelectItem(ui::IndexPath path) const;  // whether a tap expands the item or performs an action

protected:
    static constexpr int firstShelf = 2;

    void setShelvesOfPage(const std::vector<Ref<Shelf>>& shelves);
    void setHeaderOnly();
};

}  // namespace velmora
