#include "platform/controllers/PageCard.h"

#include <numbers>

namespace ui {

namespace {

// Points up. Its foot runs out into the card's edge.
class ArrowView : public View {
public:
    ArrowView() : View({0, 0, PageCard::arrowWidth, PageCard::arrowLength}) {
        setHidden(true);
        setUserInteractionEnabled(false);
    }

    void draw(Canvas& canvas) override {
        constexpr double width = PageCard::arrowWidth, middle = width / 2, height = PageCard::arrowLength,
                         roundness = 2.5, run = 5;
        Path path;
        path.moveTo({0, height});
        path.curveTo({run, height}, {middle - roundness * 2, roundness}, {middle - roundness, roundness / 2});
        path.curveTo({middle - roundness / 2, 0}, {middle + roundness / 2, 0}, {middle + roundness, roundness / 2});
        path.curveTo({middle + roundness * 2, roundness}, {width - run, height}, {width, height});
        path.close();
        canvas.setFillColor(Color::white());
        canvas.fill(path);
    }
};

}  // namespace

PageCard::PageCard() : content_(make<View>()), arrow_(make<ArrowView>()) {
    content_->setAutoresizing({true, true});
    content_->setClipsToBounds(true);
    addSubview(arrow_);
    addSubview(content_);
    layer().setShadowColor(Color::black());
    layer().setShadowRadius(20);
    layer().setShadowOffset({0, 8});
    setRaised(true);
}

void PageCard::hold(Ref<View> page) {
    if (page->superview() == content_.get()) return;
    page->setFrame(content_->bounds());
    content_->addSubview(std::move(page));
}

void PageCard::setRaised(bool raised) {
    isRaised_ = raised;
    setContinuousCornerRadius(raised ? roundness : 0);
    content_->setContinuousCornerRadius(raised ? roundness : 0);
    layer().setShadowOpacity(raised ? 0.22 : 0);
    setBackgroundColor(raised ? std::optional(Color::white()) : std::nullopt);
}

void PageCard::pointAt(Point tip, PopoverArrow direction) {
    constexpr double quarter = std::numbers::pi / 2;
    double turn = 0;
    Point middle = tip;
    switch (direction) {
        case PopoverArrow::down:
            turn = 2 * quarter;
            middle.y -= arrowLength / 2;
            break;
        case PopoverArrow::left:
            turn = -quarter;
            middle.x += arrowLength / 2;
            break;
        case PopoverArrow::right:
            turn = quarter;
            middle.x -= arrowLength / 2;
            break;
        default:
            middle.y += arrowLength / 2;
    }
    arrow_->setHidden(false);
    arrow_->setTransform(Transform::rotation(turn));
    arrow_->setCenter(middle);
}

}  // namespace ui
