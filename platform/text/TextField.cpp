#include "platform/text/TextField.h"

#include <algorithm>

#include "platform/base/Text.h"
#include "platform/graphics/Pixels.h"
#include "platform/text/TextMeasure.h"

namespace ui {

namespace {

constexpr std::string_view dot = "\u2022";  // replaces each character of a secure text
constexpr double caretWidth = 2;
constexpr double leastShrinkage = 0.5;
constexpr double disabledAlpha = 0.4;
constexpr double shrinkingTolerance = 0.1;  // a text's width doesn't shrink exactly in proportion to its font size

}  // namespace

TextField::TextField(const Rect& frame) : Control(frame) {}

void TextField::setText(const std::string& text) {
    if (text == text_) return;
    text_ = text;
    caret_ = text_.size();
    contentDidChange();
}

void TextField::setPlaceholder(std::optional<AttributedString> placeholder) {
    placeholder_ = std::move(placeholder);
    contentDidChange();
}

void TextField::setFont(const Font& font) {
    font_ = font;
    contentDidChange();
}

void TextField::setTextColor(Color color) {
    textColor_ = color;
    setNeedsDisplay();
}

void TextField::setSecure(bool secure) {
    isSecure_ = secure;
    contentDidChange();
}

void TextField::setShrinksToFit(bool shrinks) {
    shrinksToFit_ = shrinks;
    contentDidChange();
}

void TextField::setEnabled(bool enabled) {
    Control::setEnabled(enabled);
    if (!enabled) resignFirstResponder();
    setNeedsDisplay();
}

void TextField::setLeftView(Ref<View> view) { replaceSideView(leftView_, std::move(view)); }

void TextField::setRightView(Ref<View> view) { replaceSideView(rightView_, std::move(view)); }

void TextField::replaceSideView(Ref<View>& current, Ref<View> view) {
    if (current == view) return;
    if (current && current->superview() == this) current->removeFromSuperview();
    current = std::move(view);
    if (current) addSubview(current);
    setNeedsLayout();
}

void TextField::contentDidChange() {
    layout_.reset();
    revealOffset(caret_);
    setNeedsDisplay();
}

// Layout.

Rect TextField::textRect(const Rect& bounds) {
    double left = leftView_ ? leftViewRect(bounds).maxX() : bounds.x;
    double right = rightView_ ? rightViewRect(bounds).x : bounds.maxX();
    return {left, bounds.y, right - left, bounds.height};
}

Rect TextField::leftViewRect(const Rect& bounds) {
    Size size = leftView_ ? leftView_->bounds().size() : Size();
    return {{bounds.x, bounds.midY() - size.height / 2}, size};
}

Rect TextField::rightViewRect(const Rect& bounds) {
    Size size = rightView_ ? rightView_->bounds().size() : Size();
    return {{bounds.maxX() - size.width, bounds.midY() - size.height / 2}, size};
}

Size TextField::sizeThatFits(Size available) {
    bool showsPlaceholder = text_.empty() && placeholder_;
    Size text = showsPlaceholder ? textSize(*placeholder_, unlimited, 1, font_) : lineSize(shownText(), font_);
    double width = text.width + bounds().width - textRect(bounds()).width;
    double height = font_.lineHeight();
    for (const auto& view : {leftView_, rightView_}) {
        if (view) height = std::max(height, view->bounds().height);
    }
    return {available.width > 0 ? std::min(width, available.width) : width, height};
}

void TextField::layoutSubviews() {
    if (leftView_) leftView_->setFrame(inLayoutDirection(leftViewRect(bounds())));
    if (rightView_) rightView_->setFrame(inLayoutDirection(rightViewRect(bounds())));
    revealOffset(caret_);
    setNeedsDisplay();
}

// The displayed text.

std::string TextField::shownText() const {
    std::string shown;
    if (isSecure_) {
        for (size_t count = characterCount(text_); count > 0; --count) shown += dot;
    } else {
        shown = onOneLine(text_);
    }
    return shown;
}

size_t TextField::toShown(size_t offset) const {
    return isSecure_ ? characterCount(std::string_view(text_).substr(0, offset)) * dot.size() : offset;
}

size_t TextField::fromShown(size_t offset) const {
    return isSecure_ ? characterBounds(text_)[offset / dot.size()] : offset;
}

Rect TextField::shownArea() {
    if (text_.empty()) return inLayoutDirection(placeholderRect(bounds()));
    return inLayoutDirection(isEditing() ? editingRect(bounds()) : textRect(bounds()));
}

Rect TextField::inLayoutDirection(const Rect& rect) const { return mirrored(rect, bounds(), layoutDirection()); }

TextLayoutOptions TextField::layoutOptions(double room) const {
    TextLayoutOptions options;
    if (!isEditing() || text_.empty()) options.width = room;
    options.maximumLines = 1;
    options.lastLine = isSecure_ ? LineBreak::clip : LineBreak::truncateTail;
    options.direction = layoutDirection();
    options.storesLetters = true;
    return options;
}

const TextLayout& TextField::shownLayout() {
    double room = shownArea().width;
    TextLayoutOptions options = layoutOptions(room);
    Font font = font_;
    if (shrinksToFit_ && !text_.empty()) {
        double needed = lineSize(shownText(), font_).width;
        if (needed > room) font.pointSize *= std::max((room - shrinkingTolerance) / needed, leastShrinkage);
    }
    if (!layout_ || options != layoutOptions_ || font != layoutFont_) {
        bool showsPlaceholder = text_.empty() && placeholder_;
        layout_ = showsPlaceholder ? TextLayout::make(*placeholder_, options, font)
                                   : TextLayout::make(shownText(), font, options);
        layoutOptions_ = options;
        layoutFont_ = font;
    }
    return *layout_;
}

void TextField::draw(Canvas& canvas) {
    Rect area = shownArea();
    if (area.isEmpty()) return;
    const TextLayout& layout = shownLayout();
    Size size = layout.size();
    canvas.save();
    if (!isEnabled()) canvas.setAlpha(canvas.alpha() * disabledAlpha);
    if (size.width > area.width) canvas.clip(Rect(area.x, area.midY() - size.height, area.width, 2 * size.height));
    layout.draw(canvas, {area.x + scroll_, area.midY() - size.height / 2},
                text_.empty() ? Color::lightGray() : textColor_);
    canvas.restore();
    if (!isCaretShown_) return;
    canvas.setFillColor(tintColor());
    canvas.fill(caretRect());
}

Rect TextField::caretRect() {
    Rect bounds = this->bounds(), area = inLayoutDirection(editingRect(bounds));
    double x = layoutDirection() == LayoutDirection::rightToLeft ? area.width : 0;
    double height = font_.lineHeight(), y = area.midY() - height / 2;
    if (!text_.empty()) {
        const TextLayout& layout = shownLayout();
        size_t offset = toShown(caret_);
        x = scroll_ + layout.caretX(offset);
        height = layoutFont_.lineHeight();
        y = area.midY() - layout.size().height / 2 + layout.lines()[layout.caretLine(offset)].top;
    }
    double left = std::max(bounds.x, std::min(area.x + x - caretWidth / 2, bounds.maxX() - caretWidth));
    return {left, y, caretWidth, height};
}

}  // namespace ui
