/*
 * Keeps a card in front of an article's list and moves it as the list scrolls. The coordinator
 * links the two: didScroll() carries the list's position to the header, and the header passes
 * wheel movements back through a weak reference.
 */
#include "quellan/today/CardHeaderView.h"

#include <algorithm>

namespace quellan {

CardHeaderView::CardHeaderView(Ref<AnyTodayCardCollectionViewCell> card, ui::Size size)
    : View({{}, size}), card_(std::move(card)) {
    card_->setFrame(bounds());
    addSubview(card_);
}

ui::Size CardHeaderView::intrinsicContentSize() { return sizeProvider_ ? sizeProvider_() : bounds().size(); }

void CardHeaderView::layoutSubviews() { card_->setFrame(bounds()); }

// Touches that meet only the header itself fall through to the list behind it.
ui::View* CardHeaderView::hitTest(ui::Point point) {
    ui::View* hit = View::hitTest(point);
    return hit == this ? nullptr : hit;
}

bool CardHeaderView::wheelMoved(ui::Point distance) {
    auto list = scrollView_.lock();
    return list && list->wheelMoved(distance);
}

CardScrollCoordinator::CardScrollCoordinator(Ref<CardHeaderView> headerView, Ref<ui::ScrollView> scrollView)
    : headerView_(std::move(headerView)), scrollView_(std::move(scrollView)) {
    headerView_->setScrollView(scrollView_);
}

// With a header 400 high and a system inset of 47 this gives 353, and both together make 400.
ui::EdgeInsets CardScrollCoordinator::suggestedContentInset() const {
    return {headerView_->intrinsicContentSize().height - scrollView_->systemInset().top, 0, 0, 0};
}

ui::Rect CardScrollCoordinator::currentFrameOfHeaderView() const {
    ui::Size size = headerView_->intrinsicContentSize();
    // With an inset of 400, offset -250 gives 150 and moves the header to y = -150. Offset -450
    // gives -50, which is clamped to 0.
    double scrolled = scrollView_->contentOffset().y + scrollView_->effectiveContentInset().top;
    return {0, -std::clamp(scrolled, 0.0, size.height), size.width, size.height};
}

void CardScrollCoordinator::didScroll(ui::ScrollView&) { headerView_->setFrame(currentFrameOfHeaderView()); }

}  // namespace quellan
