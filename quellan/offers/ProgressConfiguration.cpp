/*
 * Draws progress as two strokes on the same circular path: the outline is the full track, and the
 * effect shape covers it as far as the progress goes. Applying sets paths and colors, while layout
 * only places the two shapes.
 */
#include "quellan/offers/ProgressConfiguration.h"

#include "quellan/theme/Theme.h"

namespace quellan {

// Built on first use, then shared. The radius is half the width, 24 / 2 = 12, which turns the
// rounded square into a circle.
const ui::Path& ProgressConfiguration::ringPath() {
    static const auto path = ui::Path::rounded({{}, ringSize}, ringSize.width / 2);
    return path;
}

void ProgressConfiguration::applyRing(ui::ShapeLayer& outline) {
    // Without a former path there is nothing to morph from, so the ring is set directly.
    if (outline.path()) {
        morphPath(outline, ringPath());
    } else {
        outline.setPath(ringPath());
    }
    outline.setStrokeColor(Theme::indeterminateProgressTrackColor);
    outline.setLineWidth(lineWidth);
}

void ProgressConfiguration::apply(OfferButtonConfigurable& button) {
    applyRing(button.outlineShape());
    button.effectShape().setPath(ringPath());
    button.effectShape().setStrokeColor(Theme::offerButtonTintColor);
    button.effectShape().setLineWidth(lineWidth);
    // A progress of 0.25 strokes a quarter of the ring.
    button.effectShape().setStrokeEnd(progress);
    button.imageView().setHidden(true);
    button.label().setHidden(true);
}

void ProgressConfiguration::layout(const ui::Rect& rect, OfferButtonConfigurable& button) {
    button.outlineShape().setFrame(centered(ringSize, rect));
    // Equal frames keep the arc exactly on the track.
    button.effectShape().setFrame(button.outlineShape().frame());
}

}  // namespace quellan
