/*
 * Derives font sizes from a text style and the user's text size, and hashes fonts. A style's size
 * is its entry in one table, scaled by how much body text grows or shrinks between the large
 * category and the wanted one. Fonts made by preferred() remember their style, so that
 * adjustedTo() can compute the size again for other traits; fonts from system() have no style and
 * keep their size.
 */
#include "platform/text/Font.h"

#include "platform/base/EnumTable.h"
#include "platform/text/ContentSizePreference.h"

namespace ui {
namespace {

// Point sizes when the text size is ContentSizeCategory::large.
constexpr EnumTable<double, TextStyle::caption2> sizesAtLarge({
    {TextStyle::title0, 30},
    {TextStyle::title1, 27},
    {TextStyle::title2, 21},
    {TextStyle::title3, 18},
    {TextStyle::headline1, 16},
    {TextStyle::body, 16},
    {TextStyle::callout, 15},
    {TextStyle::subheadline, 14},
    {TextStyle::subheadline2, 13},
    {TextStyle::footnote, 13},
    {TextStyle::caption1, 12},
    {TextStyle::caption2, 11},
});

// The ratio of an entry to the one for large scales every style alike. The entry for unspecified
// equals the one for large, so the factor is 1 if the shared preference is unspecified too.
constexpr EnumTable<double, ContentSizeCategory::accessibilityExtraExtraExtraLarge> bodySizes({
    {ContentSizeCategory::unspecified, 16},
    {ContentSizeCategory::extraSmall, 14},
    {ContentSizeCategory::small, 15},
    {ContentSizeCategory::medium, 15.5},
    {ContentSizeCategory::large, 16},
    {ContentSizeCategory::extraLarge, 18},
    {ContentSizeCategory::extraExtraLarge, 20},
    {ContentSizeCategory::extraExtraExtraLarge, 22},
    {ContentSizeCategory::accessibilityMedium, 26},
    {ContentSizeCategory::accessibilityLarge, 30},
    {ContentSizeCategory::accessibilityExtraLarge, 34},
    {ContentSizeCategory::accessibilityExtraExtraLarge, 38},
    {ContentSizeCategory::accessibilityExtraExtraExtraLarge, 42},
});

double preferredSize(TextStyle style, const TraitCollection& traits) {
    ContentSizeCategory category = traits.contentSizeCategory;
    if (category == ContentSizeCategory::unspecified) category = ContentSizePreference::shared().category();
    // For example, title1 at extraLarge has 27 * (18 / 16) = 30.375 points. The result isn't
    // rounded.
    return sizesAtLarge[style] * (bodySizes[category] / bodySizes[ContentSizeCategory::large]);
}

}  // namespace

Font Font::preferred(TextStyle style, const TraitCollection& traits, FontTraits fontTraits) {
    Font font = system(preferredSize(style, traits));
    if (style == TextStyle::headline1) font.weight = FontWeight::semibold;
    // Comes after the headline's semibold, so that a bold headline is bold.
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
    // The fields use separate bits: the weight 0 to 3, then italic, tight leading, and the style
    // from bit 8, where 0 means none. Semibold italic body gives 2 | 16 | 6 << 8 = 1554.
    size_t choices = size_t(font.weight) | size_t(font.italic) << 4 | size_t(font.tightLeading) << 5 |
                     size_t(font.style ? int(*font.style) + 1 : 0) << 8;
    return choices * 0x9e3779b97f4a7c15 ^ std::hash<double>()(font.pointSize);
}
