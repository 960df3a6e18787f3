#include "quellan/offers/IndeterminateProgressConfiguration.h"

#include <numbers>

#include "platform/layers/Transaction.h"
#include "quellan/offers/ProgressConfiguration.h"

namespace quellan {

namespace {

constexpr std::string_view turning = "rotation";

void turnForever(ui::Layer& layer) {
    layer.add(
        {.property = "transform.rotation.z", .from = 0.0, .to = 2 * std::numbers::pi, .duration = 1, .repeats = true},
        turning);
}

}  // namespace

void IndeterminateProgressConfiguration::apply(OfferButtonConfigurable& button) {
    ui::ShapeLayer& outline = button.outlineShape();
    ProgressConfiguration::applyRing(outline);
    outline.setStrokeStart(0.1);
    outline.setStrokeEnd(0.9);
    outline.setFillColor(ui::Color::clear());
    button.imageView().setHidden(true);
    button.label().setHidden(true);
    button.effectShape().setHidden(true);

    ui::Transaction::onCompletion(
        [look = Weak<IndeterminateProgressConfiguration>(this), layer = Weak<ui::Layer>(outline)] {
            auto shown = look.lock();
            auto ring = layer.lock();
            if (shown && !shown->hasBeenUnapplied && ring) turnForever(*ring);
        });
}

void IndeterminateProgressConfiguration::unapply(OfferButtonConfigurable& button) {
    hasBeenUnapplied = true;
    button.outlineShape().removeAnimation(turning);
}

void IndeterminateProgressConfiguration::layout(const ui::Rect& rect, OfferButtonConfigurable& button) {
    button.outlineShape().setFrame(centered(intrinsicContentSize(), rect));
}

ui::Size IndeterminateProgressConfiguration::intrinsicContentSize() const { return ProgressConfiguration::ringSize; }

}  // namespace quellan
