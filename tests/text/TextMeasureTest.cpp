/*
 * Measures texts with textSize() and lineSize() and compares the results mostly with each other,
 * with widths of shorter texts or with multiples of the font's line height, so few expected
 * numbers depend on the shapes of a particular font. Later tests turn to TextLayout and
 * ShapedText, which show where lines end and how many letters were shaped. Very long texts check
 * that the work is bounded by what can be seen. The last tests cover a system without fonts,
 * attributed text with mixed styles, and the rule that text belongs to the main thread.
 */
#include "platform/text/TextMeasure.h"

#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>

#include "platform/text/ShapedText.h"
#include "platform/text/TextLayout.h"
#include "tests/text/SampleTexts.h"

using namespace ui;

TEST(TextMeasure, EveryTextFitsIntoItsMeasuredSize) {
    Font font = Font::system(15);
    for (const std::string& text : sampleTexts()) {
        for (double width : {-5.0, 0.0, 0.001, 12.0, 61.3, 140.0, 1000.0, unlimited, double(INFINITY), double(NAN)}) {
            for (int limit : {0, 1, 2, 3}) {
                SCOPED_TRACE(testing::Message() << '"' << text << "\" in " << width << ", " << limit << " lines");
                Size size = textSize(text, font, width, limit);
                double lines = size.height / font.lineHeight();
                // The comparison is exact, so a height must be a whole multiple of the line
                // height. An empty text has no lines here, whatever the width or limit.
                EXPECT_EQ(lines, std::round(lines));
                EXPECT_EQ(lines == 0, text.empty());
                EXPECT_TRUE(limit == 0 || lines <= limit);
                EXPECT_TRUE(std::isfinite(size.width) && size.width >= 0);
                // The negated comparison also exempts NaN, for which a plain "width <= 0" would be
                // false. Negative and zero widths don't bound the lines either, and a single line
                // may be wider than the room.
                EXPECT_TRUE(!(width > 0) || limit == 1 || size.width <= width);

                // In exactly the measured width, the text has the same size.
                EXPECT_EQ(textSize(text, font, size.width, limit), size);
                // The attributed overload takes the font last, as the one for letters that bring
                // none of their own.
                EXPECT_EQ(textSize(AttributedString(text), width, limit, font), size);
            }
        }
    }
}

// The attribute's range may begin in the middle of a character.
TEST(TextMeasure, ColorsAndLinksDoNotChangeTheSize) {
    Font font = Font::system(16);
    // Measures the text with its bold part reaching from this byte to the end, so that two
    // starting bytes can be compared by width alone.
    auto widthInBoldFrom = [&](const std::string& text, size_t start) {
        AttributedString pieces(text);
        pieces.set({.font = Font::system(16, FontWeight::bold)}, {start, text.size() - start});
        return textSize(pieces, unlimited, 0, font).width;
    };
    std::vector<std::string> texts = sampleTexts();
    // Fonts commonly kern these pairs. If the letters were shaped separately on both sides of a
    // color change, the kerning between them would be lost and the width would change.
    texts.push_back("AVAVAV To. Ya");
    for (const std::string& text : texts) {
        for (size_t start = 0; start < text.size(); ++start) {
            SCOPED_TRACE(testing::Message() << '"' << text << "\" from " << start);
            AttributedString pieces(text);
            pieces.set({.color = Color::tintRed(), .link = "x"}, {start, 1});
            for (double width : {61.3, unlimited})
                EXPECT_EQ(textSize(pieces, width, 0, font), textSize(text, font, width));

            // Skips the UTF-8 continuation bytes, which have the form 10xxxxxx. In "ä", the bytes
            // C3 A4, a start of 1 gives a next of 2, so bold that begins inside the character must
            // act as if it began after it. At the first byte of a character both starts are equal.
            size_t next = start;
            while (next < text.size() && (text[next] & 0xC0) == 0x80) ++next;
            EXPECT_EQ(widthInBoldFrom(text, start), widthInBoldFrom(text, next));
        }
    }
}

