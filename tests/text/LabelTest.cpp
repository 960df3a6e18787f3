/*
 * Checks a label's size, baselines, layout requests and drawing. Sizes are compared with those of
 * the free measuring functions, and drawing is judged by the bounds of the pixels that inkOf()
 * finds. Plain and attributed text are two views of one content, so the tests set one and read the
 * other. The label's own font and color apply where a run has none.
 */
#include "platform/text/Label.h"

#include <gtest/gtest.h>

#include "platform/text/TextMeasure.h"
#include "tests/text/Ink.h"
#include "tests/text/SampleTexts.h"

using namespace ui;

namespace {

const Font bold = Font::system(16, FontWeight::bold);

Rect inkOf(Label& label) {
    return inkOf(label.bounds().size(), [&](Canvas& canvas) { label.draw(canvas); });
}

}  // namespace

TEST(Label, SizeThatFitsIsThatOfTheText) {
    auto label = make<Label>();
    label->setFont(Font::system(13));
    for (const std::string& text : sampleTexts()) {
        for (double width : {-5.0, 0.0, 0.001, 12.0, 61.3, 1000.0, unlimited}) {
            for (int limit : {0, 1, 2}) {
                SCOPED_TRACE(testing::Message() << '"' << text << "\" in " << width << ", " << limit << " lines");
                Size measured = textSize(text, label->font(), width, limit);
                // A positive width is an upper bound for the result, while for zero and negative
                // widths the measured width stands. The offered height of 1 must not limit the
                // result.
                if (width > 0) measured.width = std::min(measured.width, width);
                label->setNumberOfLines(limit);
                label->setText(text);
                EXPECT_EQ(label->sizeThatFits({width, 1}), measured);
                label->setAttributedText(text);
                EXPECT_EQ(label->sizeThatFits({width, 1}), measured);
            }
        }
    }
    label->setText({});
    EXPECT_EQ(label->sizeThatFits({100, 100}), Size());
}

TEST(Label, BaselinesDependOnlyOnTheFont) {
    auto label = make<Label>();
    label->setFont(Font::system(20));
    for (auto text :
         {std::optional<std::string>(), std::optional<std::string>("Title"), std::optional<std::string>("")}) {
        label->setText(text);
        EXPECT_EQ(label->firstBaselineFromTop(), 20);
        EXPECT_EQ(label->lastBaselineFromBottom(), 5);
    }
    // The first baseline follows the first run and the last baseline the last run. Below the
    // baseline a font takes a quarter of its size: 32 / 4 = 8 is subtracted from the fixed line
    // height of 40, and 12 / 4 = 3 remains at the bottom.
    ParagraphStyle fixed{.minimumLineHeight = 40, .maximumLineHeight = 40};
    AttributedString text("Big", {.font = Font::system(32), .paragraph = fixed});
    text.append(AttributedString(" or small", {.font = Font::system(12)}));
    label->setAttributedText(text);
    EXPECT_EQ(label->firstBaselineFromTop(), 40 - 8);
    EXPECT_EQ(label->lastBaselineFromBottom(), 3);
}

TEST(Label, TextAndAttributedTextReplaceEachOther) {
    auto label = make<Label>();
    EXPECT_EQ(label->text(), std::nullopt);
    EXPECT_EQ(label->attributedText(), std::nullopt);

    AttributedString quote("“So good”", {.font = bold, .color = Color::tintRed()});
    label->setAttributedText(quote);
    EXPECT_EQ(label->text(), quote.text());
    EXPECT_EQ(label->font(), Font::system(16));
    EXPECT_EQ(label->textColor(), Color::black());

    label->setTextColor(Color::gray());
    EXPECT_EQ(label->attributedText()->runs()[0].attributes.color, std::nullopt) << "replaced by textColor()";
    // An empty string still counts as a text, so the attributed text exists and is empty. Passing
    // no value at all, as below, leaves neither of the two.
    label->setText("");
    EXPECT_EQ(label->attributedText(), AttributedString());
    label->setAttributedText({});
    EXPECT_EQ(label->text(), std::nullopt);
}

