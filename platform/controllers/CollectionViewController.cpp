/*
 * Fills a page's plain container with a collection view, using the page as data source and
 * delegate, and lets a long press move items. The recognizer first asks the data source whether
 * the item may move, then passes the finger's position on until the press ends. Layout and
 * recognizer exist from construction, but are attached in loadView().
 */
#include "platform/controllers/CollectionViewController.h"

#include "platform/input/GestureRecognizer.h"

namespace ui {

namespace {

// Moves items after a long press. Fails for items that cannot move, so that other recognizers get the touch.
class MovementRecognizer : public LongPressGestureRecognizer, public virtual GestureDelegate {
public:
    MovementRecognizer() {
        setDelegate(this);
        addTarget(this, [this](GestureRecognizer&) { follow(); });
    }

    // A second finger would change location(), and drop the item when lifted.
    bool shouldReceive(GestureRecognizer&, Touch&) override { return numberOfTouches() == 0; }

protected:
    // Refuses if no item is under the finger or the data source is gone.
    bool canBegin() override {
        auto path = list().indexPathForItem(location(&list()));
        auto source = list().dataSource().lock();
        return path && source && source->canMoveItem(list(), *path);
    }

private:
    // The cast holds because loadView() adds the recognizer to a CollectionView.
    CollectionView& list() const { return static_cast<CollectionView&>(*view()); }

    void follow() {
        Point finger = location(&list());
        if (state() == State::began) {
            if (auto path = list().indexPathForItem(finger)) list().beginMovement(*path);
        }
        if (isActive()) return list().updateMovement(finger);
        // An inactive state other than ended cancels the movement.
        state() == State::ended ? list().endMovement() : list().cancelMovement();
    }
};

}  // namespace

CollectionViewController::CollectionViewController(Ref<CollectionViewLayout> layout)
    : layout_(std::move(layout)), movement_(make<MovementRecognizer>()) {}

void CollectionViewController::loadView() {
    auto container = make<View>();
    setView(container);
    collectionView_ = make<CollectionView>(std::exchange(layout_, nullptr));
    collectionView_->setAutoresizing({true, true});
    collectionView_->setFrame(container->bounds());
    collectionView_->setDataSource(this);
    collectionView_->setDelegate(this);
    collectionView_->addGestureRecognizer(movement_);
    container->addSubview(collectionView_);
}

CollectionView& CollectionViewController::collectionView() {
    // collectionView_ is null until loadView() has run.
    loadViewIfNeeded();
    return *collectionView_;
}

// Works before the view is loaded, as the constructor creates the recognizer.
bool CollectionViewController::allowsInteractiveMovement() const { return movement_->isEnabled(); }
void CollectionViewController::setAllowsInteractiveMovement(bool allows) { movement_->setEnabled(allows); }

}  // namespace ui
