/*
 * Checks the scaling of attributed texts, then a text view that performs an action when a linked
 * piece of its text is tapped. The view stands on an ActionPage, whose runner records the
 * performed actions and their sender. The tests find a piece by measuring the text before it and
 * tap there.
 */
#include "platform/text/TextMeasure.h"
#include "quellan/theme/AttributedText.h"
#include "quellan/views/LinkedTextView.h"
#include "tests/support/ActionPage.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

TEST(AttributedTextTest, FontsAndListIndentsFollowTheTextSize) {
    auto larger = ui::TraitCollection::of(ui::ContentSizeCategory::extraExtraLarge);
    ui::Font body = ui::Font::preferred(ui::TextStyle::body, ui::TraitCollection::of(ui::ContentSizeCategory::large));
    ui::ParagraphStyle item{.indent = 5, .isListItem = true}, plain{.indent = 5};
    auto text = [&](const ui::Font& font, const ui::ParagraphStyle& itemStyle) {
        ui::AttributedString text("First, ", {.font = font, .paragraph = itemStyle, .link = "app:/today"});
        text.append({"second, ", {.font = font, .paragraph = plain}});
        // A piece without a font has nothing to scale by, so it keeps its indent of 5 although it
        // is a list item.
        text.append({"without a font", {.paragraph = item}});
        return text;
    };
    ui::AttributedString given = text(body, item);
    EXPECT_EQ(adjustingFontsForContentSizeCategory(given, larger),
              text(body.adjustedTo(larger), {.indent = 20, .isListItem = true}));
    // The argument itself must stay as it was.
    EXPECT_EQ(given, text(body, item));
}

class LinkedTextViewTest : public ui::WindowTest {
protected:
    LinkedTextViewTest() {
        // page and view are declared further down, but they are initialised before this body runs.
        window->setRootViewController(page);
        view->setFrame({20, 100, 335, 30});
        page->view().addSubview(view);
    }

    // Where in the line the text ends that stands before the piece, and a little further.
    void tapAfter(const char* textBefore) {
        settle();
        // Measured in the font of the view, or the tap would miss the piece. The 6 points lead
        // from its edge into its first letters.
        double x = ui::lineSize(textBefore, FontUseCase::standardBody.font({})).width + 6;
        tap(ui::Point{view->frame().x + x, view->frame().y + 10});
    }

    const Ref<ActionPage> page = make<ActionPage>();
    const Ref<LinkedTextView> view = make<LinkedTextView>(ui::Rect(), FontUseCase::standardBody);
    const Ref<Action> first = make<Action>(), second = make<Action>();
};

TEST_F(LinkedTextViewTest, TapOnALinkPerformsItsAction) {
    // Both links name the same words. A tap on the first occurrence does nothing, and the last
    // occurrence performs the later link. Words that do not occur are ignored. In UTF-8 "Süß" has
    // three letters but five bytes, so a mix-up of the two would shift the links.
    view->setText("Süß Game, Süß Game", {{"Süß Game", first}, {"Süß Game", second}, {"absent", first}});
    tapAfter("");
    EXPECT_TRUE(page->runner->performed.empty());
    tapAfter("Süß Game, ");
    EXPECT_EQ(page->runner->performed, std::vector{second});
    EXPECT_EQ(page->runner->sender, view);

    // Without a runner, the tap must simply have no effect.
    page->runner = nullptr;
    tapAfter("Süß Game, ");  // nobody performs it
}

TEST_F(LinkedTextViewTest, AddressesOpenAsEverywhere) {
    // The address is recognised in the text itself, beside the link that is passed in.
    view->setText("See example.com", {{"See", first}});
    ui::OutputCapture output;  // where addresses go in a program without a host
    tapAfter("See ");
    EXPECT_EQ(output.printed().size(), 1);
    EXPECT_TRUE(page->runner->performed.empty());
}

TEST_F(LinkedTextViewTest, PlainTextHasNoLinks) {
    view->setText("Big Game", {{"Game", first}});
    // A text with links is not reported as plain text.
    EXPECT_FALSE(view->text());
    // Setting a plain text must also remove the link that "Game" had before.
    view->setText("Big Game");
    tapAfter("Big ");
    EXPECT_EQ(view->text(), "Big Game");
    EXPECT_TRUE(page->runner->performed.empty());
}

}  // namespace
}  // namespace quellan
