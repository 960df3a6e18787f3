#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/lists/FlowLayout.h"

namespace ui {

class GestureRecognizer;

// A page that is a list. The root view is a plain container, and its first subview the collection view, so that
// overlays and headers can stand beside the list without scrolling.
class CollectionViewController : public ViewController,
                                 public virtual CollectionViewDataSource,
                                 public virtual FlowLayoutDelegate {
public:
    explicit CollectionViewController(Ref<CollectionViewLayout> layout);

    CollectionView& collectionView();  // loads the page
    CollectionView* collectionViewIfLoaded() const { return collectionView_.get(); }
    bool allowsInteractiveMovement() const;  // by a long press on an item that can move
    void setAllowsInteractiveMovement(bool allows);

    void loadView() override;
    ScrollView* contentScrollView() override { return collectionView_.get(); }

private:
    Ref<CollectionViewLayout> layout_;  // until the list is made
    Ref<CollectionView> collectionView_;
    Ref<GestureRecognizer> movement_;
};

}  // namespace ui
