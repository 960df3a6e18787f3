/*
 * Derives the thickness of separator lines from the display scale.
 */
#include "quellan/views/SeparatorView.h"

#include <algorithm>
#include <cmath>

#include "platform/graphics/Pixels.h"

namespace quellan {

double hairline(const ui::TraitCollection& traits) {
    double scale = ui::usableScale(traits.displayScale);
    // Scale 3 gives floor(1.5) = 1 pixel, a third of a point; scale 1 gives 0, raised to 1 pixel.
    return std::max(std::floor(scale * 0.5), 1.0) / scale;
}

SeparatorView::SeparatorView(const ui::Rect& frame) : View(frame) { View::setBackgroundColor(separatorColor); }

ui::Size SeparatorView::sizeThatFits(ui::Size available) { return {available.width, hairline(traitCollection())}; }

}  // namespace quellan
