#pragma once

#include "platform/text/AttributedString.h"
#include "platform/text/LinkDetection.h"
#include "platform/text/TextLayout.h"
#include "platform/views/View.h"

namespace ui {

class TextView;

class TextViewDelegate {
public:
    virtual ~TextViewDelegate() = default;

    virtual bool shouldOpenLink(TextView& view, const std::string& url) = 0;  // true: the text view opens the link
};

// Read-only text whose links can be tapped.
class TextView : public View {
public:
    explicit TextView(const Rect& frame = {});

    std::optional<std::string> text() const;
    void setText(std::optional<std::string> text);  // without attributes, such as links
    const std::optional<AttributedString>& attributedText() const { return text_; }
    void setAttributedText(std::optional<AttributedString> text);
    virtual Font font() const { return font_; }
    virtual void setFont(const Font& font);  // replaces the fonts of an attributed text
    Color textColor() const { return textColor_; }
    void setTextColor(Color color);
    EdgeInsets textContainerInset() const { return textContainerInset_; }
    void setTextContainerInset(const EdgeInsets& inset);
    double lineFragmentPadding() const { return lineFragmentPadding_; }  // added to the left and right insets
    void setLineFragmentPadding(double padding);
    LineBreak lineBreak() const { return lineBreak_; }  // how the text ends if it is too high for the view
    void setLineBreak(LineBreak lineBreak);
    const std::set<TextDetection>& detectedKinds() const { return detectedKinds_; }  // kinds of text that become links
    void setDetectedKinds(std::set<TextDetection> kinds);
    const Weak<TextViewDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<TextViewDelegate> delegate) { delegate_ = std::move(delegate); }

    Size sizeThatFits(Size available) override;
    View* hitTest(Point point) override;  // null unless at a link, so that other taps reach the cell behind
    bool interceptsTaps() const override { return true; }
    void touchesBegan(const Touches& touches) override;
    void touchesMoved(const Touches& touches) override {}
    void touchesEnded(const Touches& touches) override;
    void touchesCancelled(const Touches& touches) override;
    void draw(Canvas& canvas) override;
    bool cachesDrawing() const override { return false; }
    void tintColorDidChange() override { contentDidChange(); }

private:
    void contentDidChange();
    EdgeInsets insets() const;
    AttributedString withLinks() const;
    const TextLayout& shownLayout();
    std::optional<std::string> linkAt(Point point);

    std::optional<AttributedString> text_;
    Font font_ = Font::system(16);
    Color textColor_ = Color::black();
    EdgeInsets textContainerInset_;
    double lineFragmentPadding_ = 0;
    LineBreak lineBreak_ = LineBreak::wordWrap;
    std::set<TextDetection> detectedKinds_;
    Weak<TextViewDelegate> delegate_;
    std::optional<std::string> touchedLink_;  // the link at which the current touch began

    AttributedString shownText_;  // text_ with the detected links, and the tint color for all links
    std::unique_ptr<const TextLayout> layout_;
    Size layoutSize_;
    LayoutDirection layoutDirection_ = LayoutDirection::unspecified;
};

}  // namespace ui
