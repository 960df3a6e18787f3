/*
 * Checks a single-line text field: the order of its notifications, editing by whole characters,
 * the caret, shrinking, and the views beside the text. A Form is delegate and target of two fields
 * and writes each call into a log, which the tests take and compare as a list. Input reaches the
 * field that is first responder through Window. What is drawn is judged by the blue pixels, which
 * are the caret's unless a test makes the text blue. Time passes by running the main queue.
 */
#include "platform/text/TextField.h"

#include "platform/base/Application.h"
#include "platform/base/NotificationCenter.h"
#include "platform/text/Keyboard.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

using Calls = std::vector<std::string>;

// Records the calls of a field's delegate and targets.
class Form : public Object, public virtual TextFieldDelegate {
public:
    void watch(TextField& field) {
        field.setDelegate(this);
        field.addTarget(this, ControlEvent::editingChanged,
                        [this](Control& field) { add("changed to " + static_cast<TextField&>(field).text()); });
    }

    void didBeginEditing(TextField& field) override { add("begins", field); }
    void didEndEditing(TextField& field) override {
        add("ends", field);
        if (whenEnded) whenEnded();
    }
    bool shouldReturn(TextField& field) override {
        add("returns", field);
        return allows;
    }
    bool shouldChange(TextField& field, TextRange range, const std::string& replacement) override {
        // Logs the part to be replaced and its replacement. Typing "a" gives " to a?" because
        // nothing is replaced, and deleting "c" gives "c to ?".
        add(field.text().substr(range.start, range.length) + " to " + replacement + "?");
        return allows;
    }

    void add(const std::string& call) { calls.push_back(call); }
    // Empties the log as well, so the next check sees just the calls made since this one.
    Calls takeCalls() { return std::exchange(calls, {}); }

    bool allows = true;
    std::function<void()> whenEnded;

private:
    void add(const std::string& call, const TextField& field) {
        // The suffix shows the state during the call: a field already counts as editing when it
        // begins, and no longer when it ends.
        add(std::to_string(field.tag()) + " " + call + (field.isEditing() ? "" : " at rest"));
    }

    Calls calls;
};

// Counts calls of the virtual setText(), to show that typing and deleting don't go through it.
class CountingField : public TextField {
public:
    using TextField::TextField;

    void setText(const std::string& text) override {
        ++textsSet;
        TextField::setText(text);
    }

    int textsSet = 0;
};

class TextFieldTest : public WindowTest {
protected:
    TextFieldTest() {
        for (const auto& field : {first, second}) {
            window->addSubview(field);
            form->watch(*field);
        }
        first->setTag(1);
        second->setTag(2);
        settle();
    }
    // The keyboard's height is shared by all tests of the process.
    ~TextFieldTest() override { Keyboard::setHeight(0); }

    // Returns the bounds of the blue pixels, such as the caret's, in the field's coordinates.
    static Rect blueOf(TextField& field) {
        // Starts from the null rectangle, which adds nothing to a union, so the result stays null
        // if no blue pixel is found.
        Rect blue = Rect::null();
        auto image = ui::render(field.bounds().size(), 1, [&](Canvas& canvas) { field.draw(canvas); });
        for (int y = 0; y < image->bitmap()->height(); ++y) {
            for (int x = 0; x < image->bitmap()->width(); ++x) {
                if (image->bitmap()->color(x, y).blue > 0.9) blue = blue.united(Rect(x, y, 1, 1));
            }
        }
        return blue;
    }

    static void type(std::initializer_list<const char*> letters) {
        for (const char* letter : letters) Window::insertText(letter);
    }

    const Ref<Form> form = make<Form>();
    const Ref<CountingField> first = make<CountingField>(Rect(20, 20, 200, 40));
    const Ref<CountingField> second = make<CountingField>(Rect(20, 80, 200, 40));
};

