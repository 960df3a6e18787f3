/*
 * Describes the environment of views and pages as a plain value. A View stores one, hands it down
 * to its subviews, and calls traitCollectionDidChange() with the former value when a field
 * differs.
 */
#pragma once

#include "platform/graphics/Geometry.h"

namespace ui {

enum class InterfaceIdiom { unspecified, phone, tablet };
enum class SizeClass { unspecified, compact, regular };
// The order matters: isAccessibilityCategory() compares positions, so accessibilityMedium and
// everything after it count as accessibility sizes, while extraExtraExtraLarge does not.
enum class ContentSizeCategory {
    unspecified,
    extraSmall,
    small,
    medium,
    large,
    extraLarge,
    extraExtraLarge,
    extraExtraExtraLarge,
    accessibilityMedium,
    accessibilityLarge,
    accessibilityExtraLarge,
    accessibilityExtraExtraLarge,
    accessibilityExtraExtraExtraLarge
};

constexpr bool isAccessibilityCategory(ContentSizeCategory category) {
    return category >= ContentSizeCategory::accessibilityMedium;
}

// The environment of a view or page: device, width, text size, scale and direction.
struct TraitCollection {
    InterfaceIdiom idiom = InterfaceIdiom::unspecified;
    SizeClass horizontalSizeClass = SizeClass::unspecified;
    ContentSizeCategory contentSizeCategory = ContentSizeCategory::unspecified;
    double displayScale = 0;  // 0: unknown
    LayoutDirection layoutDirection = LayoutDirection::unspecified;

    static TraitCollection of(ContentSizeCategory category);

    // View::takeTraits() uses this to stop at unchanged traits. Being defaulted, it also compares
    // fields that are added later.
    bool operator==(const TraitCollection&) const = default;
};

// Implemented by views and pages.
class TraitEnvironment {
public:
    virtual ~TraitEnvironment() = default;

    virtual TraitCollection traitCollection() const = 0;
    virtual void traitCollectionDidChange(const TraitCollection* /*previous*/) {}
};

}  // namespace ui
