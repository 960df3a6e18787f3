#pragma once

#include "platform/controllers/CollectionViewController.h"
#include "quellan/Kit.h"

namespace quellan {

// Lets a page spring out of a list's cell onto a card, and back into it. The cell is away as long as the card is out.
class MoreOverflowTransitioning : public ui::Object, public virtual ui::TransitioningDelegate {
public:
    explicit MoreOverflowTransitioning(Weak<ui::CollectionViewController> page) : page_(std::move(page)) {}

    void setSelectedIndexPath(ui::IndexPath path) { selectedIndexPath_ = path; }  // of the cell, before presenting
    void showSelectedCell();  // again; by itself where the card springs back

    Ref<ui::PresentationController> presentationControllerFor(ui::ViewController& presented,
                                                              ui::ViewController& presenting,
                                                              ui::ViewController& source) override;
    Ref<ui::AnimatedTransitioning> animationControllerForPresented(ui::ViewController& presented,
                                                                   ui::ViewController& presenting,
                                                                   ui::ViewController& source) override;
    Ref<ui::AnimatedTransitioning> animationControllerForDismissed(ui::ViewController& page) override;

private:
    Ref<ui::CollectionViewCell> selectedCell() const;  // none unless shown
    std::optional<ui::Rect> originFrame() const;       // in the window
    void hideSelectedCell();

    const Weak<ui::CollectionViewController> page_;
    ui::IndexPath selectedIndexPath_;
    Weak<ui::CollectionViewCell> hiddenCell_;
};

}  // namespace quellan
