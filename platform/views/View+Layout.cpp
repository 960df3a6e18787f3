#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/base/Within.h"
#include "platform/controllers/ViewController.h"
#include "platform/layers/Animation.h"
#include "platform/views/View.h"

namespace ui {

// Every view around a marked one is flagged, up to the window. So marking can stop at the first flagged one, and a turn
// without marks looks at the windows alone.
void View::setNeedsLayout() {
    needsLayout_ = true;
    layOutWithAnimation(*layer_);
    View* top = this;
    while (top->superview_) {
        top = top->superview_;
        if (top->holdsMarkedView_) return;
        top->holdsMarkedView_ = true;
    }
    if (top->isWindow_) MainQueue::requestTurn();
}

// What becomes of its subviews while a view lays them out is its own doing.
void View::markFromBelow() {
    if (!isLayingOut_) setNeedsLayout();
}

void View::invalidateIntrinsicContentSize() {
    if (superview_) superview_->markFromBelow();
}

void View::layoutIfNeeded() {
    if (!holdsMark()) return;
    Ref<View> self = this;
    layOut({&self, 1});
}

// Goes on until no mark is left, which it says. Views that mark themselves in every pass get four passes, one when
// another view's layout asks for this.
bool View::layOut(std::span<const Ref<View>> views) {
    static bool isRunning = false;
    Within running(isRunning);
    for (int passes = running.wasWithin() ? 1 : 4; passes > 0; --passes) {
        for (const auto& view : views) {
            if (view->holdsMark()) view->lay();
        }
        if (std::ranges::none_of(views, &View::holdsMark)) return true;
    }
    return false;
}

void View::lay() {
    if (isLayingOut_) return;
    if (needsLayout_) {
        needsLayout_ = false;
        Within layingOut(isLayingOut_);
        Ref<ViewController> page = controller();
        if (page) page->viewWillLayoutSubviews();
        layoutSubviews();
        if (page) page->viewDidLayoutSubviews();
    }
    if (!holdsMarkedView_) return;
    holdsMarkedView_ = false;
    for (const auto& subview : std::vector(subviews_)) {
        if (subview->superview_ != this) continue;
        if (subview->holdsMark()) subview->lay();
        if (subview->holdsMark()) holdsMarkedView_ = true;  // again, or it is laying itself out further up the stack
    }
}

}  // namespace ui
