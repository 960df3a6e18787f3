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
    for (const Ref<ui::View>& piece : {Ref<ui::View>(iconView_), Ref<ui::View>(offerStack_)}) {
        piece->setHidden(true);
        addSubview(piece);
    }
}

void ProductTitleView::setIconAspectRatio(std::optional<AspectRatio> ratio) {
    iconAspectRatio_ = ratio;
    setNeedsLayout();
}

// Coming and going.

void ProductTitleView::place(const Ref<ui::View>& piece, double offset) {
    ui::Rect frame = piece->frame();
    frame.y = marginRect(*this).midY() - frame.height / 2 + offset;
    piece->setFrame(frame);
}

void ProductTitleView::updateTitleView(ProductNavigationBarMode mode, double velocity) {
    constexpr double verticalOffset = 4, slowest = 0.3, fastest = 0.05, highestVelocity = 5;
    const std::vector<Ref<ui::View>> pieces = {iconView_, offerStack_};
    bool isShowing = mode == ProductNavigationBarMode::lockupScrolledAway;
    if (!isShowing && iconView_->isHidden() && offerStack_->isHidden()) return;

    layoutIfNeeded();
    ui::withoutAnimation([&] {
        for (const auto& piece : pieces) {
            if (!isShowing || !piece->isHidden()) continue;
            piece->setAlpha(0);
            piece->setHidden(piece->frame().isEmpty());
            place(piece, verticalOffset);
        }
    });
    double speed = std::min(std::abs(velocity), highestVelocity) / highestVelocity;
    auto change = [&] {
        for (const auto& piece : pieces) {
            piece->setAlpha(isShowing ? 1 : 0);
            place(piece, isShowing ? 0 : verticalOffset);
        }
    };
    ui::animate(std::lerp(slowest, fastest, speed), change,
                [self = Weak<ProductTitleView>(this), pieces, isShowing, update = ++updateCount_](bool) {
                    auto view = self.lock();
                    if (!view || view->updateCount_ != update) return;
                    for (const auto& piece : pieces) piece->setHidden(!isShowing || piece->frame().isEmpty());
                });
}

// Layout.

void ProductTitleView::layoutSubviews() {
    ui::Rect area = marginRect(*this), offer = offerFrame(area);
    offerStack_->setFrame(offer);
    iconView_->setFrame(iconFrame(area, offer));
}

// At the end of the bar, before the buttons there.
ui::Rect ProductTitleView::offerFrame(const ui::Rect& area) const {
    auto inReadingDirection = [&](const ui::Rect& rect) { return ui::mirrored(rect, area, layoutDirection()); };
    ui::Size size = offerStack_->sizeThatFits(area.size());
    ui::Rect frame({area.maxX() - size.width, area.midY() - size.height / 2}, size);
    std::vector<ui::Rect> buttons;
    for (const ui::Rect& overlay : contentOverlays()) buttons.push_back(inReadingDirection(overlay));
    std::ranges::sort(buttons, std::greater(), &ui::Rect::x);
    for (const ui::Rect& button : buttons)
        if (button.intersects(frame)) frame.x = button.x - frame.width;
    return area.x < frame.x ? inReadingDirection(frame) : ui::Rect();
}

ui::Rect ProductTitleView::iconFrame(const ui::Rect& area, const ui::Rect& offer) const {
    if (!iconAspectRatio_ || iconAspectRatio_->horizontal <= 0) return {};
    ui::Size size{iconWidth, iconWidth * iconAspectRatio_->vertical / iconAspectRatio_->horizontal};
    ui::Rect frame = centered(size, area);
    auto overlays = contentOverlays();
    overlays.push_back(offer);
    bool isCovered = std::ranges::any_of(overlays, [&](const ui::Rect& other) { return other.intersects(frame); });
    return isCovered ? ui::Rect() : frame;
}

}  // namespace quellan
