/*
 * Supplies the card presentation controller and the two bouncy animations for a page opened from a
 * collection view cell. Both animations get the cell's frame through the index path set
 * beforehand. The start task of the presentation hides the cell and keeps a weak reference to it,
 * from which the finish task of the dismissal shows it again.
 */
#include "quellan/reviews/MoreOverflowTransitioning.h"

#include "quellan/views/BouncyRectAnimation.h"
#include "quellan/views/CardPresentationController.h"

namespace quellan {

using Phase = AnimationTaskTransitionPhase;

Ref<ui::CollectionViewCell> MoreOverflowTransitioning::selectedCell() const {
    auto page = page_.lock();
    auto* list = page ? page->collectionViewIfLoaded() : nullptr;
    return list ? list->cellForItem(selectedIndexPath_) : nullptr;
}

std::optional<ui::Rect> MoreOverflowTransitioning::originFrame() const {
    auto cell = selectedCell();
    return cell ? std::optional(ui::convertRect(cell->bounds(), cell.get(), nullptr)) : std::nullopt;
}

void MoreOverflowTransitioning::hideSelectedCell() {
    auto cell = selectedCell();
    if (cell) cell->setHidden(true);
    // Keeps the cell itself, since the index path may have another cell or none by the dismissal.
    // Assigned even if null, so a cell from an earlier presentation is forgotten.
    hiddenCell_ = cell;
}

void MoreOverflowTransitioning::showSelectedCell() {
    if (auto cell = hiddenCell_.lock()) cell->setHidden(false);
    hiddenCell_ = {};
}

Ref<ui::PresentationController> MoreOverflowTransitioning::presentationControllerFor(ui::ViewController& presented,
                                                                                     ui::ViewController& presenting,
                                                                                     ui::ViewController&) {
    return make<CardPresentationController>(presented, presenting);
}

Ref<ui::AnimatedTransitioning> MoreOverflowTransitioning::animationControllerForPresented(ui::ViewController&,
                                                                                          ui::ViewController&,
                                                                                          ui::ViewController&) {
    auto animation = make<BouncyFromRectAnimation>(originFrame());
    // The frame is read before the task hides the cell. The strong reference keeps this delegate
    // alive as long as the task.
    animation->addTask([self = Ref<MoreOverflowTransitioning>(this)] { self->hideSelectedCell(); }, Phase::start);
    return animation;
}

Ref<ui::AnimatedTransitioning> MoreOverflowTransitioning::animationControllerForDismissed(ui::ViewController&) {
    // Measured anew, since the cell may have moved or left the screen meanwhile.
    auto animation = make<BouncyToRectAnimation>(originFrame());
    animation->addTask([self = Ref<MoreOverflowTransitioning>(this)] { self->showSelectedCell(); }, Phase::finish);
    return animation;
}

}  // namespace quellan