TEST_F(TextFieldTest, DelegateTargetsAndKeyboardObserversAreCalledInOrder) {
    Keyboard::setHeight(250);
    Rect keyboard;
    auto shows = NotificationCenter::main().observe(std::string(Keyboard::willShow), [&](const Notification& shown) {
        form->add("keyboard comes");
        keyboard = shown.value<Rect>("endFrame").value();
    });
    auto hides = NotificationCenter::main().observe(std::string(Keyboard::willHide),
                                                    [&](const Notification&) { form->add("keyboard goes"); });
    auto other = make<Object>();
    first->addTarget(other, ControlEvent::editingChanged, [&](Control&) { form->add("second target"); });

    // Moving from one field to the other ends the first before the second begins, and the keyboard
    // stays, so no notification comes in between. Asking for the focus again and deleting in an
    // empty field log nothing. Return is refused once and then allowed, and the end of editing is
    // reported a single time.
    tap(*first);
    type({"a"});
    tap(*second);
    second->becomeFirstResponder();
    Window::deleteBackward();
    form->allows = false;
    Window::pressReturn();
    form->allows = true;
    Window::pressReturn();
    second->resignFirstResponder();
    EXPECT_EQ(form->takeCalls(),
              (Calls{"1 begins", "keyboard comes", " to a?", "changed to a", "second target", "1 ends at rest",
                     "2 begins", "2 returns", "2 returns", "2 ends at rest", "keyboard goes"}));
    // The keyboard stands at the bottom edge: 417 + 250 = 667, the height of the window.
    EXPECT_EQ(keyboard, Rect(0, 417, 375, 250));
    EXPECT_EQ(first->textsSet, 0);

    // The delegate moves the focus while the first field is still reporting its end. The keyboard
    // must not go in that case, as another field needs it at once.
    form->whenEnded = [&] { second->becomeFirstResponder(); };
    first->becomeFirstResponder();
    first->resignFirstResponder();
    EXPECT_EQ(form->takeCalls(), (Calls{"1 begins", "keyboard comes", "1 ends at rest", "2 begins"}));
}

TEST_F(TextFieldTest, EditingEndsWhenTheFieldIsDisabledOrRemoved) {
    // A field that is in no window refuses the focus.
    EXPECT_FALSE(make<TextField>()->becomeFirstResponder());
    first->becomeFirstResponder();
    first->setEnabled(false);
    tap(*first);
    EXPECT_EQ(form->takeCalls(), (Calls{"1 begins", "1 ends at rest"}));

    second->becomeFirstResponder();
    second->removeFromSuperview();
    // After the removal there is no first responder, so the letters go nowhere. The test's
    // reference keeps the field alive to be examined.
    type({"lost"});
    EXPECT_EQ(form->takeCalls(), (Calls{"2 begins", "2 ends at rest"}));
    EXPECT_EQ(second->text(), "");
}

TEST_F(TextFieldTest, ReturnKeyMayNeedText) {
    first->setReturnKeyNeedsText(true);
    first->becomeFirstResponder();
    Window::pressReturn();
    EXPECT_TRUE(first->isEditing());
    first->setText("news");
    // Without a delegate nobody is asked, and return ends editing once there is text.
    first->setDelegate(nullptr);
    Window::pressReturn();
    EXPECT_FALSE(first->isEditing());
}

TEST_F(TextFieldTest, TheDelegateCanRejectChanges) {
    first->setText("abc");
    first->becomeFirstResponder();
    // Drops the entry about the beginning of editing.
    form->takeCalls();
    form->allows = false;
    type({"d"});
    Window::deleteBackward();
    EXPECT_EQ(form->takeCalls(), (Calls{" to d?", "c to ?"}));
    EXPECT_EQ(first->text(), "abc");

    form->allows = true;
    // A text set by the program isn't put to the delegate. Neither is an edit without effect:
    // deleting in an empty field, inserting nothing, or a lone line feed, which a single line
    // can't hold.
    first->setText("");
    Window::deleteBackward();
    type({"", "\n"});
    EXPECT_EQ(form->takeCalls(), Calls());
}

