#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/base/ScopedFlag.h"
#include "platform/controllers/ViewController.h"
#include "platform/layers/Animation.h"
#include "platform/views/View.h"

namespace ui {

// Sets subviewNeedsLayout_ on all superviews, up to the window. So this loop can stop at the first superview where it
// is set, and a turn without marked views checks only the windows.
void View::setNeedsLayout() {
    needsLayout_ = true;
    addToAnimatedLayout(*layer_);
    View* top = this;
    while (top->superview_) {
        top = top->superview_;
        if (top->subviewNeedsLayout_) return;
        top->subviewNeedsLayout_ = true;
    }
    if (top->isWindow_) MainQueue::requestTurn();
}

// Called when a subview changes. Ignored during the view's own layout, which changes the subviews itself.
void View::subviewDidChange() {
    if (!isLayingOut_) setNeedsLayout();
}

void View::invalidateIntrinsicContentSize() {
    if (superview_) superview_->subviewDidChange();
}

void View::layoutIfNeeded() {
    if (!needsLayoutPass()) return;
    Ref<View> self = this;
    layOut({&self, 1});
}

// Repeats the layout until no view is marked. Returns false if views are still marked after four passes, or after one
// pass if called during another view's layout.
bool View::layOut(std::span<const Ref<View>> views) {
    static bool isRunning = false;
    ScopedFlag running(isRunning);
    for (int passes = running.wasSet() ? 1 : 4; passes > 0; --passes) {
        for (const auto& view : views) {
            if (view->needsLayoutPass()) view->layOutMarked();
        }
        if (std::ranges::none_of(views, &View::needsLayoutPass)) return true;
    }
    return false;
}

void View::layOutMarked() {
    if (isLayingOut_) return;
    if (needsLayout_) {
        needsLayout_ = false;
        ScopedFlag layingOut(isLayingOut_);
        Ref<ViewController> page = controller();
        if (page) page->viewWillLayoutSubviews();
        layoutSubviews();
        if (page) page->viewDidLayoutSubviews();
    }
    if (!subviewNeedsLayout_) return;
    subviewNeedsLayout_ = false;
    for (const auto& subview : std::vector(subviews_)) {
        if (subview->superview_ != this) continue;
        if (subview->needsLayoutPass()) subview->layOutMarked();
        if (subview->needsLayoutPass()) subviewNeedsLayout_ = true;  // marked again, or already being laid out
    }
}

}  // namespace ui
