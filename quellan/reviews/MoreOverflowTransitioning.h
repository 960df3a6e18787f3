#pragma once

#include "platform/controllers/CollectionViewController.h"
#include "quellan/Kit.h"

namespace quellan {

// Presents a page as a card that springs out of a cell, and dismisses it back into the cell, which is hidden meanwhile.
class MoreOverflowTransitioning : public ui::Object, public virtual ui::TransitioningDelegate {
public:
    explicit MoreOverflowTransitioning(Weak<ui::CollectionViewController> page) : page_(std::move(page)) {}

    void setSelectedIndexPath(ui::IndexPath path) { selectedIndexPath_ = path; }  // set before presenting
    void showSelectedCell();  // called automatically after an animated dismissal

    Ref<ui::PresentationController> presentationControllerFor(ui::ViewController& presented,
                                                              ui::ViewController& presenting,
                                                              ui::ViewController& source) override;
    Ref<ui::AnimatedTransitioning> animationControllerForPresented(ui::ViewController& presented,
                                                                   ui::ViewController& presenting,
                                                                   ui::ViewController& source) override;
    Ref<ui::AnimatedTransitioning> animationControllerForDismissed(ui::ViewController& page) override;

private:
    Ref<ui::CollectionViewCell> selectedCell() const;  // null if off screen
    std::optional<ui::Rect> originFrame() const;       // of the cell, in the window
    void hideSelectedCell();

    const Weak<ui::CollectionViewController> page_;
    ui::IndexPath selectedIndexPath_;
    Weak<ui::CollectionViewCell> hiddenCell_;
};

}  // namespace quellan