TEST_F(TextFieldTest, EditsWholeCharactersAtTheCaret) {
    constexpr auto left = CaretMove::left, right = CaretMove::right;
    const std::string family = "👩‍👩‍👧", accented = "e\u0301", flag = "🇩🇪";
    struct Case {
        std::string text;
        std::vector<CaretMove> moves;
        std::string typed;  // < and > delete a character backward and forward
        std::string result;
    };
    // One step or deletion covers a whole visible character: the family is 18 bytes and the
    // accented letter 3, yet each goes at once. An "e" typed before a lone accent joins it. In
    // Hebrew the caret starts at the left, behind the last letter, and moving right brings it in
    // front of that letter. A line break inside the inserted text becomes one space and the one at
    // the end vanishes.
    for (const Case& each : std::vector<Case>{
             {"", {left, right}, "a", "a"},
             {"ab", {left, left, left, right}, "x", "axb"},
             {"ab", {CaretMove::toStart}, "<x", "xab"},
             {"ab", {left, CaretMove::toEnd, right}, "<", "a"},
             {"a" + family + accented + flag, {}, "<", "a" + family + accented},
             {"a" + family + accented + flag, {left}, "<", "a" + family + flag},
             {"a" + family + accented + flag, {left, left}, "<", "a" + accented + flag},
             {"a" + family + accented + flag, {left, left, left}, ">", "a" + accented + flag},
             {"ab", {}, ">c", "abc"},
             {"\u0301b", {CaretMove::toStart}, "e", accented + "b"},
             {"שלום", {right}, "x", "שלוxם"},
             {"a", {}, "two\r\nlines\n", "atwo lines"},
         }) {
        for (bool isSecure : {false, true}) {
            if (isSecure && each.text == "שלום") continue;  // the dots of a secure text run from left to right
            SCOPED_TRACE(each.text + (isSecure ? ", secure" : ""));
            first->setSecure(isSecure);
            first->setText("");
            first->setText(each.text);
            first->becomeFirstResponder();
            for (CaretMove move : each.moves) Window::moveCaret(move);
            std::string typed = each.typed;
            // The marks are stripped after use, so only the real letters are typed. If none
            // remain, an empty string is inserted, which changes nothing.
            if (typed.starts_with('<')) Window::deleteBackward(), typed.erase(0, 1);
            if (typed.starts_with('>')) Window::deleteForward(), typed.erase(0, 1);
            type({typed.c_str()});
            EXPECT_EQ(first->text(), each.result);
        }
    }
}

TEST_F(TextFieldTest, ATapPlacesTheCaret) {
    first->setText("iiiiWWWW");
    // Points are in the window, where the field starts at x = 20 and has its middle at y = 40. The
    // first tap is right of the text and puts the caret at its end, the second is in front of it.
    tap({20 + 100, 40});
    type({"!"});
    EXPECT_EQ(first->text(), "iiiiWWWW!");
    tap({20 + 1, 40});
    type({"!"});
    EXPECT_EQ(first->text(), "!iiiiWWWW!");

    Touch& touch = Window::touchDown(middle(*second));
    // A touch lifted outside the field is no tap and must not begin editing.
    Window::touchUp(touch, {200, 600});
    EXPECT_FALSE(second->isEditing());
}

