/*
 * Shows, places and fades the two bars as part of the list's layout. While the list moves,
 * layOut() brings them to the front and makes them opaque; the first layout at rest starts the
 * fade. The bars are sublayers of the list and share its coordinates, which scroll with the
 * content, so they must be placed again whenever the offset changes.
 */
#include "platform/lists/ScrollIndicators.h"

#include <algorithm>

#include "platform/graphics/Pixels.h"
#include "platform/layers/Animation.h"
#include "platform/lists/ScrollView.h"

namespace ui {

namespace {

constexpr double thickness = 3, margin = 3;

struct Span {
    double start, length;
};

// Position and length of a bar on a track of length `track`. The bar gets shorter when the list is beyond an edge.
Span barOn(double track, double visible, double offset, double scrollable) {
    constexpr double leastLength = 36;
    // A track of 600 with 600 visible and 1200 to scroll gives a bar of 200. At the offset 600 it
    // starts at 400 * 0.5 = 200.
    double length = std::min(std::max(track * visible / (visible + scrollable), leastLength), track);
    double start = (track - length) * std::clamp(offset / scrollable, 0.0, 1.0);
    double beyond = offset - std::clamp(offset, 0.0, scrollable);
    // Beyond the first edge the end moves back, beyond the last one the start moves on. In the
    // example, the offset 1250 is 50 too far: the bar starts at 450 and is 150 long.
    double end = start + length - std::max(-beyond, 0.0);
    start += std::max(beyond, 0.0);
    return {std::min(start, track - thickness), std::max(end - start, thickness)};
}

Ref<Layer> makeBar() {
    auto bar = make<Layer>();
    bar->setBackgroundColor(Color::black().withAlpha(0.4));
    bar->setBorderColor(Color::white().withAlpha(0.3));
    bar->setBorderWidth(0.5);
    bar->setCornerRadius(thickness / 2);
    return bar;
}

}  // namespace

void ScrollIndicators::layOut(ScrollView& list) {
    bool isMoving = list.isMoving();
    // A list that has not moved yet gets no layers.
    if (!isMoving && bars_.empty()) return;
    withoutAnimation([&] {
        if (isMoving) show(list);
        place(list);
    });
    if (!isMoving && isShown_) fade();
}

void ScrollIndicators::show(ScrollView& list) {
    if (bars_.empty()) bars_ = {makeBar(), makeBar()};
    const auto& layers = list.layer().sublayers();
    // Compares from the back, where the frontmost layers are. The size is checked first, because
    // std::equal would otherwise read past the beginning of a shorter list.
    bool areInFront = layers.size() >= bars_.size() && std::equal(bars_.rbegin(), bars_.rend(), layers.rbegin());
    for (const auto& bar : bars_) {
        if (!areInFront) list.layer().addSublayer(bar);
        bar->setOpacity(1);
    }
    isShown_ = true;
}

void ScrollIndicators::place(const ScrollView& list) {
    EdgeInsets own = list.scrollIndicatorInsets(), system = list.systemInset(), content = list.effectiveContentInset();
    Rect bounds = list.bounds(), range = list.offsetRange();
    Rect area = bounds.inset(own).inset(system).inset({margin, margin, margin, margin});
    // Counted from the lowest offset at rest, so that barOn() gets 0 there even if insets make
    // that offset negative.
    Point offset = bounds.origin() - range.origin();

    bars_[0]->setHidden(!list.showsVerticalIndicator() || range.height <= 0);
    Span down = barOn(area.height, bounds.height - content.top - content.bottom, offset.y, range.height);
    bars_[0]->setFrame(mirrored({area.maxX() - thickness, area.y + down.start, thickness, down.length}, bounds,
                                list.layoutDirection()));

    bars_[1]->setHidden(!list.showsHorizontalIndicator() || range.width <= 0);
    Span across = barOn(area.width, bounds.width - content.left - content.right, offset.x, range.width);
    bars_[1]->setFrame({area.x + across.start, area.maxY() - thickness, across.length, thickness});
}

void ScrollIndicators::fade() {
    // Cleared at once and not after the animation, so that further layouts at rest do not start
    // the fade again.
    isShown_ = false;
    animate(0.3, {.delay = 0.5, .allowsTouches = true}, [&] {
        for (const auto& bar : bars_) bar->setOpacity(0);
    });
}

}  // namespace ui
