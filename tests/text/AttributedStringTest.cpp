/*
 * Checks how setting and removing attributes splits a string into runs and merges them again, and
 * how appending carries the attributes of both parts along.
 */
#include "platform/text/AttributedString.h"

#include <gtest/gtest.h>

using namespace ui;

TEST(AttributedString, AttributesApplyToRanges) {
    Font bold = Font::system(16, FontWeight::bold);
    AttributedString text("All about music");
    text.set({.color = Color::tintRed()}, {4, 5});
    text.set({.font = bold}, {0, 9});

    ASSERT_EQ(text.runs().size(), 3u);
    EXPECT_EQ(text.runs()[0].range, (TextRange{0, 4}));
    EXPECT_EQ(text.runs()[1], (AttributedString::Run{{4, 5}, {.font = bold, .color = Color::tintRed()}}));
    EXPECT_EQ(text.runs()[2], (AttributedString::Run{{9, 6}, {}}));

    text.remove(&TextAttributes::color, {0, 15});
    ASSERT_EQ(text.runs().size(), 2u) << "adjacent runs with equal attributes are merged";
    text.remove(&TextAttributes::font, {0, 15});
    EXPECT_EQ(text, AttributedString("All about music"));

    // The text has 15 characters, so {4, 1000} is cut to {4, 11}. The next two calls, with a range
    // beyond the end and an empty one, must add no run.
    text.set({.font = bold}, {4, 1000});
    EXPECT_EQ(text.runs().back().range, (TextRange{4, 11}));
    text.set({.font = bold}, {1000, 1});
    text.set({.font = bold}, {2, 0});
    EXPECT_EQ(text.runs().size(), 2u);
}

TEST(AttributedString, AppendingKeepsAttributes) {
    AttributedString text("a", {.kerning = 1});
    // The argument is the string being extended, so it must be read correctly while it grows.
    text.append(text);
    EXPECT_EQ(text, AttributedString("aa", {.kerning = 1}));
    text.append(AttributedString("b"));
    text.append({});
    EXPECT_EQ(text.text(), "aab");
    EXPECT_EQ(text.runs().back(), (AttributedString::Run{{2, 1}, {}}));
}