TEST(Label, ANewFontReplacesThePreviousOneInRuns) {
    auto fontsAt = [](ContentSizeCategory category) {
        return std::pair(Font::preferred(TextStyle::body, TraitCollection::of(category)),
                         Font::preferred(TextStyle::footnote, TraitCollection::of(category)));
    };
    auto [body, footnote] = fontsAt(ContentSizeCategory::large);
    Font larger = fontsAt(ContentSizeCategory::extraExtraExtraLarge).first;
    AttributedString text("own", {.font = footnote});
    text.append(AttributedString("label's", {.font = body}));
    text.append(AttributedString("none", {.kerning = 1}));

    auto label = make<Label>();
    label->setFont(body);
    label->setAttributedText(text);
    // Runs whose font equals the label's previous font change with it. The footnote run differs
    // and keeps its font, and the run without a font stays without one, since it takes the label's
    // font anyway. The larger body font then determines the line height.
    label->setFont(larger);
    auto runs = label->attributedText()->runs();
    EXPECT_EQ(runs[0].attributes.font, footnote);
    EXPECT_EQ(runs[1].attributes.font, larger);
    EXPECT_EQ(runs[2].attributes.font, std::nullopt);
    EXPECT_EQ(label->sizeThatFits({}).height, larger.lineHeight());
}

TEST(Label, SuperviewIsLaidOutOnlyIfTheSizeMayChange) {
    struct Card : View {
        Ref<Label> label = make<Label>();
        int passes = 0;
        Card() { addSubview(label); }
        void layoutSubviews() override {
            passes++;
            // These setters get new values in each pass, so they would request layout after layout
            // if changes made during a pass counted.
            label->setFont(Font::system(10 + passes));
            label->setNumberOfLines(passes);
        }
    };
    auto card = make<Card>();
    // The first layoutIfNeeded() finishes what is still pending, so that the difference counts
    // just the passes caused by the change.
    auto passesAfter = [&](auto change) {
        card->layoutIfNeeded();
        int before = card->passes;
        change(*card->label);
        card->layoutIfNeeded();
        return card->passes - before;
    };
    EXPECT_EQ(passesAfter([](Label&) {}), 0) << "changes during layout don't request another one";
    EXPECT_EQ(passesAfter([](Label& label) { label.setText("Title"); }), 1);
    EXPECT_EQ(passesAfter([](Label& label) { label.setText("Title"); }), 0);
    EXPECT_EQ(passesAfter([](Label& label) { label.setAttributedText(AttributedString("Title", {.kerning = 1})); }), 1);
    EXPECT_EQ(passesAfter([](Label& label) { label.setFont(bold); }), 1);
    // The card sets the number of lines to its count of passes, which is still below 9 here, so
    // this is a real change.
    EXPECT_EQ(passesAfter([](Label& label) { label.setNumberOfLines(9); }), 1);
    EXPECT_EQ(passesAfter([](Label& label) { label.setNumberOfLines(label.numberOfLines()); }), 0);
    EXPECT_EQ(passesAfter([](Label& label) { label.setTextColor(Color::gray()); }), 0);
    EXPECT_EQ(passesAfter([](Label& label) { label.setTextAlignment(TextAlignment::center); }), 0);
}

TEST(Label, DrawsWithinItsFrame) {
    auto label = make<Label>(Rect(10, 10, 200, 100));
    Font font = label->font();
    label->setText("HHH");
    Rect ink = inkOf(*label);
    // The frame's origin plays no part, as the ink is measured in the label's own coordinates.
    // With the default size of 16, the line of height 20 starts at 50 - 10 = 40 and its baseline
    // is at 56; the ink begins one cap height above that.
    EXPECT_NEAR(ink.y, 50 - font.lineHeight() / 2 + font.ascender() - font.capHeight(), 1.5) << "vertically centered";
    EXPECT_NEAR(ink.x, 0, 3);

    label->setTextAlignment(TextAlignment::right);
    EXPECT_NEAR(inkOf(*label).maxX(), 200, 3);

    // Lines whose baseline is below the label are omitted, except the first.
    label->setText("HHH\nHHH\nHHH");
    label->setNumberOfLines(0);
    // At size 16 the height is 39, and the baselines are 16, 36 and 56 below the top of the text.
    // The third line is dropped, so the ink reaches from the top of the first capitals to the
    // second baseline.
    label->setFrame({0, 0, 200, 2 * font.lineHeight() - 1});
    EXPECT_NEAR(inkOf(*label).height, font.lineHeight() + font.capHeight(), 2);
    label->setFrame({0, 0, 200, 4});
    EXPECT_NEAR(inkOf(*label).height, font.capHeight(), 2);

    label->setText("HHHHHHHHHHHH");
    label->setNumberOfLines(1);
    label->setShrinksToFit(true);
    // The frame has 70 percent of the width needed, so the letters must shrink to 70 percent in
    // height too, and still fill the width.
    label->setFrame({0, 0, 0.7 * lineSize("HHHHHHHHHHHH", font).width, 20});
    Rect shrunk = inkOf(*label);
    EXPECT_NEAR(shrunk.height, 0.7 * font.capHeight(), 2);
    EXPECT_NEAR(shrunk.width, label->bounds().width, 4);
}
