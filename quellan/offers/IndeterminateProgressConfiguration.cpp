/*
 * Turns an offer button into a spinner by styling its outline as an open ring, hiding its other
 * parts and starting an endless rotation when the current transaction has completed. unapply()
 * stops the rotation and sets a flag, so that a completion that comes later doesn't start it
 * again.
 */
#include "quellan/offers/IndeterminateProgressConfiguration.h"

#include "platform/layers/Animation.h"
#include "platform/layers/Transaction.h"
#include "quellan/offers/ProgressConfiguration.h"

namespace quellan {

static constexpr std::string_view rotation = "rotation";

void IndeterminateProgressConfiguration::apply(OfferButtonConfigurable& button) {
    ui::ShapeLayer& outline = button.outlineShape();
    ProgressConfiguration::applyRing(outline);
    // The stroke runs from 0.1 to 0.9 of the path, which leaves a fifth open. Without this gap,
    // the rotation couldn't be seen.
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
            if (shown && !shown->hasBeenUnapplied && ring) ui::rotateForever(*ring, rotation);
        });
}

void IndeterminateProgressConfiguration::unapply(OfferButtonConfigurable& button) {
    hasBeenUnapplied = true;
    button.outlineShape().removeAnimation(rotation);
}

void IndeterminateProgressConfiguration::layout(const ui::Rect& rect, OfferButtonConfigurable& button) {
    button.outlineShape().setFrame(centered(intrinsicContentSize(), rect));
}

ui::Size IndeterminateProgressConfiguration::intrinsicContentSize() const { return ProgressConfiguration::ringSize; }

}  // namespace quellan
