#pragma once

#include "platform/text/AttributedString.h"
#include "platform/text/TextLayout.h"
#include "platform/views/View.h"

namespace ui {

// Displays a plain or an attributed text. text() and attributedText() return the same text, whichever of them was set.
class Label : public View {
public:
    explicit Label(const Rect& frame = {});

    std::optional<std::string> text() const;  // nullopt after setText(nullopt), and initially
    void setText(std::optional<std::string> text);
    std::optional<AttributedString> attributedText() const;
    void setAttributedText(std::optional<AttributedString> text);

    virtual Font font() const { return font_; }
    virtual void setFont(const Font& font);  // also changes runs that have the previous font
    Color textColor() const;
    void setTextColor(Color color);                    // removes the colors of an attributed text
    bool followsTint() const { return followsTint_; }  // the text has the tint color
    void setFollowsTint(bool follows);
    TextAlignment textAlignment() const { return textAlignment_; }
    void setTextAlignment(TextAlignment alignment);
    int numberOfLines() const { return numberOfLines_; }  // 0: no limit
    void setNumberOfLines(int lines);
    LineBreak lineBreak() const { return lineBreak_; }  // how the last line ends if the text is longer
    void setLineBreak(LineBreak lineBreak);
    bool isEnabled() const { return isEnabled_; }
    void setEnabled(bool enabled);
    bool shrinksToFit() const { return shrinksToFit_; }  // at most to half the size; no-op unless numberOfLines() is 1
    void setShrinksToFit(bool shrinks);

    Size sizeThatFits(Size available) override;
    Size intrinsicContentSize() override;
    double firstBaselineFromTop() override;
    double lastBaselineFromBottom() override;

    void draw(Canvas& canvas) override;
    bool cachesDrawing() const override { return false; }
    void tintColorDidChange() override;

private:
    bool isEmpty() const { return attributedText_ ? attributedText_->isEmpty() : text_.empty(); }
    void contentDidChange();
    void styleDidChange();
    void removeRunColors();
    double shrinkage(double width);
    const TextLayout& layoutFor(Size size);

    std::string text_;
    std::unique_ptr<AttributedString> attributedText_;
    std::unique_ptr<const TextLayout> layout_;  // cached by layoutFor()
    Size layoutSize_;
    LayoutDirection layoutDirection_ = LayoutDirection::unspecified;
    Font font_ = Font::system(16);
    Color textColor_ = Color::black();
    int numberOfLines_ = 1;
    TextAlignment textAlignment_ = TextAlignment::natural;
    LineBreak lineBreak_ = LineBreak::truncateTail;
    bool hasText_ = false;
    bool followsTint_ = false;
    bool isEnabled_ = true;
    bool shrinksToFit_ = false;
};

}  // namespace ui
