/*
 * Scales lengths by the ratio of a font's leading at the current text size to its leading at the
 * large size, then rounds. FontSource measures both leadings, and Dimension and
 * DimensionEdgeInsets pass them to one shared formula. Nothing is cached here, so each value()
 * call asks for the two fonts again.
 */
#include "quellan/theme/Dimension.h"

#include <cmath>

#include "platform/base/Cases.h"

namespace quellan {

namespace {

double leading(const FontSource& source, const ui::TraitCollection& traits) {
    return std::visit(ui::Cases{[&](ui::TextStyle style) { return ui::Font::preferred(style, traits).leading(); },
                                [&](const FontUseCase& useCase) { return useCase.font(traits).leading(); }},
                      source.value);
}

double rounded(double value, RoundingRule rule) {
    switch (rule) {
        case RoundingRule::toNearestOrEven:
            return std::nearbyint(value);
        case RoundingRule::up:
            return std::ceil(value);
        case RoundingRule::down:
            return std::floor(value);
        case RoundingRule::towardZero:
            return std::trunc(value);
        case RoundingRule::awayFromZero:
            // Negative values need floor to move away from zero: -1.2 becomes -2, as 1.2 becomes
            // 2.
            return std::signbit(value) ? std::floor(value) : std::ceil(value);
        case RoundingRule::toNearestOrAwayFromZero:
            break;
    }
    return std::round(value);
}

// With constant 16 and leadings 22 and 28, 28 * (16 / 22) is about 20.4, which rounds to 20 by
// default.
double scaled(double constant, FontSource::Leadings leadings, RoundingRule rule) {
    return rounded(leadings.scaled * (constant / leadings.reference), rule);
}

}  // namespace

FontSource::Leadings FontSource::referenceAndScaledLeading(const ui::TraitCollection& traits) const {
    return {leading(*this, ui::TraitCollection::of(ui::ContentSizeCategory::large)), leading(*this, traits)};
}

double Dimension::value(const ui::TraitCollection& traits, RoundingRule rule) const {
    return scaled(constant, source.referenceAndScaledLeading(traits), rule);
}

ui::EdgeInsets DimensionEdgeInsets::value(const ui::TraitCollection& traits, RoundingRule rule) const {
    // Measured once for all four edges.
    auto leadings = source.referenceAndScaledLeading(traits);
    return {scaled(constantTop, leadings, rule), scaled(constantLeading, leadings, rule),
            scaled(constantBottom, leadings, rule), scaled(constantTrailing, leadings, rule)};
}

}  // namespace quellan