TEST(TextMeasure, LinesBreakBetweenWordsAndAtHyphens) {
    Font font = Font::system(16);
    auto width = [&](std::string_view text) { return lineSize(text, font).width; };
    auto lines = [&](std::string_view text, double room, int limit = 0) {
        return textSize(text, font, room, limit).height / font.lineHeight();
    };
    EXPECT_EQ(lines("one two", width("one two")), 1);
    EXPECT_EQ(lines("one two", width("one two") - 0.1), 2);
    EXPECT_EQ(lines("one two   ", width("one two")), 1) << "trailing spaces take no width";
    EXPECT_EQ(lines("one\u00A0two", width("one two") - 0.1), 2) << "too long for one line, so it breaks anywhere";
    // The first line ends after the hyphen and is the widest one, so its width is the width of the
    // whole text.
    EXPECT_EQ(textSize("a wide-ranging one", font, width("a wide-")).width, width("a wide-"));
    // Letters aren't split, so unless one ends exactly in the middle, the first two lines can't
    // hold the whole word and the rest needs a third.
    EXPECT_EQ(lines("incomprehensible", width("incomprehensible") / 2), 3) << "a word as wide as two lines";
    // These characters may be separated without a space: four fit on the first line and two go to
    // the second.
    EXPECT_EQ(lines("日本語日本語", width("日本語日")), 2);
    // A soft hyphen is drawn where the line breaks at it, so the first line is as wide as "steam-"
    // with a visible hyphen.
    EXPECT_EQ(textSize("steam\u00ADboat", font, width("steam-")), (Size{width("steam-"), 2 * font.lineHeight()}));
    // The lines are "a", "steam-" and "boat": "a steam" alone would fit, but not with the hyphen
    // that the break needs.
    EXPECT_EQ(lines("a steam\u00ADboat", width("a steam")), 3) << "there is no space for the hyphen";
    // Without a break the soft hyphen is invisible and takes no width.
    EXPECT_EQ(textSize("steam\u00ADboat", font, 0).width, width("steamboat"));

    // The pair \r\n counts as one break, and U+2028 breaks the line as well.
    EXPECT_EQ(lines("a\nb\r\nc\u2028d", 0), 4) << "without a width, lines break only at line feeds";
    EXPECT_EQ(lines("a\nb\n", 0), 2) << "a final line feed doesn't add a line";
    EXPECT_EQ(lines("a\n\nb", 0), 3);
    EXPECT_EQ(lines("a\nb\nc", 0, 2), 2);

    // A single line is as wide as its text, and ends at the first line feed.
    EXPECT_EQ(textSize("one two three\nfour", font, 10, 1), (Size{width("one two three"), font.lineHeight()}));
    // Unlike textSize() with a limit of one, lineSize() goes on after the line feed, so "three"
    // counts too. The tolerance of 1 allows the line feed another width than the space.
    EXPECT_GT(lineSize("one two\nthree", font).width, width("one two three") - 1);
    // An empty line still has a height, whereas textSize() gives an empty text none.
    EXPECT_EQ(lineSize("", font), (Size{0, font.lineHeight()}));
    // Truncation keeps each paragraph on one line. The first is too long and takes exactly the 30
    // it is given, the second adds the other line.
    EXPECT_EQ(textSize("one two three\nfour", font, 30, 0, LineBreak::truncateTail), (Size{30, 2 * font.lineHeight()}));
}

