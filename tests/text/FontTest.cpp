/*
 * Checks the sizes and metrics of the fonts for text styles, and where their content size category
 * comes from. A category given in the traits decides directly. Empty traits fall back to the
 * category of the shared ContentSizePreference, after its cap is applied. The tests change that
 * shared object, so the fixture restores it after each of them.
 */
#include "platform/text/Font.h"

#include <gtest/gtest.h>

#include "platform/text/ContentSizePreference.h"

using namespace ui;

namespace {

struct FontTest : testing::Test {
    ~FontTest() override {
        // The cap goes first, so that the category set next is not limited by it.
        ContentSizePreference::shared().setCap({});
        ContentSizePreference::shared().setCategory(ContentSizeCategory::large);
    }
};

}  // namespace

TEST_F(FontTest, PreferredFontsFollowTheCategory) {
    using enum ContentSizeCategory;
    struct Case {
        TextStyle style;
        ContentSizeCategory category;
        double size;
    };
    for (auto [style, category, size] : {Case{TextStyle::body, large, 16}, Case{TextStyle::body, extraSmall, 14},
                                         Case{TextStyle::title2, large, 21}, Case{TextStyle::title0, extraLarge, 33.75},
                                         Case{TextStyle::caption2, accessibilityExtraExtraExtraLarge, 28.875}}) {
        Font font = Font::preferred(style, TraitCollection::of(category), {.tightLeading = true});
        EXPECT_EQ(font.pointSize, size);
        // Exact comparison works because these products have exact binary values, such as 1.25 *
        // 33.75 = 42.1875.
        EXPECT_EQ(font.lineHeight(), 1.25 * size);
        EXPECT_EQ(font.leading(), 1.125 * size);
        EXPECT_EQ(font.ascender() - font.descender(), font.lineHeight());

        // Equality shows that the font still knows its style and its tight leading after the
        // change of category.
        Font adjusted = font.adjustedTo(TraitCollection::of(medium));
        EXPECT_EQ(adjusted, Font::preferred(style, TraitCollection::of(medium), {.tightLeading = true}));
    }
    EXPECT_EQ(Font::preferred(TextStyle::headline1, {}).weight, FontWeight::semibold);
    EXPECT_EQ(Font::preferred(TextStyle::headline1, {}, {.bold = true}).weight, FontWeight::bold);
    EXPECT_EQ(Font::system(13.5).adjustedTo(TraitCollection::of(extraLarge)), Font::system(13.5));
}

TEST_F(FontTest, TheDeviceCategoryIsCappedAndIsTheDefault) {
    using enum ContentSizeCategory;
    auto& preference = ContentSizePreference::shared();
    int changes = 0;
    auto subscription = preference.observe([&] { changes++; });

    preference.setCategory(accessibilityLarge);
    EXPECT_EQ(Font::preferred(TextStyle::body, {}).pointSize, 30);
    preference.setCap([](auto category) { return std::min(category, extraExtraExtraLarge); });
    EXPECT_EQ(systemTextTraits(), TraitCollection::of(extraExtraExtraLarge));
    EXPECT_EQ(Font::preferred(TextStyle::body, {}).pointSize, 22);
    EXPECT_EQ(Font::preferred(TextStyle::body, TraitCollection::of(accessibilityLarge)).pointSize, 30);
    EXPECT_EQ(changes, 2);

    // Both accessibility categories are cut to extraExtraExtraLarge, so observers have nothing new
    // to learn.
    preference.setCategory(accessibilityMedium);
    EXPECT_EQ(changes, 2) << "the capped category is the same";
}
