#include "platform/views/Traits.h"

namespace ui {

TraitCollection TraitCollection::of(ContentSizeCategory category) {
    TraitCollection traits;
    traits.contentSizeCategory = category;
    return traits;
}

TraitCollection TraitCollection::overriddenBy(const TraitCollection& other) const {
    TraitCollection result = *this;
    if (other.idiom != InterfaceIdiom::unspecified) result.idiom = other.idiom;
    if (other.horizontalSizeClass != SizeClass::unspecified) result.horizontalSizeClass = other.horizontalSizeClass;
    if (other.contentSizeCategory != ContentSizeCategory::unspecified) {
        result.contentSizeCategory = other.contentSizeCategory;
    }
    if (other.displayScale != 0) result.displayScale = other.displayScale;
    if (other.layoutDirection != LayoutDirection::unspecified) result.layoutDirection = other.layoutDirection;
    return result;
}

}  // namespace ui

size_t std::hash<ui::TraitCollection>::operator()(const ui::TraitCollection& traits) const noexcept {
    size_t choices = size_t(traits.idiom) | size_t(traits.horizontalSizeClass) << 4 |
                     size_t(traits.contentSizeCategory) << 8 | size_t(traits.layoutDirection) << 16;
    return choices * 0x9e3779b97f4a7c15 ^ std::hash<double>()(traits.displayScale);
}
