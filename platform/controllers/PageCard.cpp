/*
 * Builds the card on which a page is shown: content_ holds and clips the page, while the arrow
 * view is its sibling and sticks out over the card's edge. Presentation controllers first choose
 * with setRaised() between a floating card and one that fills the window, then show or hide the
 * arrow to match. The arrow is placed in the card's own coordinates, so it moves along with the
 * card.
 */
#include "platform/controllers/PageCard.h"

#include <numbers>

namespace ui {

namespace {

// An arrow that points up. Its sides curve into the card's edge.
Path arrowShape() {
    constexpr double width = PageCard::arrowWidth, middle = width / 2, height = PageCard::arrowLength;
    // The outer control points lie at base height, e.g. (5, 10) after the start (0, 10), so the
    // sides leave the card's edge without a corner.
    constexpr double roundness = 2.5, run = 5;
    Path path;
    path.moveTo({0, height});
    path.curveTo({run, height}, {middle - roundness * 2, roundness}, {middle - roundness, roundness / 2});
    path.curveTo({middle - roundness / 2, 0}, {middle + roundness / 2, 0}, {middle + roundness, roundness / 2});
    path.curveTo({middle + roundness * 2, roundness}, {width - run, height}, {width, height});
    path.close();
    return path;
}

class ArrowView : public View {
public:
    ArrowView() : View({0, 0, PageCard::arrowWidth, PageCard::arrowLength}) {
        setHidden(true);
        setUserInteractionEnabled(false);
        layer().setShadowColor(Color::black());
        layer().setShadowOpacity(0.2);
        layer().setShadowRadius(5);
        layer().setShadowPath(arrowShape());
    }

    // draw() fills the shape with the tint color, so a new tint needs a redraw.
    void tintColorDidChange() override { setNeedsDisplay(); }

    void draw(Canvas& canvas) override {
        canvas.setFillColor(tintColor());
        canvas.fill(arrowShape());
    }
};

double turn(PopoverArrow direction) {
    constexpr double quarter = std::numbers::pi / 2;
    switch (direction) {
        case PopoverArrow::down:
            return 2 * quarter;
        case PopoverArrow::left:
            return -quarter;
        case PopoverArrow::right:
            return quarter;
        default:
            return 0;
    }
}

}  // namespace

PageCard::PageCard() : content_(make<View>()), arrow_(make<ArrowView>()) {
    content_->setAutoresizing({true, true});
    // Only content_ clips. Clipping the card itself would cut off the arrow.
    content_->setClipsToBounds(true);
    addSubviews({arrow_, content_});
    layer().setShadowColor(Color::black());
    layer().setShadowRadius(20);
    layer().setShadowOffset({0, 8});
    setRaised(true);
}

void PageCard::hold(Ref<View> page) {
    if (!content_->subviews().empty()) return;  // has the page, or the placeholder of a PresentationRun
    page->setFrame(content_->bounds());
    content_->addSubview(std::move(page));
}

void PageCard::setRaised(bool raised) {
    isRaised_ = raised;
    // Both views need the radius: the card for its background, content_ to clip the page.
    setContinuousCornerRadius(raised ? roundness : 0);
    content_->setContinuousCornerRadius(raised ? roundness : 0);
    layer().setShadowOpacity(raised ? 0.22 : 0);
    setBackgroundColor(raised ? std::optional(Color::white()) : std::nullopt);
}

void PageCard::pointAt(Point tip, PopoverArrow direction) {
    Transform turned = Transform::rotation(turn(direction));
    // The view is positioned by its center, half an arrow length behind the tip. For `right`, (0,
    // 5) turns into (-5, 0), so a tip at x = 330 puts the center at 325.
    Point toMiddle = turned.apply(Point{0, arrowLength / 2});
    auto color = content_->subviews().empty() ? std::nullopt : content_->subviews().front()->backgroundColor();
    arrow_->setTintColor(color.value_or(Color::white()));
    arrow_->setHidden(false);
    arrow_->setTransform(turned);
    arrow_->setCenter(tip + toMiddle);
}

}  // namespace ui
