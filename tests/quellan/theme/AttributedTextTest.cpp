/*
 * Checks that adjusting an attributed text to a larger text size scales its fonts and list indents
 * in a copy.
 */
#include <gtest/gtest.h>

#include "quellan/theme/AttributedText.h"

namespace quellan {
namespace {

TEST(AttributedTextTest, FontsAndListIndentsFollowTheTextSize) {
    auto larger = ui::TraitCollection::of(ui::ContentSizeCategory::extraExtraLarge);
    ui::Font body = ui::Font::preferred(ui::TextStyle::body, ui::TraitCollection::of(ui::ContentSizeCategory::large));
    ui::ParagraphStyle item{.indent = 5, .isListItem = true}, plain{.indent = 5};
    // Builds the given and the expected text from the same pieces, so they differ just in the
    // arguments.
    auto text = [&](const ui::Font& font, const ui::ParagraphStyle& itemStyle) {
        ui::AttributedString text("First, ", {.font = font, .paragraph = itemStyle, .link = "app:/today"});
        text.append({"second, ", {.font = font, .paragraph = plain}});
        text.append({"without a font", {.paragraph = item}});
        return text;
    };
    ui::AttributedString given = text(body, item);
    // The list item's indent grows from 5 to 20. The plain paragraph and the piece without a font
    // keep 5.
    EXPECT_EQ(adjustingFontsForContentSizeCategory(given, larger),
              text(body.adjustedTo(larger), {.indent = 20, .isListItem = true}));
    EXPECT_EQ(given, text(body, item));
}

}  // namespace
}  // namespace quellan
