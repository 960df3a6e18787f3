#pragma once

#include "platform/controls/Control.h"
#include "platform/input/TextInput.h"
#include "platform/text/AttributedString.h"

namespace ui {

class Label;
class TextField;

class TextFieldDelegate {
public:
    virtual ~TextFieldDelegate() = default;

    virtual void didBeginEditing(TextField&) {}
    virtual void didEndEditing(TextField&) {}
    virtual bool shouldReturn(TextField&) { return true; }
    virtual bool shouldChange(TextField&, TextRange, const std::string& /*replacement*/) {
        ;
        return true;
    }
};

enum class KeyboardKind { standard, url, email, phone, decimal };

// One line the user can edit.
class TextField : public Control, public virtual TextInput {
public:
    explicit TextField(const Rect& frame = {});

    virtual const std::string& text() const { return text_; }
    virtual void setText(const std::string& text);
    std::optional<AttributedString> placeholder() const { return placeholder_; }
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
    bool shrinksToFit() const { return shrinksToFit_; }
    void setShrinksToFit(bool shrinks);
    Ref<View> leftView() const { return leftView_; }  // always shown
    void setLeftView(Ref<View> view);
    Ref<View> rightView() const { return rightView_; }
    void setRightView(Ref<View> view);
    const Weak<TextFieldDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<TextFieldDelegate> delegate) { delegate_ = std::move(delegate); }
    bool isEditing() const { return isFirstResponder(); }

    // Where things stand within given bounds.
    virtual Rect textRect(const Rect& bounds);
    virtual Rect editingRect(const Rect& bounds);
    virtual Rect placeholderRect(const Rect& bounds);
    virtual Rect leftViewRect(const Rect& bounds);
    virtual Rect rightViewRect(const Rect& bounds);

    void insertText(std::string_view text) override;
    void deleteBackward() override;
    void pressReturn() override;

    bool canBecomeFirstResponder() override { return isEnabled(); }
    bool becomeFirstResponder() override;
    bool resignFirstResponder() override;
    Size sizeThatFits(Size available) override;
    Size intrinsicContentSize() override;
    double firstBaselineFromTop() override;
    double lastBaselineFromBottom() override;
    void layoutSubviews() override;

protected:
    bool beginTracking(Touch& touch) override;
    void endTracking(Touch* touch) override;

private:
    void replace(TextRange range, const std::string& replacement);
    void showText();

    std::string text_;
    std::optional<AttributedString> placeholder_;
    Font font_ = Font::system(16);
    Color textColor_ = Color::black();
    bool isSecure_ = false;
    bool returnKeyNeedsText_ = false;
    bool shrinksToFit_ = false;
    KeyboardKind keyboard_ = KeyboardKind::standard;
    Weak<TextFieldDelegate> delegate_;
    size_t caret_ = 0;  // the byte it stands before
    Ref<View> leftView_, rightView_;
    Ref<View> textClip_;
    Ref<Label> textLabel_;
    Ref<Label> placeholderLabel_;
    Ref<View> caretView_;
};

}  // namespace ui
