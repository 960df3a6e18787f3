/*
 * Derives the header's frame and the look of the navigation bar from one number, the header
 * offset. Up to offsetWithoutImage() the bar's background fades in, and beyond it the bar's title
 * does. didScroll() applies all of this from the current state of the list, so it must also be
 * called after a change of insets or width that doesn't scroll.
 */
#include "quellan/shelves/UberScrollCoordinator.h"

#include <algorithm>

#include "quellan/theme/RGBAInterpolator.h"

namespace quellan {

UberScrollCoordinator::UberScrollCoordinator(Ref<UberHeaderView> headerView, Ref<ui::ScrollView> scrollView)
    : headerView_(std::move(headerView)), scrollView_(std::move(scrollView)) {}

double UberScrollCoordinator::headerOffset(ui::Point contentOffset) const {
    // At rest, the list's offset is minus the sum of both insets: with 88 from the system and 172
    // for the header, -260 gives 0.
    return systemTopInset() + scrollView_->contentInset().top + contentOffset.y;
}

// An image 200 high under a system inset of 88 is covered after 112.
double UberScrollCoordinator::offsetWithoutImage() const { return headerView_->imageHeight() - systemTopInset(); }

// Header.

void UberScrollCoordinator::didScroll() {
    constexpr double parallax = 0.28;  // the image moves this fraction less than the header
    double offset = headerOffset();
    headerView_->setFrame(headerFrame(offset, scrollView_->frame().width));
    // At offset 100, the header has moved up by 100 and the image down by 28 within it, so the
    // image appears to move 72. Pulling down gives no parallax, since the header is stretched
    // instead.
    headerView_->setImageParallaxY(std::max(offset * parallax, 0.0));
    updateNavigationBar();
    if (auto handler = statusBarOpacityHandler_) handler(backgroundOpacity(offset), scrollView_->velocity().y);
}

ui::Rect UberScrollCoordinator::headerFrame(double offset, double width) const {
    ui::Size size = headerView_->sizeThatFits({width, ui::unlimited});
    // At offset -40, a header of 260 is 300 high and stays attached to the top edge.
    if (offset < 0) return {0, 0, size.width, size.height - offset};
    return {0, -std::min(offset, size.height), size.width, size.height};
}

bool UberScrollCoordinator::updateHeaderWidth() {
    double width = scrollView_->frame().width;
    ui::Rect frame = headerView_->frame();
    if (frame.width == width) return false;
    // The height stays as it was until didScroll() calculates it for the new width.
    headerView_->setFrame({frame.origin(), {width, frame.height}});
    return true;
}

// Excludes the system's inset, which is added automatically, and the header's growth while the page is pulled down.
ui::EdgeInsets UberScrollCoordinator::suggestedContentInset() const {
    double height = headerView_->sizeThatFits({scrollView_->frame().width, ui::unlimited}).height;
    return {height - systemTopInset(), 0, 0, 0};
}

// Navigation bar.

double UberScrollCoordinator::backgroundOpacity(double offset) const {
    double distance = offsetWithoutImage();
    // If the system's inset covers the whole image, there is no distance to fade over, so the bar
    // is opaque unless the page is pulled down.
    if (!(distance > 0)) return offset < 0 ? 0 : 1;
    return std::clamp(offset / distance, 0.0, 1.0);
}

// The bar's title fades in while the lower half of the header's title moves under the bar.
double UberScrollCoordinator::titleOpacity(double offset) const {
    double half = headerView_->titleHeight() / 2;
    // With 112 to cover the image and a title of 60, the fade starts at 142, is half done at 157
    // and ends at 172.
    double distance = offset - offsetWithoutImage() - half;
    return half > 0 && distance > 0 ? std::min(distance / half, 1.0) : 0;
}

// White over the image, and the app's tint color over the bar's background.
std::optional<ui::Color> UberScrollCoordinator::barTintColor(double backgroundOpacity) const {
    if (backgroundOpacity >= 1) return {};
    auto blend = [](double from, double to, double fraction) { return to * fraction + from * (1 - fraction); };
    return RGBAInterpolator{ui::Color::white(), scrollView_->tintColor(), blend}.color(backgroundOpacity);
}

void UberScrollCoordinator::attach(Weak<ui::NavigationBar> bar) {
    navigationBar_ = std::move(bar);
    updateNavigationBar();
    if (auto handler = statusBarOpacityHandler_) handler(backgroundOpacity(headerOffset()), 0);
}

void UberScrollCoordinator::updateNavigationBar() {
    auto bar = navigationBar();
    if (!bar) return;
    double offset = headerOffset(), opacity = backgroundOpacity(offset);
    bar->setBackgroundOpacity(opacity);
    bar->setTitleOpacity(titleOpacity(offset));
    bar->setTintColor(barTintColor(opacity));
}

void UberScrollCoordinator::resetNavigationBar() {
    auto bar = navigationBar();
    // Without a bar there is nothing to restore, so repeated calls have no effect and don't reach
    // the handler.
    if (!bar) return;
    bar->setBackgroundOpacity(1);
    bar->setTitleOpacity(1);
    bar->setTintColor({});
    // From here on, scrolling leaves the bar alone until the next attach().
    navigationBar_ = {};
    if (auto handler = statusBarOpacityHandler_) handler(1, 0);
}

// Snapping.

void UberScrollCoordinator::willEndDragging(double velocity, ui::Point& target) const {
    if (scrollView_->frame().height > scrollView_->contentSize().height) return;  // content may be too short to snap
    double offset = headerOffset(target);
    if (!(offset > 0)) return;
    double withoutImage = offsetWithoutImage(), title = headerView_->titleHeight();
    if (offset > withoutImage + title) return;

    double rest = withoutImage + title;
    if (offset <= withoutImage) {
        // If the image is covered after 112, scrolling on snaps it away from a target offset of
        // about 8, while scrolling back shows it again unless the target is beyond 56.
        double needed = velocity >= 0 ? 0.07 : 0.5;  // fraction of the image to scroll before it snaps away
        rest = offset > needed * withoutImage ? withoutImage : 0;
    }
    // The target is in the list's coordinates, so it is moved by the difference between the two
    // header offsets.
    target.y += rest - offset;
}

}  // namespace quellan