TEST(TextMeasure, TheLineLimitDoesNotChangeLineBreaks) {
    std::string text;
    // Word lengths run through 1 to 11 in mixed order, with narrow, wide and round letters in
    // turn: "i", "WWWWWWWW", "oooo" and so on. That makes the lines end at many different
    // distances from the edge.
    for (int i = 0; i < 400; i++) text += std::string(i * 7 % 11 + 1, "iWo"[i % 3]) + ' ';
    Font font = Font::system(12);
    for (double width : {30.0, 97.0, 250.0}) {
        auto whole = TextLayout::make(text, font, {.width = width});
        for (int limit : {2, 3, 10}) {
            auto start = TextLayout::make(text, font, {width, limit, LineBreak::wordWrap});
            EXPECT_TRUE(start->isTruncated());
            ASSERT_EQ(start->lines().size(), size_t(limit));
            // Even the last permitted line must end at the same byte as without a limit, although
            // more text follows it.
            for (int i = 0; i < limit; i++) EXPECT_EQ(start->lines()[i].end, whole->lines()[i].end);
        }
    }
}

// A broken feed may contain an endless title. Shaping all of it would take minutes.
TEST(TextMeasure, OnlyTheVisiblePartOfAnEndlessTitleIsShaped) {
    for (std::string part : {"no end ", "withoutspaces", "ليل", "夜", "\u200B", "\u00AD", "\u0301"}) {
        // The last three parts take no width, so a million bytes of them still fit on one line
        // beside the "A" and nothing is truncated.
        bool isVisible = part != "\u200B" && part != "\u00AD" && part != "\u0301";
        std::string text = "A";
        while (text.size() < 1'000'000) text += part;
        for (int lines : {1, 2}) {
            auto layout = TextLayout::make(text, Font::system(12), {.width = 100, .maximumLines = lines});
            EXPECT_EQ(layout->isTruncated(), isVisible) << part;
            EXPECT_EQ(layout->lines().size(), isVisible ? lines : 1) << part;
        }
        // Without a width to fill, shaping may stop early too, but not before the line is wider
        // than 10,000.
        EXPECT_EQ(lineSize(text, Font::system(12)).width > 10'000, isVisible) << part;
        EXPECT_EQ(textSize(text, Font::system(12), 0, 2).width > 10'000, isVisible) << part;
        if (isVisible) continue;
        text += "B";  // must be visible after the characters without a width
        auto whole = TextLayout::make(text, Font::system(12), {.width = 100});
        EXPECT_EQ(whole->lines().size(), 1u) << part;
        EXPECT_EQ(whole->lines().back().end, text.size()) << part;
        EXPECT_NEAR(whole->size().width, lineSize("AB", Font::system(12)).width, 1) << part;
    }
}

// The spaces stay on the first line, beyond its end, and the next letter begins a new line.
TEST(TextMeasure, OnlyTheFirstOfEndlessSpacesAreShaped) {
    Font font = Font::system(12);
    for (std::string part : {" ", "\t", "\u3000"}) {
        std::string text = "A";
        while (text.size() < 1'000'000) text += part;
        text += "B";
        LetterStyle style{std::uint32_t(text.size()), font};
        // The text has a million characters, or 333,333 wide spaces of three bytes each, but fewer
        // than 1,100 letters may be shaped.
        EXPECT_LT(ShapedText::of(text, {&style, 1}, false, 0)->letters.size(), 1'100u) << part;
        auto layout = TextLayout::make(text, font, {.width = 100});
        ASSERT_EQ(layout->lines().size(), 2u) << part;
        // The spaces that were not shaped still belong to the first line, which ends right before
        // the "B".
        EXPECT_EQ(layout->lines()[0].end, text.size() - 1) << part;
    }
}

TEST(TextMeasureDeathTest, ASystemWithoutFontsIsReported) {
    // This style starts the test program anew for the child, so fonts that earlier tests loaded in
    // this process can't hide the missing ones.
    testing::FLAGS_gtest_death_test_style = "threadsafe";
    std::string file = testing::TempDir() + "no-fonts.conf";
    std::ofstream(file) << "<fontconfig/>";
    // The variable must be set before the first text is measured. The statement runs in the child,
    // so the environment of the other tests stays as it is.
    EXPECT_DEATH((setenv("FONTCONFIG_FILE", file.c_str(), 1), lineSize("A", Font::system(12))), "no font");
    std::filesystem::remove(file);
}

TEST(TextMeasure, FontsKerningImagesAndParagraphStylesChangeTheSize) {
    Font small = Font::system(12), large = Font::system(24);
    AttributedString text("small ", {.font = small});
    text.append(AttributedString("large", {.font = large}));
    EXPECT_EQ(textSize(text, unlimited).height, large.lineHeight());
    // The width of "small " is taken as "small i" less "i", because a space at the end of a text
    // might not count.
    EXPECT_NEAR(textSize(text, unlimited).width,
                lineSize("small i", small).width - lineSize("i", small).width + lineSize("large", large).width, 0.5);
    // There is room for one word per line, and each line has the height of its own font.
    EXPECT_EQ(textSize(text, lineSize("large", large).width).height, small.lineHeight() + large.lineHeight());

    double natural = lineSize("4.5", large).width;
    // Kerning applies after each of the three letters, the last included: 3 × -1 = -3.
    EXPECT_NEAR(textSize(AttributedString("4.5", {.font = large, .kerning = -1}), 0).width, natural - 3, 0.01);

    // An image adds its width, but doesn't change the line height. U+2060 keeps it on the line of the last word.
    AttributedString quote("So good", {.font = small});
    quote.append(AttributedString("\u2060", {.font = small}));
    quote.append(AttributedString::withAttachment({{}, {0, -5, 20, 90}}));
    // The image is 90 high and the font given here is the large one, yet the line keeps the height
    // of the small letters.
    Size size = textSize(quote, unlimited, 0, large);
    EXPECT_NEAR(size.width, lineSize("So good", small).width + 20, 0.01);
    EXPECT_EQ(size.height, small.lineHeight());
    // The line now breaks at the space, and "good" takes the image along to the second line.
    EXPECT_NEAR(textSize(quote, size.width - 5).width, lineSize("good", small).width + 20, 0.01);

    ParagraphStyle style{
        .lineSpacing = 4, .minimumLineHeight = 30, .maximumLineHeight = 30, .firstLineIndent = 10, .indent = 20};
    AttributedString paragraph("one\ntwo\nthree", {.font = small, .paragraph = style});
    // Spacing goes between lines and not after the last one: 3 × 30 + 2 × 4 = 98.
    EXPECT_EQ(textSize(paragraph, 0).height, 3 * 30 + 2 * 4);
    // A line feed begins a new paragraph, so "three" has the first line's indent of 10, not the 20
    // of continued lines.
    EXPECT_NEAR(textSize(paragraph, 0).width, 10 + lineSize("three", small).width, 0.01);
    style.lineBreak = LineBreak::truncateTail;
    EXPECT_EQ(textSize(AttributedString("one two three four", {.paragraph = style}), 50), (Size{50, 30}));
}

TEST(TextMeasure, MeasuringOrDrawingTextOnWorkersIsFatal) {
    Font font = Font::system(16);
    // Made on the main thread, so that the last use below fails because of the drawing and not
    // because of the layout.
    auto layout = TextLayout::make("Title", font, {});
    Canvas canvas(make<Bitmap>(50, 20), 1);
    const std::function<void()> uses[] = {
        [&] { textSize("Title", font, 100); },
        [&] { textSize(AttributedString("Title"), 100); },
        [&] { lineSize("Title", font); },
        [&] { TextLayout::make("Title", font, {}); },
        [&] { layout->draw(canvas, {}, Color::black()); },
    };
    FatalGuard guard;
    // Joining right away keeps the captured references valid while the thread runs. The printed
    // difference is the index of the use that didn't throw.
    std::thread([&] {
        for (const auto& use : uses) EXPECT_THROW(use(), FatalError) << &use - uses;
    }).join();
}
