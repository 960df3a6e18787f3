#pragma once

#include "platform/base/Observable.h"
#include "platform/controls/Control.h"
#include "platform/input/TextInput.h"
#include "platform/text/AttributedString.h"
#include "platform/text/TextLayout.h"

namespace ui {

class Task;
class TextField;

class TextFieldDelegate {
public:
    virtual ~TextFieldDelegate() = default;

    virtual void didBeginEditing(TextField& field) {}
    virtual void didEndEditing(TextField& field) {}
    virtual bool shouldReturn(TextField& field) { return true; }  // true: the return key ends editing
    virtual bool shouldChange(TextField& field, TextRange range, const std::string& replacement) { return true; }
};

enum class KeyboardKind { standard, url, email, phone, decimal };

// A single line of text that the user can edit.
class TextField : public Control, public virtual TextInput {
public:
    explicit TextField(const Rect& frame = {});

    virtual const std::string& text() const { return text_; }
    virtual void setText(const std::string& text);  // not called when the user edits the text
    const std::optional<AttributedString>& placeholder() const { return placeholder_; }
    void setPlaceholder(std::optional<AttributedString> placeholder);
    Font font() const { return font_; }
    void setFont(const Font& font);
    Color textColor() const { return textColor_; }
    void setTextColor(Color color);
    bool isSecure() const { return isSecure_; }
    void setSecure(bool secure);
    KeyboardKind keyboard() const { return keyboard_; }
    void setKeyboard(KeyboardKind keyboard) { keyboard_ = keyboard; }
    bool returnKeyNeedsText() const { return returnKeyNeedsText_; }  // ignores the return key while the text is empty
    void setReturnKeyNeedsText(bool needs) { returnKeyNeedsText_ = needs; }
    bool shrinksToFit() const { return shrinksToFit_; }  // shrinks a long text, at most to half the size
    void setShrinksToFit(bool shrinks);
    Ref<View> leftView() const { return leftView_; }  // leftView() and rightView() are always shown
    void setLeftView(Ref<View> view);
    Ref<View> rightView() const { return rightView_; }
    void setRightView(Ref<View> view);
    const Weak<TextFieldDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<TextFieldDelegate> delegate) { delegate_ = std::move(delegate); }
    void setEnabled(bool enabled) override;

    // Frames within `bounds` in a left-to-right layout. The field mirrors them in a right-to-left layout.
    virtual Rect textRect(const Rect& bounds);
    virtual Rect editingRect(const Rect& bounds) { return textRect(bounds); }
    virtual Rect placeholderRect(const Rect& bounds) { return textRect(bounds); }
    virtual Rect leftViewRect(const Rect& bounds);
    virtual Rect rightViewRect(const Rect& bounds);

    // Editing. If another field was being edited, its didEndEditing() is called before this field's didBeginEditing().
    bool isEditing() const { return isFirstResponder(); }
    bool canBecomeFirstResponder() override { return isEnabled() && window(); }
    bool becomeFirstResponder() override;
    bool resignFirstResponder() override;
    void insertText(std::string_view text) override;
    void deleteBackward() override;
    void deleteForward() override;
    void pressReturn() override;
    void moveCaret(CaretMove move) override;

    Size sizeThatFits(Size available) override;
    void layoutSubviews() override;
    void draw(Canvas& canvas) override;
    bool cachesDrawing() const override { return false; }
    void tintColorDidChange() override { setNeedsDisplay(); }

protected:
    void endTracking(Touch* touch) override;

    // Text layout.
    virtual std::string shownText() const;  // the text as displayed, with a dot for each character if isSecure()
    virtual TextLayoutOptions layoutOptions(double room) const;
    const TextLayout& shownLayout();

    // The caret. An offset is the index of the byte that follows the caret in text().
    size_t caret() const { return caret_; }
    void setCaret(size_t offset);
    virtual void revealOffset(size_t offset);  // scrolls the text within the field
    void scrollToCaret();                      // scrolls the scroll view that contains the field
    Rect caretRect();

    static bool isControlCharacter(char byte);                      // including line breaks
    void replace(TextRange range, const std::string& replacement);  // asks the delegate, and sends editingChanged
    virtual void finishLine() { resignFirstResponder(); }           // called by pressReturn(), if the delegate agrees

private:
    void replaceSideView(Ref<View>& current, Ref<View> view);
    void contentDidChange();

    size_t toShown(size_t offset) const;    // converts an offset in text() to one in shownText()
    size_t fromShown(size_t offset) const;  // the inverse
    Rect shownArea();
    Rect inLayoutDirection(const Rect& rect) const;
    void restartCaret();
    void blink();

    std::string text_;
    std::optional<AttributedString> placeholder_;
    Font font_ = Font::system(16);
    Color textColor_ = Color::black();
    bool isSecure_ = false;
    bool returnKeyNeedsText_ = false;
    bool shrinksToFit_ = false;
    bool isCaretShown_ = false;
    KeyboardKind keyboard_ = KeyboardKind::standard;
    Weak<TextFieldDelegate> delegate_;
    Ref<View> leftView_, rightView_;

    size_t caret_ = 0;
    double scroll_ = 0;  // x of the text's layout in its area; 0 unless the field is being edited
    Ref<Task> nextBlink_;
    Subscription focus_;                        // to Application::hasFocus(), while the text is being edited
    std::unique_ptr<const TextLayout> layout_;  // of the text or the placeholder, cached by shownLayout()
    TextLayoutOptions layoutOptions_;
    Font layoutFont_;
};

}  // namespace ui
