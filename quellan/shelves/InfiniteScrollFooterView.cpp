/*
 * Shows a centered activity indicator on a white background, as wide as the list allows and with a
 * height that depends on the traits. Color and animation are kept in the indicator itself, so the
 * footer has no state of its own to synchronize.
 */
#include "quellan/shelves/InfiniteScrollFooterView.h"

#include "platform/controls/ActivityIndicator.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

constinit const ui::CellClass InfiniteScrollFooterView::cellClass{"InfiniteScrollFooterView",
                                                                  ui::makeCell<InfiniteScrollFooterView>};

double InfiniteScrollFooterView::preferredHeight(const ui::TraitCollection& traits) {
    return Dimension::bodySpace32.value(traits);
}

InfiniteScrollFooterView::InfiniteScrollFooterView() : activityIndicator_(make<ui::ActivityIndicator>()) {
    setBackgroundColor(ui::Color::white());
    addSubview(activityIndicator_);
}

ui::Color InfiniteScrollFooterView::color() const { return activityIndicator_->color(); }
void InfiniteScrollFooterView::setColor(ui::Color color) { activityIndicator_->setColor(color); }
bool InfiniteScrollFooterView::isAnimating() const { return activityIndicator_->isAnimating(); }

void InfiniteScrollFooterView::setAnimating(bool animating) {
    animating ? activityIndicator_->start() : activityIndicator_->stop();
}

// Takes the full width offered but disregards the available height, so both size methods agree on
// preferredHeight().
ui::Size InfiniteScrollFooterView::sizeThatFits(ui::Size available) {
    return {available.width, preferredHeight(traitCollection())};
}

ui::Size InfiniteScrollFooterView::intrinsicContentSize() {
    return {ui::noIntrinsicSize, preferredHeight(traitCollection())};
}

void InfiniteScrollFooterView::layoutSubviews() {
    ui::Size size = activityIndicator_->sizeThatFits(bounds().size());
    ui::Point middle = bounds().center();
    // In bounds of 320 x 32, an indicator of 20 x 20 gets its origin at (150, 6).
    activityIndicator_->setFrame({{middle.x - size.width / 2, middle.y - size.height / 2}, size});
}

// A reused footer stands still until setAnimating(true) is called again.
void InfiniteScrollFooterView::prepareForReuse() { setAnimating(false); }

void InfiniteScrollFooterView::willMoveToSuperview(ui::View* superview) {
    // A null superview means that the footer is being removed.
    if (!superview) setAnimating(false);
}

}  // namespace quellan
