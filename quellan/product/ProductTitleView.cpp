/*
 * Places a product's icon and buy button in the navigation bar and fades them in or out. The
 * layout positions the buy button first and then the icon, which has to keep clear of it and of
 * the bar's own buttons. An empty frame stands for a lack of room, and updateTitleView() hides a
 * view with such a frame.
 */
#include "quellan/product/ProductTitleView.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "platform/graphics/Pixels.h"
#include "platform/layers/Animation.h"
#include "quellan/theme/LabelPlacement.h"

namespace quellan {

ProductTitleView::ProductTitleView(const ui::Rect& frame) : NavigationBarTitleView(frame) {
    iconView_->setShadow(productArtworkShadow);
    offerStack_->offerButton()->setLayoutDelegate(Weak<ui::View>(*this));
    for (const Ref<ui::View>& view : {Ref<ui::View>(iconView_), Ref<ui::View>(offerStack_)}) {
        // Both start out hidden, so a first request to hide them returns early in
        // updateTitleView().
        view->setHidden(true);
        addSubview(view);
    }
}

void ProductTitleView::setIconAspectRatio(std::optional<AspectRatio> ratio) {
    iconAspectRatio_ = ratio;
    setNeedsLayout();
}

// Showing and hiding.

void ProductTitleView::centerVertically(const Ref<ui::View>& view, double offset) {
    ui::Rect frame = view->frame();
    frame.y = marginRect(*this).midY() - frame.height / 2 + offset;
    view->setFrame(frame);
}

void ProductTitleView::updateTitleView(ProductNavigationBarMode mode, double velocity) {
    constexpr double verticalOffset = 4, slowest = 0.3, fastest = 0.05, highestVelocity = 5;
    const std::vector<Ref<ui::View>> views = {iconView_, offerStack_};
    bool isShowing = mode == ProductNavigationBarMode::lockupScrolledAway;
    if (!isShowing && iconView_->isHidden() && offerStack_->isHidden()) return;

    // The frames must be current, because the code below tests them for emptiness and moves them.
    layoutIfNeeded();
    ui::withoutAnimation([&] {
        for (const auto& view : views) {
            // A view that is still fading out is not hidden yet. It skips this starting state and
            // fades back in from where it is.
            if (!isShowing || !view->isHidden()) continue;
            view->setAlpha(0);
            view->setHidden(view->frame().isEmpty());
            centerVertically(view, verticalOffset);
        }
    });
    // The direction does not matter. A velocity of 2.5 gives 0.5 and thus a duration of 0.175;
    // from 5 upwards it stays at 0.05, and at rest it is 0.3.
    double speed = std::min(std::abs(velocity), highestVelocity) / highestVelocity;
    auto change = [&] {
        for (const auto& view : views) {
            view->setAlpha(isShowing ? 1 : 0);
            centerVertically(view, isShowing ? 0 : verticalOffset);
        }
    };
    ui::animate(std::lerp(slowest, fastest, speed), change,
                [self = Weak<ProductTitleView>(this), views, isShowing, update = ++updateCount_](bool) {
                    auto titleView = self.lock();
                    // A later call has raised the count. Without this check, the end of an old
                    // fade-out would hide views that are being shown again.
                    if (!titleView || titleView->updateCount_ != update) return;
                    for (const auto& view : views) view->setHidden(!isShowing || view->frame().isEmpty());
                });
}

// Layout.

void ProductTitleView::layoutSubviews() {
    ui::Rect area = marginRect(*this), offer = offerFrame(area);
    offerStack_->setFrame(offer);
    iconView_->setFrame(iconFrame(area, offer));
}

// At the end of the bar, before its buttons. Empty if there is no room.
ui::Rect ProductTitleView::offerFrame(const ui::Rect& area) const {
    // The position is worked out as if the text ran from left to right, and mirrored back at the
    // end if needed.
    auto inReadingDirection = [&](const ui::Rect& rect) { return ui::mirrored(rect, area, layoutDirection()); };
    ui::Size size = offerStack_->sizeThatFits(area.size());
    ui::Rect frame({area.maxX() - size.width, area.midY() - size.height / 2}, size);
    std::vector<ui::Rect> buttons;
    for (const ui::Rect& overlay : contentOverlays()) buttons.push_back(inReadingDirection(overlay));
    // From right to left: the frame only ever moves left, so one pass is enough. In an area from 0
    // to 300, a frame 60 wide starts at 240; a button at 250 moves it to 190, and one from 180 to
    // 220 moves it on to 120.
    std::ranges::sort(buttons, std::greater(), &ui::Rect::x);
    for (const ui::Rect& button : buttons)
        if (button.intersects(frame)) frame.x = button.x - frame.width;
    return area.x < frame.x ? inReadingDirection(frame) : ui::Rect();
}

ui::Rect ProductTitleView::iconFrame(const ui::Rect& area, const ui::Rect& offer) const {
    // The width is a divisor below, so it must be positive. A ratio of 4 to 3 gives an icon of 28
    // by 21.
    if (!iconAspectRatio_ || iconAspectRatio_->horizontal <= 0) return {};
    ui::Size size{iconWidth, iconWidth * iconAspectRatio_->vertical / iconAspectRatio_->horizontal};
    ui::Rect frame = centered(size, area);
    auto overlays = contentOverlays();
    overlays.push_back(offer);
    bool isCovered = std::ranges::any_of(overlays, [&](const ui::Rect& other) { return other.intersects(frame); });
    // Unlike the buy button, the icon does not move aside: it stays centered or gets no frame.
    return isCovered ? ui::Rect() : frame;
}

}  // namespace quellan
