#include "platform/lists/CollectionViewState.h"
#include "platform/views/Window.h"

// Lists inside the rows and footers of other lists. They are as high as their content, but have views only for the part
// that the scroll views around them show.

namespace ui {

std::vector<CollectionView*>& CollectionView::all() {
    static auto& lists = *new std::vector<CollectionView*>;
    return lists;
}

Rect CollectionView::visibleBounds() {
    Rect visible = bounds();
    for (View* view = superview(); view; view = view->superview()) {
        if (!view->clipsToBounds() || !dynamic_cast<ScrollView*>(view)) continue;
        Rect window = convertRect(view->bounds(), view, this);
        bool cutsNothing = visible.x >= window.x && visible.y >= window.y && visible.maxX() <= window.maxX() &&
                           visible.maxY() <= window.maxY();
        if (!cutsNothing) visible = visible.intersection(window);
    }
    return visible.isNull() ? Rect() : visible;
}

void CollectionView::observeVisibleBounds() {
    [[gnu::used]] static const auto& subscription = *new Subscription(Window::beforeLayout([] {
        for (CollectionView* list : all()) {
            if (list->state_->isInWindow && list->visibleBounds() != list->state_->visibleBounds)
                list->setNeedsLayout();
        }
    }));
}

// The sizes that the delegate returns may depend on the traits.
void CollectionView::traitCollectionDidChange(const TraitCollection* previous) {
    ScrollView::traitCollectionDidChange(previous);
    layout_->invalidateLayout();
}

void CollectionView::didMoveToWindow() {
    ScrollView::didMoveToWindow();
    State& state = *state_;
    state.isInWindow = window() != nullptr;
    if (state.isInWindow) return setNeedsLayout();
    state.isPassOver = true;
    state.update.reset();
}

void CollectionView::endDisplayIn(const View& view) {
    std::vector<Ref<CollectionView>> lists;
    for (CollectionView* list : all()) {
        bool showsSomething = !list->state_->shown.empty() || !list->state_->leaving.empty();
        if (showsSomething && list->isDescendantOf(view)) lists.emplace_back(list);
    }
    for (const auto& list : lists) list->endDisplay();
}

}  // namespace ui
