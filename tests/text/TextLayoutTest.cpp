/*
 * Checks the lines, alignment, carets and drawing of finished text layouts. A layout is made once
 * from a text, a font and options, then asked for its size, its lines and positions in it. Offsets
 * count bytes of the UTF-8 text. Expected widths come from lineSize() and textSize(), so layout
 * and measuring must agree, and drawn results are compared through the bounds of their ink.
 */
#include "platform/text/TextLayout.h"

#include <gtest/gtest.h>

#include "platform/graphics/Screen.h"
#include "platform/text/TextMeasure.h"
#include "tests/text/Ink.h"
#include "tests/text/SampleTexts.h"

using namespace ui;

namespace {

const Font font = Font::system(16);

Rect inkOf(const TextLayout& layout) {
    return inkOf(layout.size(), [&](Canvas& canvas) { layout.draw(canvas, {}, Color::black()); });
}

}  // namespace

TEST(TextLayout, HasTheMeasuredSize) {
    for (const std::string& text : sampleTexts()) {
        for (double width : {0.0, 0.001, 60.0, 200.0}) {
            for (int limit : {0, 1, 2}) {
                for (LineBreak last : {LineBreak::wordWrap, LineBreak::truncateTail, LineBreak::clip}) {
                    SCOPED_TRACE(testing::Message() << '"' << text << "\" in " << width << ", " << limit << " lines");
                    auto layout = TextLayout::make(text, font, {width, limit, last});
                    // How the last line breaks must not influence the size, since the measuring
                    // function isn't told about it.
                    EXPECT_EQ(layout->size(), textSize(text, font, width, limit));
                    for (const auto& line : layout->lines()) {
                        EXPECT_LE(line.start, line.end);
                        EXPECT_LE(line.end, text.size());
                        // In a width below 1 not even a letter fits, and a clipped line may be
                        // longer than the width, so the bounds don't hold in these cases.
                        if (width < 1 || last == LineBreak::clip) continue;
                        EXPECT_GE(line.left, -0.01);
                        EXPECT_LE(line.left + line.width, width + 0.01);
                    }
                }
            }
        }
    }
}

TEST(TextLayout, TheLastAllowedLineShowsThatTheTextContinues) {
    // Exactly wide enough for two words and the ellipsis, so the text below wraps into "one two",
    // "one two" and "one".
    double width = lineSize("one two…", font).width;
    // Returns the displayed text of the last line, with "!" at the end if the layout isn't truncated.
    auto lastLine = [&](std::string_view text, int limit, LineBreak last) {
        auto layout = TextLayout::make(text, font, {width, limit, last});
        const auto& line = layout->lines().back();
        std::string shown(text.substr(line.start, line.end - line.start));
        while (shown.ends_with(' ') || shown.ends_with('\n')) shown.pop_back();
        // The range of a line covers just letters of the text. A line that is more than 1 wider
        // than those must therefore contain the ellipsis.
        if (line.width > lineSize(shown, font).width + 1) shown += "…";
        return shown + (layout->isTruncated() ? "" : "!");
    };
    std::string text = "one two one two one";
    EXPECT_EQ(lastLine(text, 1, LineBreak::truncateTail), "one two…");
    EXPECT_EQ(lastLine(text, 2, LineBreak::truncateTail), "one two…");
    EXPECT_EQ(lastLine(text, 3, LineBreak::truncateTail), "one!");
    // Word wrap shows no ellipsis, yet the layout reports that it is truncated.
    EXPECT_EQ(lastLine(text, 2, LineBreak::wordWrap), "one two");
    // A word longer than the line has to be cut inside. Where exactly depends on the widths of the
    // letters, so just the beginning is compared.
    EXPECT_EQ(lastLine("iiiiiiiiiiiiiiiiiiiiiiiiiiii one", 1, LineBreak::truncateTail).substr(0, 3), "iii");

    EXPECT_EQ(lastLine("one\ntwo\nthree", 2, LineBreak::truncateTail), "two…");
    // After the second line there is only white space left, which doesn't count as omitted text.
    EXPECT_EQ(lastLine("one\ntwo\n \n", 2, LineBreak::truncateTail), "two!");
    EXPECT_EQ(lastLine("one\ntwo", 1, LineBreak::truncateTail), "one") << "no ellipsis at a line feed";
}

TEST(TextLayout, LinesAreAlignedWithinTheWidth) {
    auto leftOf = [](std::string_view text, TextAlignment alignment, LayoutDirection direction) {
        return TextLayout::make(text, font, {.width = 200, .alignment = alignment, .direction = direction})
            ->lines()[0]
            .left;
    };
    // The room left beside the word. Lines store their positions as float, so the expected value
    // is rounded the same way.
    float spare = float(200 - lineSize("word", font).width);
    using enum TextAlignment;
    using enum LayoutDirection;
    EXPECT_EQ(leftOf("word", natural, leftToRight), 0);
    EXPECT_NEAR(leftOf("word", natural, rightToLeft), spare, 0.01);
    EXPECT_NEAR(leftOf("word", center, rightToLeft), spare / 2, 0.01);
    EXPECT_NEAR(leftOf("word", right, leftToRight), spare, 0.01);
    // A single line is also the last of its paragraph, and justified text doesn't stretch that
    // one.
    EXPECT_EQ(leftOf("word", justified, leftToRight), 0);
    EXPECT_EQ(leftOf("שלום", natural, leftToRight), 0);
    EXPECT_GT(leftOf("שלום", natural, unspecified), 100) << "the text's own direction is used if none is given";

    // In both directions the first line is stretched to the full 100, while the last keeps its
    // natural width.
    for (LayoutDirection direction : {leftToRight, rightToLeft}) {
        auto lines = TextLayout::make("some words that fill a few lines", font,
                                      {.width = 100, .alignment = justified, .direction = direction});
        EXPECT_NEAR(lines->lines()[0].left, 0, 0.01);
        EXPECT_NEAR(lines->lines()[0].width, 100, 0.01);
        EXPECT_LT(lines->lines().back().width, 99);
    }
}

