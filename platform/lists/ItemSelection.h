#pragma once

#include <set>

#include "platform/input/Touch.h"
#include "platform/lists/CollectionView.h"

namespace ui {

// The selected items, and the item that the user is pressing. When the page changes the list, their index paths are
// updated, and deleted items are removed. reloadData() deselects all items.
class CollectionView::ItemSelection {
public:
    explicit ItemSelection(CollectionView& list) : list_(list) {}

    const std::set<IndexPath>& paths() const { return paths_; }
    bool contains(IndexPath path) const { return paths_.contains(path); }
    bool isPressed(IndexPath path) const { return press_ && press_->path == path; }

    void select(IndexPath path, bool animated);
    void deselect(IndexPath path, bool animated);
    void renumber(const ListChanges& changes);
    void clear();  // without updating the cells

    // A touch on a cell, which selects the item unless the finger moves.
    void touchBegan(Touch& touch);
    void touchMoved(const Touch& touch);
    void touchEnded(const Touch& touch);
    void touchCancelled(const Touch& touch);

private:
    struct Press {
        Ref<Touch> touch;
        IndexPath path;
        std::set<IndexPath> others = {};  // selected items that the tap has still to deselect
    };

    bool allowsAny() const;
    bool allowsSeveral() const;
    bool isPressing(const Touch& touch) const { return press_ && press_->touch == &touch; }
    Ref<CollectionViewCell> pressedCell() const;
    void updateCell(IndexPath path, bool animated);
    void tapPressedItem();
    void releasePress();

    CollectionView& list_;
    std::set<IndexPath> paths_;
    std::optional<Press> press_;
};

}  // namespace ui
