/*
 * Takes a progress layer through its states. The first progress above 0 creates the layer and
 * starts its enter animation; progress that arrives meanwhile is stored and looked at when the
 * animation ends. At 1 or more, the exit animation runs, after which the layer is dropped and the
 * state is initial again.
 */
#include "quellan/offers/InstallProgressView.h"

#include "platform/layers/Transaction.h"

namespace quellan {

void InstallProgressView::setProgressLayer(Ref<InstallProgressLayer> layer) {
    if (progressLayer_) progressLayer_->removeFromSuperlayer();
    progressLayer_ = std::move(layer);
    if (!progressLayer_) return;
    progressLayer_->setFrame(bounds());
    this->layer().addSublayer(progressLayer_);
}

void InstallProgressView::layoutSubviews() {
    if (progressLayer_) progressLayer_->setFrame(bounds());
}

void InstallProgressView::setProgress(double progress) {
    double former = std::exchange(progress_, progress);
    // The value has been stored, but the exit animation isn't interrupted by it.
    if (state_ == State::exiting) return;
    if (former == 0 && progress > 0) {
        enter();
    } else if (state_ != State::entering) {
        show(progress);
    }
}

void InstallProgressView::enter() {
    auto layer = make<InstallProgressLayer>();
    setProgressLayer(layer);
    state_ = State::entering;
    ui::Transaction::perform([&] { layer->addEnterAnimation(); },
                             [self = Ref<InstallProgressView>(this), layer] {
                                 // If the layer was replaced meanwhile, the end of its animation
                                 // must not count for the new one.
                                 if (self->progressLayer_ == layer) self->didEnter();
                             });
}

// Starts with an empty sector, which grows with the next progress, unless the installation has already finished.
void InstallProgressView::didEnter() { show(progress_ >= 1 ? progress_ : 0); }

void InstallProgressView::show(double progress) {
    state_ = State::inProgress;
    if (progressLayer_) progressLayer_->setProgress(progress);
    if (progress >= 1) exit();
}

void InstallProgressView::exit() {
    state_ = State::exiting;
    ui::Transaction::perform(
        [this] {
            if (progressLayer_) progressLayer_->addExitAnimation();
        },
        [self = Ref<InstallProgressView>(this)] {
            self->setProgressLayer(nullptr);
            self->state_ = State::initial;
        });
}

}  // namespace quellan