TEST(TextLayout, CaretsArePlacedBetweenCharacters) {
    for (const std::string& text : sampleTexts()) {
        SCOPED_TRACE(text);
        auto layout = TextLayout::make(text, font, {.storesLetters = true});
        for (const auto& line : layout->lines()) {
            // This also visits offsets inside a character, where no caret can stand. Such an
            // offset may come back as a different one, so the positions are compared instead of
            // the offsets.
            for (size_t offset = line.start; offset < line.end; offset++) {
                double x = layout->caretX(offset);
                double y = line.top + line.height / 2;
                EXPECT_NEAR(layout->caretX(layout->caretAt({x, y})), x, 0.01);
            }
        }
    }
    // The accented letter takes bytes 0 to 2, the family 3 to 20, "b" is at 21, the space at 22,
    // and the Hebrew word starts at 23 with two bytes per letter.
    auto layout = TextLayout::make("e\u0301👩‍👩‍👧b שלום", font, {.storesLetters = true});
    double middle = layout->size().height / 2;
    EXPECT_EQ(layout->caretAt({-100, 0}), 0u);
    EXPECT_EQ(layout->caretAt({5, middle}), 3u) << "an accent belongs to its letter";
    EXPECT_EQ(layout->letterAt({layout->caretX(3) + 1, middle}), 3u);
    EXPECT_EQ(layout->letterAt({layout->caretX(21) + 1, middle}), 21u) << "joined emoji are a single letter";
    // A caret is found for points outside the text as well, as with x = -100 above, but a letter
    // must really be hit.
    EXPECT_EQ(layout->letterAt({layout->size().width + 1, middle}), std::nullopt);
    // Offset 25 is behind the first Hebrew letter, which is the rightmost one, so its caret is
    // further left than that of 23.
    EXPECT_GT(layout->caretX(23), layout->caretX(25)) << "Hebrew runs from right to left";
}

TEST(TextLayout, TextAndImagesAreDrawnOnTheBaseline) {
    const Font font = Font::system(20);  // not the default size
    // At size 20 the lines are 25 high, so the second baseline is at 25 + 20 = 45. Capitals stand
    // on it, which makes it the lower edge of the ink.
    Rect ink = inkOf(*TextLayout::make("HHH\nHHH", font, {}));
    EXPECT_NEAR(ink.y, font.ascender() - font.capHeight(), 1.5);
    EXPECT_NEAR(ink.maxY(), font.lineHeight() + font.ascender(), 1.5);
    EXPECT_NEAR(ink.width, lineSize("HHH", font).width, 4);

    Rect raised = inkOf(*TextLayout::make(AttributedString("HHH", {.baselineOffset = 5}), {}, font));
    EXPECT_NEAR(raised.y, ink.y - 5, 0.1);

    // An image is placed on the baseline and moved by the origin of its bounds.
    auto square = render({10, 10}, 1, [](Canvas& canvas) { canvas.fill(Rect(0, 0, 10, 10)); });
    AttributedString text(" ");
    // The image's bounds start 2 to the right of the space and 5 below the baseline, so its lower
    // edge is expected at 20 + 5 = 25.
    text.append(AttributedString::withAttachment({square, {2, -5, 10, 10}}));
    // Measures the space between two letters, where it can't be left out as trailing white space.
    double space = lineSize("a a", font).width - 2 * lineSize("a", font).width;
    Rect picture = inkOf(*TextLayout::make(text, {}, font));
    EXPECT_NEAR(picture.x, space + 2, 1);
    EXPECT_NEAR(picture.maxY(), font.ascender() + 5, 1);

    // A clipped line ends at the layout's edge.
    Rect clipped = inkOf(*TextLayout::make("HHHHHHHHHHHHHH", font, {50, 1, LineBreak::clip}));
    EXPECT_NEAR(clipped.maxX(), 50, 2);
}

TEST(TextLayout, LettersKeepTheirDistancesOnLargePixels) {
    constexpr int count = 30;
    // With one pixel per point, rounding letters to whole pixels would be clearly visible. The
    // scale is shared by all tests, so it is set back to 2 after drawing.
    Screen::main().setScale(1);
    auto text = TextLayout::make(std::string(count, 'l'), Font::system(11), {});
    auto image = render(text->size(), 1, [&](Canvas& canvas) { text->draw(canvas, {}, Color::black()); });
    Screen::main().setScale(2);

    double advance = text->size().width / count;
    // One element more than there are letters, because the image's width may be rounded up and the
    // center of its last pixel may then lie beyond the last letter.
    std::vector<double> ink(count + 1), moment(count + 1);
    for (int x = 0; x < image->bitmap()->width(); x++) {
        // Reads a single row, 5 at this size, which crosses the stems. The sum of alpha times
        // position, divided by the sum of alpha, gives the center of each stem more finely than a
        // pixel.
        double middle = x + 0.5, alpha = image->bitmap()->color(x, int(font.ascender()) / 2).alpha;
        ink[size_t(middle / advance)] += alpha;
        moment[size_t(middle / advance)] += alpha * middle;
    }
    // Each stem should be in the middle of its share of the width. Stems moved to whole pixels
    // could be off by up to half a pixel, twice what is allowed here.
    for (int letter = 0; letter < count; letter++)
        EXPECT_NEAR(moment[letter] / ink[letter], (letter + 0.5) * advance, 0.25) << letter;
}
