/*
 * Checks caret movement, taps, growth and scrolling of a multiline editor inside a scroll view.
 * Input goes through the static functions of Window, which pass it to the first responder, so the
 * editor must have the focus before a test types. Most caret positions are made visible by typing
 * a bar and comparing the text. The scroll view is lower than the editor, so that moving the caret
 * can scroll it.
 */
#include "platform/text/TextEditor.h"

#include "platform/lists/ScrollView.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

// Makes caretRect() public.
class TestEditor : public TextEditor {
public:
    using TextEditor::caretRect;
    using TextEditor::TextEditor;
};

// The editor joins the window before it asks for the focus, because a field outside a window can't
// become first responder.
class TextEditorTest : public WindowTest {
protected:
    TextEditorTest() {
        window->addSubview(page);
        page->addSubview(editor);
        editor->setFont(Font::system(16));
        editor->becomeFirstResponder();
    }

    // Adding 0.5 before the cut rounds to the nearest line, so a small offset of the caret within
    // its line does no harm.
    int lineOfCaret() const { return int(editor->caretRect().y / editor->font().lineHeight() + 0.5); }

    const Ref<ScrollView> page = make<ScrollView>(Rect(0, 0, 200, 100));
    const Ref<TestEditor> editor = make<TestEditor>(Rect(0, 0, 200, 300));
};

TEST_F(TextEditorTest, TheCaretMovesThroughLines) {
    constexpr auto up = CaretMove::up, down = CaretMove::down, left = CaretMove::left;
    constexpr auto toStart = CaretMove::toStart, toEnd = CaretMove::toEnd;
    const std::string wrapped = "These words take more than one line";  // the second line begins with "than"
    struct Case {
        std::string text;
        std::vector<CaretMove> moves;
        std::string result;  // after typing |
        int line;
    };
    // The caret doesn't remember its column across an empty line: going up twice from the end of
    // "three" leads to the start of "one". Up in the first line and down in the last leave it
    // where these cases expect it. At a wrap, toStart puts the caret before "than" in the second
    // line, whereas toEnd stops before the space, so that it stays in the first.
    for (const Case& each : std::vector<Case>{
             {"", {up, down, toEnd}, "|", 0},
             {"one\n", {}, "one\n|", 1},
             {"one\n\n", {left}, "one\n|\n", 1},
             {"one\n\nthree", {up}, "one\n|\nthree", 1},
             {"one\n\nthree", {up, up}, "|one\n\nthree", 0},
             {"one\n\nthree", {up, up, up, down, down, toEnd, down}, "one\n\nthree|", 2},
             {"iii\niii", {up, toStart}, "|iii\niii", 0},
             {"iii\niii", {up, toStart, toEnd}, "iii|\niii", 0},
             {"iii\niii", {left, up}, "ii|i\niii", 0},
             {wrapped, {toStart}, "These words take more |than one line", 1},
             {wrapped, {toStart, up, toEnd}, "These words take more| than one line", 0},
         }) {
        SCOPED_TRACE(each.result);
        // Emptying the text first keeps the caret of the previous case from carrying over; the
        // moves start at the end of the new text.
        editor->setText("");
        editor->setText(each.text);
        for (CaretMove move : each.moves) Window::moveCaret(move);
        EXPECT_EQ(lineOfCaret(), each.line);
        Window::insertText("|");
        EXPECT_EQ(editor->text(), each.result);
    }
}

TEST_F(TextEditorTest, ATapPlacesTheCaretInItsLine) {
    double line = editor->font().lineHeight();
    editor->setText("one\n\nthree\n");
    for (auto [point, result] : std::vector<std::pair<Point, std::string>>{
             {{150, line / 2}, "one|\n\nthree\n"},
             {{150, 1.5 * line}, "one\n|\nthree\n"},
             {{1, 2.5 * line}, "one\n\n|three\n"},
             {{150, 90}, "one\n\nthree\n|"},
         }) {
        tap(point);
        Window::insertText("|");
        EXPECT_EQ(editor->text(), result);
        // Takes the bar out again, so the next tap meets the original text.
        Window::deleteBackward();
    }
}

TEST_F(TextEditorTest, TheSizeGrowsWithTheTextAndTheScrollViewFollowsTheCaret) {
    double line = editor->font().lineHeight();
    EXPECT_EQ(editor->sizeThatFits({200, 0}), Size(200, line));
    // Both kinds of carriage return become a single line feed and the tab is dropped. After the
    // return key there are four lines, counting the empty one at the end.
    Window::insertText("a\r\nb\tc\rd");
    Window::pressReturn();
    EXPECT_EQ(editor->text(), "a\nbc\nd\n");
    EXPECT_EQ(editor->sizeThatFits({200, 0}), Size(200, 4 * line));

    EXPECT_EQ(page->contentOffset().y, 0);
    // Six more returns make ten lines, 200 high. The page shows 100, so it must scroll by 100 to
    // keep the last line visible.
    for (int lines = 4; lines < 10; ++lines) Window::pressReturn();
    EXPECT_EQ(page->contentOffset().y, 10 * line - 100);
    for (int lines = 10; lines > 1; --lines) Window::moveCaret(CaretMove::up);
    EXPECT_EQ(page->contentOffset().y, 0);
}

TEST_F(TextEditorTest, TheDelegateMayEndEditingWhileTheScrollViewFollows) {
    struct Ender : Object, ScrollViewDelegate, TextFieldDelegate {
        void didScroll(ScrollView&) override { Responder::firstResponder()->resignFirstResponder(); }
        void didBeginEditing(TextField&) override { calls += "begins "; }
        void didEndEditing(TextField&) override { calls += "ends "; }

        std::string calls;
    };
    editor->resignFirstResponder();
    // The sixth line lies between 100 and 120, just below the visible part, so taking the focus
    // scrolls the page. That calls didScroll(), which ends editing before becomeFirstResponder()
    // returns, hence its result of false.
    editor->setText("one\n\n\n\n\nsix");
    auto ender = make<Ender>();
    editor->setDelegate(ender);
    page->setDelegate(ender);
    EXPECT_FALSE(editor->becomeFirstResponder());
    EXPECT_EQ(ender->calls, "begins ends ");
    EXPECT_TRUE(editor->becomeFirstResponder()) << "the caret is already visible, so nothing scrolls";
    // The caret moves to a seventh line and scrolls the page once more, so editing ends in the
    // middle of the insertion.
    Window::insertText("\n");
    EXPECT_EQ(ender->calls, "begins ends begins ends ");
}

}  // namespace
}  // namespace ui
