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
    virtual bool shouldReturn(TextField& field) { return true; }  // true: editing ends
    virtual bool shouldChange(TextField& field, TextRange range, const std::string& replacement) { return true; }
};

enum class KeyboardKind { standard, url, email, phone, decimal };

// One line the user can edit.
class TextField : public Control, public virtual TextInput {
public:
    explicit TextField(const Rect& frame = {});

    virtual const std::string& text() const { return text_; }
    virtual void setText(const std::string& text);  // never called for what the user types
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
    bool returnKeyNeedsText() const { return returnKeyNeedsText_; }
    void setReturnKeyNeedsText(bool needs) { returnKeyNeedsText_ = needs; }
    bool shrinksToFit() const { return shrinksToFit_; }  // down to half its size
    void setShrinksToFit(bool shrinks);
    Ref<View> leftView() const { return leftView_; }  // always shown
    void setLeftView(Ref<View> view);
    Ref<View> rightView() const { return rightView_; }
    void setRightView(Ref<View> view);
    const Weak<TextFieldDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<TextFieldDelegate> delegate) { delegate_ = std::move(delegate); }
    void setEnabled(bool enabled) override;

    // Where things stand within given bounds. From right to left all of it is mirrored.
    virtual Rect textRect(const Rect& bounds);
    virtual Rect editingRect(const Rect& bounds) { return textRect(bounds); }
    virtual Rect placeholderRect(const Rect& bounds) { return textRect(bounds); }
    virtual Rect leftViewRect(const Rect& bounds);
    virtual Rect rightViewRect(const Rect& bounds);

    // Editing: the former field ends completely before this one's delegate hears of its beginning.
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
    bool keepsDrawing() const override { return false; }
    void tintColorDidChange() override { setNeedsDisplay(); }

protected:
    void endTracking(Touch* touch) override;

    // How the text is set.
    virtual std::string shownText() const;
    virtual TextLayoutOptions layoutOptions(double room) const;
    const TextLayout& shownLayout();

    // The byte that the caret stands before.
    size_t caret() const { return caret_; }
    void putCaret(size_t offset);
    virtual void bringToSight(size_t offset);
    void scrollToCaret();  // the scroll view around
    Rect caretRect();

    static bool isControlCharacter(char byte);                      // line breaks included
    void replace(TextRange range, const std::string& replacement);  // as the user does
    virtual void finishLine() { resignFirstResponder(); }           // after the return key

private:
    void putBeside(Ref<View>& place, Ref<View> view);
    void contentDidChange();

    size_t toShown(size_t offset) const;
    size_t fromShown(size_t offset) const;
    Rect shownArea();
    Rect placed(const Rect& rect) const;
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
    double scroll_ = 0;  // how far a long text has moved to the right, while it is edited
    Ref<Task> blinking_;
    Subscription focus_;                        // while it is edited
    std::unique_ptr<const TextLayout> layout_;  // of the text or the placeholder, as last shown
    TextLayoutOptions layoutOptions_;
    Font layoutFont_;
};

}  // namespace ui
