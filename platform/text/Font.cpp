#include "platform/text/Font.h"

#include "platform/text/ContentSizePreference.h"

namespace ui {
namespace {

double sizeAtLarge(TextStyle style) {
    switch (style) {
        case TextStyle::title0:
            return 30;
        case TextStyle::title1:
            return 27;
        case TextStyle::title2:
            return 21;
        case TextStyle::title3:
            return 18;
        case TextStyle::headline1:
            return 16;
        case TextStyle::body:
            return 16;
        case TextStyle::callout:
            return 15;
        case TextStyle::subheadline:
            return 14;
        case TextStyle::subheadline2:
            return 13;
        case TextStyle::footnote:
            return 13;
        case TextStyle::caption1:
            return 12;
        case TextStyle::caption2:
            return 11;
    }
    return 16;
}

double bodySize(ContentSizeCategory category) {
    switch (category) {
        case ContentSizeCategory::unspecified:
            break;
        case ContentSizeCategory::extraSmall:
            return 14;
        case ContentSizeCategory::small:
            return 15;
        case ContentSizeCategory::medium:
            return 15.5;
        case ContentSizeCategory::large:
            return 16;
        case ContentSizeCategory::extraLarge:
            return 18;
        case ContentSizeCategory::extraExtraLarge:
            return 20;
        case ContentSizeCategory::extraExtraExtraLarge:
            return 22;
        case ContentSizeCategory::accessibilityMedium:
            return 26;
        case ContentSizeCategory::accessibilityLarge:
            return 30;
        case ContentSizeCategory::accessibilityExtraLarge:
            return 34;
        case ContentSizeCategory::accessibilityExtraExtraLarge:
            return 38;
        case ContentSizeCategory::accessibilityExtraExtraExtraLarge:
            return 42;
    }
    return 16;
}

double preferredSize(TextStyle style, const TraitCollection& traits) {
    ContentSizeCategory category = traits.contentSizeCategory;
    if (category == ContentSizeCategory::unspecified) category = ContentSizePreference::shared().category();
    return sizeAtLarge(style) * (bodySize(category) / bodySize(ContentSizeCategory::large));
}

}  // namespace

Font Font::preferred(TextStyle style, const TraitCollection& traits, FontTraits fontTraits) {
    Font font = system(preferredSize(style, traits));
    if (style == TextStyle::headline1) font.weight = FontWeight::semibold;
    if (fontTraits.bold) font.weight = FontWeight::bold;
    font.italic = fontTraits.italic;
    font.tightLeading = fontTraits.tightLeading;
    font.style = style;
    return font;
}

Font Font::system(double size, FontWeight weight) {
    Font font;
    font.pointSize = size;
    font.weight = weight;
    return font;
}

Font Font::adjustedTo(const TraitCollection& traits) const {
    Font font = *this;
    if (style) font.pointSize = preferredSize(*style, traits);
    return font;
}

}  // namespace ui

size_t std::hash<ui::Font>::operator()(const ui::Font& font) const noexcept {
    size_t choices = size_t(font.weight) | size_t(font.italic) << 4 | size_t(font.tightLeading) << 5 |
                     size_t(font.style ? int(*font.style) + 1 : 0) << 8;
    return choices * 0x9e3779b97f4a7c15 ^ std::hash<double>()(font.pointSize);
}
