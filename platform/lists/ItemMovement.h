#pragma once

#include <optional>

#include "platform/base/DisplayLink.h"
#include "platform/base/Observable.h"
#include "platform/lists/CollectionView.h"
#include "platform/lists/ListChanges.h"

namespace ui {

// An item that the user is moving. Its cell follows the finger, and the other elements make room for it. The data
// source's order changes when the item is dropped.
class CollectionView::ItemMovement : public Object {
public:
    ItemMovement(CollectionView& list, Ref<CollectionViewCell> cell, IndexPath path);

    const Ref<CollectionViewCell>& cell() const { return cell_; }
    IndexPath from() const { return from_; }
    IndexPath target() const { return target_; }                   // where the item goes if it is dropped now
    const ListChanges& changes() const { return changes_; }        // a move from from() to target(), if they differ
    double lineHeight() const { return lineHeight_.value_or(0); }  // the moved row's height with spacing; 0 in a grid

    void followTo(Point finger);  // `finger` is in the coordinates of the list's content

    // Moves `element` from its frame in the layout to the frame that it has while the item is held over target().
    void makeRoom(LayoutAttributes& element) const;
    std::optional<LayoutAttributes> attributesForItem(IndexPath path) const;  // with makeRoom() applied

private:
    bool isOver() const;
    void attachCell(Point finger);
    void followFinger();
    void placeCell(Point finger);
    std::optional<IndexPath> targetAt(Point point) const;
    void scrollAtEdge();

    CollectionView& list_;
    const Ref<CollectionViewCell> cell_;
    const IndexPath from_;
    IndexPath proposed_, target_;
    ListChanges changes_;
    const std::optional<double> lineHeight_;  // distance that the other elements move; nullopt: items are side by side

    Point start_, finger_;     // in the window, because the list and the scroll views around it may scroll
    Point contentStart_;       // start_ in the content
    Point centerOffset_;       // from the finger to the cell's center
    Subscription following_;   // moves the cell before each layout; set by the first followTo()
    Ref<DisplayLink> scroll_;  // scrolls while the finger is at an edge; null until the finger has moved
};

}  // namespace ui
