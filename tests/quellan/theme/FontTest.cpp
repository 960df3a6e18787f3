/*
 * Checks how font use cases and dimensions turn a text size into points. A use case gives a font
 * for the category in the traits, or for the user's setting if the traits name none. A dimension
 * grows in proportion to the font it refers to and is then rounded. The shared setting limits
 * accessibility sizes, but a use case still accepts them from explicit traits.
 */
#include <gtest/gtest.h>

#include "platform/text/ContentSizePreference.h"
#include "quellan/theme/Dimension.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using enum ui::ContentSizeCategory;
using ui::ContentSizeCategory;
using ui::Font;
using ui::FontWeight;
using ui::TextStyle;
using ui::TraitCollection;

struct FontTest : testing::Test {
    const ui::DeviceRestorer restorer;
};

TEST_F(FontTest, FollowsTheTextSize) {
    // The offer button has its own scale: 16 points at extraExtraExtraLarge, then 22 at
    // accessibilityMedium, where it stops growing.
    struct {
        FontUseCase useCase;
        ContentSizeCategory category;
        Font font;
    } cases[] = {
        {FontUseCase::standardBody, large, {.pointSize = 16, .style = TextStyle::body}},
        {FontUseCase::standardBody, extraExtraExtraLarge, {.pointSize = 22, .style = TextStyle::body}},
        {FontUseCase::smallLockupEmphasizedTitle,
         extraLarge,
         {.pointSize = 18, .weight = FontWeight::bold, .tightLeading = true, .style = TextStyle::body}},
        {FontUseCase::roundedButton, extraExtraLarge, Font::system(20, FontWeight::medium)},
        {FontUseCase::framedMediaOrdinal, extraExtraLarge, Font::system(26, FontWeight::heavy)},
        {FontUseCase::offerButton, extraExtraExtraLarge, Font::system(16, FontWeight::bold)},
        {FontUseCase::offerButton, accessibilityMedium, Font::system(22, FontWeight::bold)},
        {FontUseCase::offerButton, accessibilityExtraExtraExtraLarge, Font::system(22, FontWeight::bold)},
    };
    for (const auto& [useCase, category, font] : cases) {
        EXPECT_EQ(useCase.font(TraitCollection::of(category)), font) << int(category);
    }
}

TEST_F(FontTest, UsersTextSizeIsNeverAnAccessibilitySize) {
    auto& preference = ui::ContentSizePreference::shared();
    preference.setCategory(accessibilityExtraLarge);
    EXPECT_EQ(preference.category(), extraExtraExtraLarge);
    // Empty traits fall back to the user's setting. It was limited to extraExtraExtraLarge, so the
    // offer button has 16 points here and not the 22 of an accessibility size.
    EXPECT_EQ(FontUseCase::standardBody.font({}).pointSize, 22);
    EXPECT_EQ(FontUseCase::offerButton.font({}).pointSize, 16);
    preference.setCategory(small);
    EXPECT_EQ(preference.category(), small);
}

TEST_F(FontTest, UseCasesAreEqualIfTheyDescribeTheSameFont) {
    EXPECT_EQ(FontUseCase::podcastLockupTitle, FontUseCase::productLockupTitle);
    // Asking for the regular weight explicitly makes a different description from naming no
    // weight.
    EXPECT_NE(FontUseCase::standardBody,
              (FontUseCase{FontUseCase::PreferredFontDerivative{TextStyle::body, FontWeight::regular}}));
    // This function gives other sizes than the real offer button, and the use cases are still
    // equal. Functions cannot be compared, so name and weight decide, and use cases that share
    // both need the same sizes.
    auto size = [](ContentSizeCategory) { return 3.0; };
    EXPECT_EQ(FontUseCase::offerButton, (FontUseCase{FontUseCase::SystemFont{"offerButton", size, FontWeight::bold}}));
    EXPECT_NE(FontUseCase::offerButton,
              (FontUseCase{FontUseCase::SystemFont{"offerButton", size, FontWeight::semibold}}));
    // Both grow with body text from 16 points, but one refers to a text style and the other to a
    // use case, which is enough to make them differ.
    EXPECT_NE((Dimension{16, TextStyle::body}), (Dimension{16, FontUseCase::standardBody}));
}

TEST_F(FontTest, DimensionsGrowWithTheirFontAndAreRounded) {
    // Body text has 16 points at the large size, and 20 at extraExtraLarge.
    auto larger = TraitCollection::of(extraExtraLarge);
    struct {
        // 12.5 lies between an odd and an even number, which tells the two nearest rules apart:
        // one gives 13, the other 12. 17.5 becomes 18 with both. The negative value separates up
        // from awayFromZero, and down from towardZero.
        RoundingRule rule;
        double ofTen, ofMinusTen, ofFourteen;  // rounded from 12.5, -12.5 and 17.5
    } cases[] = {
        {RoundingRule::toNearestOrAwayFromZero, 13, -13, 18},
        {RoundingRule::toNearestOrEven, 12, -12, 18},
        {RoundingRule::up, 13, -12, 18},
        {RoundingRule::down, 12, -13, 17},
        {RoundingRule::towardZero, 12, -12, 17},
        {RoundingRule::awayFromZero, 13, -13, 18},
        {RoundingRule(77), 13, -13, 18},
    };
    for (auto [rule, ofTen, ofMinusTen, ofFourteen] : cases) {
        EXPECT_EQ((Dimension{10, TextStyle::body}).value(larger, rule), ofTen) << int(rule);
        EXPECT_EQ((Dimension{-10, TextStyle::body}).value(larger, rule), ofMinusTen) << int(rule);
        EXPECT_EQ((Dimension{14, TextStyle::body}).value(larger, rule), ofFourteen) << int(rule);
        // 20 × 20 / 16 is exactly 25, so the rule must make no difference.
        EXPECT_EQ(Dimension::bodySpace20.value(larger, rule), 25) << int(rule);
    }
    EXPECT_EQ((Dimension{10, FontUseCase::roundedButton}).value(larger), 13);
    EXPECT_EQ((Dimension{10, FontUseCase::lockupTitle}).value(larger), 13);  // the leading is tight at both text sizes
    // This dimension does not grow between the large size and extraExtraLarge.
    EXPECT_EQ((Dimension{10, FontUseCase::framedMediaOrdinal}).value(larger), 10);
    EXPECT_EQ(DimensionEdgeInsets::bodyVerticalInsets16.value(TraitCollection::of(large)),
              (ui::EdgeInsets{16, 0, 16, 0}));
}

}  // namespace
}  // namespace quellan
