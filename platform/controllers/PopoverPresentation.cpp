/*
 * Places a page's card beside an anchor, which is a bar button or a rectangle in a view, and
 * chooses the side its arrow is on. place() does the geometry: it limits the wanted size to the
 * window, tries the permitted sides in turn and derives the arrow's tip from the resulting frame.
 * Both the frame and the arrow come from place(), which stores nothing, so they agree as long as
 * its inputs stay the same. When the current style is fullScreen, the card fills the container and
 * has no arrow.
 */
#include "platform/controllers/PopoverPresentation.h"

#include <algorithm>

#include "platform/controllers/PageCard.h"
#include "platform/controllers/ViewController.h"
#include "platform/layers/Animation.h"

namespace ui {

namespace {

constexpr Size usualSize{320, 400};
constexpr double windowMargin = 10;
constexpr double distance = PageCard::arrowLength + 2;

// The part of the window where a card with this arrow fits beside the anchor.
Rect areaBeside(const Rect& anchor, PopoverArrow arrow, const Rect& window) {
    // The arrow points at the anchor, so the card is on the opposite side: `up` means below it.
    // With an anchor that ends at y = 100, the room starts at 112. The lower limit of 0 keeps the
    // room inside the window if the anchor is beyond its edge.
    switch (arrow) {
        case PopoverArrow::up:
            return window.inset({std::max(anchor.maxY() + distance - window.y, 0.0), 0, 0, 0});
        case PopoverArrow::down:
            return window.inset({0, 0, std::max(window.maxY() - anchor.y + distance, 0.0), 0});
        case PopoverArrow::left:
            return window.inset({0, std::max(anchor.maxX() + distance - window.x, 0.0), 0, 0});
        default:
            return window.inset({0, 0, 0, std::max(window.maxX() - anchor.x + distance, 0.0)});
    }
}

Size fitted(Size size, const Rect& room) {
    return {std::min(size.width, std::max(room.width, 0.0)), std::min(size.height, std::max(room.height, 0.0))};
}

// Centers the frame at `middle` as far as `room` allows.
Rect placed(Size size, Point middle, const Rect& room) {
    // The upper limits come first and the lower ones last, so a frame larger than the room starts
    // at its top left. A width of 320 centered at 350 in a room from 10 to 380 gives x = 60
    // instead of 190.
    double x = std::min(middle.x - size.width / 2, room.maxX() - size.width);
    double y = std::min(middle.y - size.height / 2, room.maxY() - size.height);
    return {{std::max(x, room.x), std::max(y, room.y)}, size};
}

// The position of the arrow's tip, in the card's coordinates, that is nearest to the point.
Point tipTowards(Point point, PopoverArrow arrow, const Rect& card) {
    auto along = [](double place, double start, double length) {
        // Keeps the whole arrow off the rounded corners: 14 + 13 = 27 from each end. The limit of
        // length / 2 matters for short cards, since std::clamp requires that the lower bound
        // doesn't exceed the upper one.
        double corner = std::min(PageCard::roundness + PageCard::arrowWidth / 2, length / 2);
        return std::clamp(place - start, corner, length - corner);
    };
    Point tip{along(point.x, card.x, card.width), along(point.y, card.y, card.height)};
    if (arrow == PopoverArrow::up) tip.y = -PageCard::arrowLength;
    if (arrow == PopoverArrow::down) tip.y = card.height + PageCard::arrowLength;
    if (arrow == PopoverArrow::left) tip.x = -PageCard::arrowLength;
    if (arrow == PopoverArrow::right) tip.x = card.width + PageCard::arrowLength;
    return tip;
}

}  // namespace

PopoverPresentationController::PopoverPresentationController(ViewController& presented)
    : ShadedPresentationController(presented, {}) {
    shade().setBackgroundColor(lightShade);
}

std::optional<Rect> PopoverPresentationController::anchor() const {
    Ref<View> view = barButtonItem_ ? barButtonItem_->shownView() : sourceView_.lock();
    // Needs a containerView(). An anchor outside its window can't be converted to its coordinates
    // and counts as none.
    if (!view || !view->window() || view->window() != containerView()->window()) return {};
    bool isWhole = barButtonItem_ || sourceRect_.isNull();
    return convertRect(isWhole ? view->bounds() : sourceRect_, view.get(), containerView());
}

// Returns the first permitted side where the card fits in its full size. If there is none, the card covers the anchor
// and has no arrow.
PopoverPresentationController::Place PopoverPresentationController::place() const {
    Rect window = containerView()->safeAreaFrame().inset({windowMargin, windowMargin, windowMargin, windowMargin});
    Size wish = presentedViewController()->preferredContentSize();
    // Each dimension falls back on its own: a wish of 0 x 600 becomes 320 x 600.
    Size size = fitted(
        {wish.width > 0 ? wish.width : usualSize.width, wish.height > 0 ? wish.height : usualSize.height}, window);
    std::optional<Rect> anchor = this->anchor();
    if (!anchor) return {placed(size, window.center(), window), {}, {}};
    // The order is the preference. In a window from y = 10 to 790 with an anchor from 700 to 740,
    // a height of 400 doesn't fit below, where 38 are left. Above, the room ends at 688, so the
    // card starts at 288 and the tip is at 698.
    for (PopoverArrow arrow : {PopoverArrow::up, PopoverArrow::down, PopoverArrow::left, PopoverArrow::right}) {
        if (!contains(permittedArrowDirections_, arrow)) continue;
        Rect room = areaBeside(*anchor, arrow, window);
        if (fitted(size, room) != size) continue;
        Rect frame = placed(size, anchor->center(), room);
        return {frame, arrow, tipTowards(anchor->center(), arrow, frame)};
    }
    return {placed(size, anchor->center(), window), {}, {}};
}

Rect PopoverPresentationController::frameOfPresentedViewInContainerView() const {
    if (!containerView()) return {};
    bool fillsWindow = currentStyle() == ModalPresentationStyle::fullScreen;
    return fillsWindow ? containerView()->bounds() : place().frame;
}

void PopoverPresentationController::containerViewWillLayoutSubviews() {
    // Must come first, since it updates isRaised() for the current window width.
    ShadedPresentationController::containerViewWillLayoutSubviews();
    Place place = this->place();
    if (place.arrow && card().isRaised()) {
        card().pointAt(place.tip, *place.arrow);
    } else {
        card().hideArrow();
    }
}

void PopoverPresentationController::setAway(bool aside) {
    // A raised card fades in place together with the shade; one that fills the window slides like
    // other pages.
    if (!card().isRaised()) return ShadedPresentationController::setAway(aside);
    card().setAlpha(aside ? 0 : 1);
    shade().setAlpha(aside ? 0 : 1);
}

void PopoverPresentationController::didTapOutside() {
    if (Ref<ViewController> presented = presentedViewController()) presented->dismissAnimated(true);
}

}  // namespace ui
