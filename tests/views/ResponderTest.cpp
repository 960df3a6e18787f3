/*
 * Moves the first responder between two text fields and records in one shared log what each of
 * them receives. Typing enters through the static functions of Window and reaches the field that
 * is first responder, or nothing. The log shows the order in which one field ends and the next
 * begins. A second test searches the responder chain, which leads from a field through the form to
 * the window.
 */
#include <string>
#include <vector>

#include "platform/input/TextInput.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

using Log = std::vector<std::string>;

class Field : public View, public virtual TextInput {
public:
    Field(std::string name, Log& log) : name_(std::move(name)), log_(log) {}

    bool canBecomeFirstResponder() override { return isOpen; }
    bool becomeFirstResponder() override {
        // A repeated call succeeds without a second "begins" in the log. If the base class
        // refuses, the field isn't first responder and the result is false.
        if (isFirstResponder() || !View::becomeFirstResponder()) return isFirstResponder();
        log_.push_back(name_ + " begins");
        return true;
    }
    bool resignFirstResponder() override {
        // This must come before the base class's call, after which the field is no longer first
        // responder. "Outside" marks a field that was told too late, when it had already left its
        // window.
        if (isFirstResponder()) log_.push_back(name_ + (window() ? " ends" : " ends outside"));
        return View::resignFirstResponder();
    }
    void insertText(std::string_view text) override { log_.push_back(name_ + " " + std::string(text)); }
    void deleteBackward() override { log_.push_back(name_ + " deletes"); }
    void pressReturn() override { log_.push_back(name_ + " returns"); }

    bool isOpen = true;

private:
    const std::string name_;
    Log& log_;
};

class ResponderTest : public WindowTest {
protected:
    ResponderTest() {
        window->addSubview(form);
        form->addSubview(name);
        form->addSubview(mail);
    }

    // Declared before the fields, because they keep a reference to it. Members are destroyed in
    // reverse order, so the log outlives the fixture's references to them.
    Log log;
    const Ref<View> form = make<View>();
    const Ref<Field> name = make<Field>("name", log), mail = make<Field>("mail", log);
};

TEST_F(ResponderTest, TypingGoesToTheFirstResponder) {
    Window::insertText("lost");
    name->becomeFirstResponder();
    name->becomeFirstResponder();
    Window::insertText("Ada");
    mail->becomeFirstResponder();
    Window::deleteBackward();
    // A refusal must not take the role from the other field: "mail" still receives the return key.
    name->isOpen = false;
    EXPECT_FALSE(name->becomeFirstResponder());
    Window::pressReturn();
    // Removing the form ends the role of the field inside it, while that field still has its
    // window. The text after it is lost.
    form->removeFromSuperview();
    Window::insertText("lost");
    EXPECT_EQ(
        log, (Log{"name begins", "name Ada", "name ends", "mail begins", "mail deletes", "mail returns", "mail ends"}));
    EXPECT_FALSE(Responder::firstResponder());
}

TEST_F(ResponderTest, ASearchGoesUpTheChainToTheFirstResult) {
    form->setTag(3);
    window->setTag(4);
    // A tag of 0 counts as no result, so the search goes on. The cast is needed because a
    // responder isn't necessarily a view.
    auto tagInChain = [](Responder& start) {
        return firstInChain(start, [](Responder& each) -> std::optional<int> {
            auto* view = dynamic_cast<View*>(&each);
            return view && view->tag() != 0 ? std::optional(view->tag()) : std::nullopt;
        });
    };
    EXPECT_EQ(tagInChain(*name), 3);
    form->setTag(0);
    EXPECT_EQ(tagInChain(*name), 4);
    // The chain now ends at the form, whose tag is 0, and the window's 4 can't be reached any
    // more.
    form->removeFromSuperview();
    EXPECT_EQ(tagInChain(*name), std::nullopt);
}

}  // namespace
}  // namespace ui
