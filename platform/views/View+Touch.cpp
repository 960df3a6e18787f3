/*
 * Finds the view under a point and attaches gesture recognizers to views. hitTest() goes down the
 * tree, converting the point to the coordinates of each subview it tries, and returns the deepest
 * view hit. A recognizer belongs to one view at a time, so adding it to a second view first
 * removes it from the former.
 */
#include <algorithm>
#include <ranges>

#include "platform/input/GestureRecognizer.h"
#include "platform/views/ViewExtras.h"

namespace ui {

namespace {

constexpr double leastTouchableAlpha = 0.01;

bool canBeTouched(const View& view) {
    return !view.isHidden() && view.alpha() >= leastTouchableAlpha && view.isUserInteractionEnabled();
}

}  // namespace

View* View::hitTest(Point point) {
    if (!canBeTouched(*this) || !pointInside(point)) return nullptr;
    auto subviews = subviews_;
    // Later subviews are in front, so they are tried first.
    for (const auto& subview : subviews | std::views::reverse) {
        if (!canBeTouched(*subview) || subview->layer().blocksTouches()) continue;
        Transform outwards = subview->layer().toSuperlayer();
        // Without an inverse the point cannot be converted. A horizontal scale of 0, for example,
        // gives 0 * 1 == 0 * 0.
        bool isFlattened = outwards.a * outwards.d == outwards.b * outwards.c;
        if (isFlattened) continue;
        if (View* hit = subview->hitTest(outwards.inverted().apply(point))) return hit;
    }
    return this;
}

bool View::pointInside(Point point) { return bounds().contains(point); }

const std::vector<Ref<GestureRecognizer>>& View::gestureRecognizers() const {
    static const std::vector<Ref<GestureRecognizer>> none;
    return extras_ ? extras_->gestureRecognizers : none;
}

void View::addGestureRecognizer(Ref<GestureRecognizer> recognizer) {
    if (recognizer->view_ == this) return;
    if (recognizer->view_) recognizer->view_->removeGestureRecognizer(*recognizer);
    recognizer->view_ = this;
    extras().gestureRecognizers.push_back(std::move(recognizer));
}

void View::removeGestureRecognizer(GestureRecognizer& recognizer) {
    if (recognizer.view_ != this) return;
    // Keeps the recognizer alive while its action runs and while the list drops it.
    Ref<GestureRecognizer> removed = recognizer;
    removed->interrupt();
    if (removed->view_ != this) return;  // its action has added it to another view
    removed->view_ = nullptr;
    std::erase(extras().gestureRecognizers, removed);
}

void View::dropGestureRecognizers() {
    // Recognizers held elsewhere can outlive the view, and must not point to it then.
    for (const auto& recognizer : gestureRecognizers()) recognizer->view_ = nullptr;
}

}  // namespace ui
