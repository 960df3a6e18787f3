#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/lists/FlowLayout.h"

namespace ui {

class GestureRecognizer;

// A page with a collection view. The root view is a plain container around it, so that subclasses can add overlays and
// headers that do not scroll.
class CollectionViewController : public ViewController,
                                 public virtual CollectionViewDataSource,
                                 public virtual FlowLayoutDelegate {
public:
    explicit CollectionViewController(Ref<CollectionViewLayout> layout);

    CollectionView& collectionView();  // loads the page's view
    CollectionView* collectionViewIfLoaded() const { return collectionView_.get(); }
    bool allowsInteractiveMovement() const;  // whether a long press picks up items for which canMoveItem() is true
    void setAllowsInteractiveMovement(bool allows);

    void loadView() override;
    ScrollView* contentScrollView() override { return collectionView_.get(); }

private:
    Ref<CollectionViewLayout> layout_;  // null once collectionView_ is created
    Ref<CollectionView> collectionView_;
    Ref<GestureRecognizer> movement_;
};

}  // namespace ui