TEST_F(TextFieldTest, CaretBlinksAndStaysVisible) {
    first->setText("A text that is far too long for the field it stands in");
    EXPECT_TRUE(blueOf(*first).isNull());
    first->becomeFirstResponder();
    // The text is moved so that its end shows: the caret, 2 wide, touches the right edge at 200,
    // and is centered in the height, (40 - 20) / 2 = 10.
    EXPECT_EQ(blueOf(*first), Rect(198, 10, 2, 20));
    // The text keeps its place while the caret moves left within the visible part, so the caret is
    // now well inside the field instead of at an edge.
    for (int i = 0; i < 20; ++i) Window::moveCaret(CaretMove::left);
    Rect inside = blueOf(*first);
    EXPECT_GT(inside.x, 20);
    EXPECT_LT(inside.x, 100);
    Window::moveCaret(CaretMove::toStart);
    EXPECT_EQ(blueOf(*first), Rect(0, 10, 2, 20));

    // The times fit phases of half a second: hidden after 0.6 and shown again after 1.1. Typing in
    // between restarts the blinking with a visible caret.
    MainQueue::runFor(0.6);
    EXPECT_TRUE(blueOf(*first).isNull());
    type({"a"});
    EXPECT_FALSE(blueOf(*first).isNull());
    MainQueue::runFor(1.1);
    EXPECT_FALSE(blueOf(*first).isNull());
    // Losing the focus hides the caret at once, and regaining it shows the caret at once. The
    // order matters, because the application must have the focus again when the loop ends.
    for (bool hasFocus : {false, true}) {
        Application::setHasFocus(hasFocus);
        EXPECT_EQ(blueOf(*first).isNull(), !hasFocus);
        MainQueue::runFor(0.6);
        EXPECT_TRUE(blueOf(*first).isNull()) << "another window has the focus, or the caret blinks";
    }
    first->resignFirstResponder();
    MainQueue::runFor(1);
    EXPECT_TRUE(blueOf(*first).isNull());
}

TEST_F(TextFieldTest, ALongTextShrinksUntilItFits) {
    first->setShrinksToFit(true);
    first->setTextColor({0, 0, 1});
    first->setText("iiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiii iiiiiiiiiiiiiiiiiiii|");
    double needed = first->sizeThatFits({}).width;
    // Tries widths from 60 percent of the natural width upward, in steps small enough to meet
    // different roundings. The field isn't being edited, so the blue pixels belong to the text.
    // The final bar is the tallest letter, so an ink height above 16 times the ratio proves that
    // the end wasn't cut off.
    for (double width = needed * 0.6; width < needed; width += 1.7) {
        first->setFrame({20, 20, width, 40});
        Rect ink = blueOf(*first);
        EXPECT_GT(ink.height, 16 * width / needed) << width;  // the last letter, the highest one, is visible
        EXPECT_LT(ink.maxX(), width + 1);
    }
}

TEST_F(TextFieldTest, TheTextIsBetweenTheLeftAndTheRightView) {
    auto icon = make<View>(Rect(0, 0, 22, 22)), button = make<View>(Rect(0, 0, 30, 10));
    first->setLeftView(icon);
    first->setRightView(button);
    settle();
    // Side views keep their sizes and are centered vertically: (40 - 22) / 2 = 9 and (40 - 10) / 2
    // = 15. The text gets the rest, 200 - 22 - 30 = 148.
    EXPECT_EQ(icon->frame(), Rect(0, 9, 22, 22));
    EXPECT_EQ(button->frame(), Rect(170, 15, 30, 10));
    EXPECT_EQ(first->textRect(first->bounds()), Rect(22, 0, 148, 40));

    first->setLayoutDirectionOverride(LayoutDirection::rightToLeft);
    settle();
    EXPECT_EQ(icon->frame(), Rect(178, 9, 22, 22));
    EXPECT_EQ(button->frame(), Rect(0, 15, 30, 10));
    first->becomeFirstResponder();
    // From right to left the text lies between 30 and 178, and in the empty field the caret stands
    // at its right end.
    EXPECT_EQ(blueOf(*first).midX(), 178);
    first->setText("news");
    double width = first->sizeThatFits({unlimited, unlimited}).width;
    first->setLeftView(nullptr);
    // The field also removes the old view from its subviews, and the width it asks for drops by
    // that view's 22.
    EXPECT_FALSE(icon->superview());
    EXPECT_EQ(first->sizeThatFits({unlimited, unlimited}), Size(width - 22, 20));
}

}  // namespace
}  // namespace ui
