/*
 * Holds either a plain text or an attributed one, measures it and draws it from a cached layout.
 * Setting one kind of text clears the other. Setters that can affect the label's size go through
 * contentDidChange(), those that affect just the layout through styleDidChange(), and both drop
 * the layout, which draw() gets again from layoutFor(). The text color and the enabled state are
 * applied while drawing, so they need no new layout unless colors are removed from runs.
 */
#include "platform/text/Label.h"

#include "platform/text/TextMeasure.h"

namespace ui {
namespace {

constexpr double dimmedAlpha = 0.4;
constexpr double smallestShrinkage = 0.5;

// The space that a fixed line height adds above the letters.
double spaceAbove(const Font& font, const std::optional<ParagraphStyle>& style) {
    // If the style turns a natural line height of 20 into 24, this is 4.
    return style ? style->lineHeight(font.lineHeight()) - font.lineHeight() : 0;
}

}  // namespace

Label::Label(const Rect& frame) : View(frame) { setUserInteractionEnabled(false); }

std::optional<std::string> Label::text() const {
    if (attributedText_) return attributedText_->text();
    if (!hasText_) return {};
    return text_;
}

void Label::setText(std::optional<std::string> text) {
    // hasText_ is compared too, since a null and an empty text both leave text_ empty. An
    // attributed text is replaced even by the same letters, because its attributes must go.
    if (!attributedText_ && hasText_ == text.has_value() && text_ == text.value_or("")) return;
    attributedText_.reset();
    hasText_ = text.has_value();
    text_ = std::move(text).value_or("");
    contentDidChange();
}

std::optional<AttributedString> Label::attributedText() const {
    if (attributedText_) return *attributedText_;
    if (!hasText_) return {};
    return AttributedString(text_);
}

void Label::setAttributedText(std::optional<AttributedString> text) {
    if (!text) return setText({});
    if (attributedText_ && *attributedText_ == *text) return;
    attributedText_ = std::make_unique<AttributedString>(std::move(*text));
    hasText_ = true;
    text_ = {};
    contentDidChange();
}

void Label::setFont(const Font& font) {
    if (font_ == font) return;
    if (attributedText_) {
        // Loops over a copy because set() changes the runs. Runs without a font need no change, as
        // they fall back to font_, which must keep the old value until the loop is done.
        for (const auto& run : std::vector(attributedText_->runs())) {
            if (run.attributes.font == font_) attributedText_->set({.font = font}, run.range);
        }
    }
    font_ = font;
    contentDidChange();
}

Color Label::textColor() const { return followsTint_ ? tintColor() : textColor_; }

void Label::setTextColor(Color color) {
    followsTint_ = false;
    textColor_ = color;
    removeRunColors();
}

void Label::setFollowsTint(bool follows) {
    followsTint_ = follows;
    removeRunColors();
}

// Removes the colors of the attributed text's runs, so that all of it is drawn in textColor().
void Label::removeRunColors() {
    if (attributedText_) {
        // The colors are part of the attributed text from which the layout was made, so the layout
        // goes as well. A plain text keeps its layout and gets the new color in draw().
        attributedText_->remove(&TextAttributes::color, {0, attributedText_->text().size()});
        layout_.reset();
    }
    setNeedsDisplay();
}

void Label::setTextAlignment(TextAlignment alignment) {
    textAlignment_ = alignment;
    if (attributedText_) {
        for (const auto& run : std::vector(attributedText_->runs())) {
            if (!run.attributes.paragraph) continue;
            ParagraphStyle style = *run.attributes.paragraph;
            // The new alignment reaches the layout through its options, so the runs are reset to
            // natural instead of receiving it. The rest of their paragraph style is kept.
            style.alignment = TextAlignment::natural;
            attributedText_->set({.paragraph = style}, run.range);
        }
    }
    styleDidChange();
}

void Label::setNumberOfLines(int lines) {
    if (numberOfLines_ == lines) return;
    numberOfLines_ = lines;
    contentDidChange();
}

void Label::setLineBreak(LineBreak lineBreak) {
    lineBreak_ = lineBreak;
    styleDidChange();
}

void Label::setEnabled(bool enabled) {
    isEnabled_ = enabled;
    setNeedsDisplay();
}

void Label::setShrinksToFit(bool shrinks) {
    shrinksToFit_ = shrinks;
    styleDidChange();
}

// For changes that can alter the size the label asks for; the superview's layout may depend on it.
void Label::contentDidChange() {
    setNeedsLayout();
    invalidateIntrinsicContentSize();
    styleDidChange();
}

void Label::styleDidChange() {
    layout_.reset();
    setNeedsDisplay();
}

Size Label::sizeThatFits(Size available) {
    Size size = attributedText_ ? textSize(*attributedText_, available.width, numberOfLines_, font_)
                                : textSize(text_, font_, available.width, numberOfLines_);
    // Keeps the label within the offered width even if the measured text is wider. A width of 0 or
    // less sets no bound.
    if (available.width > 0) size.width = std::min(size.width, available.width);
    return size;
}

Size Label::intrinsicContentSize() { return sizeThatFits({unlimited, unlimited}); }

double Label::firstBaselineFromTop() {
    // A plain or empty text has no first run to ask, so the label's own font counts.
    if (!attributedText_ || attributedText_->isEmpty()) return font_.ascender();
    const TextAttributes& first = attributedText_->runs().front().attributes;
    Font font = first.font.value_or(font_);
    return spaceAbove(font, first.paragraph) + font.ascender();
}

double Label::lastBaselineFromBottom() {
    if (!attributedText_ || attributedText_->isEmpty()) return -font_.descender();
    // Descenders are negative, hence the sign: a font of size 16 gives 4.
    return -attributedText_->runs().back().attributes.font.value_or(font_).descender();
}

void Label::draw(Canvas& canvas) {
    Rect bounds = this->bounds();
    if (bounds.isEmpty() || isEmpty()) return;
    double scale = shrinkage(bounds.width);
    // The text is laid out at full size in an enlarged space and shrunk while drawing. With a
    // width of 80 and a scale of 0.8, the layout gets a width of 100.
    const TextLayout& layout = layoutFor({bounds.width / scale, bounds.height / scale});
    // Centers the text vertically. The layout's height is unscaled: 20 at a scale of 0.8 takes 16,
    // which leaves 12 above it in a label of height 40.
    Point origin(bounds.x, bounds.y + (bounds.height - layout.size().height * scale) / 2);
    if (isEnabled_ && scale == 1) return layout.draw(canvas, origin, textColor());

    canvas.save();
    // Multiplies the current alpha, so that dimming adds to a transparency that is already set.
    if (!isEnabled_) canvas.setAlpha(canvas.alpha() * dimmedAlpha);
    // The origin is in the label's coordinates and must not be scaled with the text.
    canvas.transform(Transform::scale(scale, scale).then(Transform::translation(origin.x, origin.y)));
    layout.draw(canvas, {}, textColor());
    canvas.restore();
}

double Label::shrinkage(double width) {
    if (!shrinksToFit_ || numberOfLines_ != 1) return 1;
    double needed = intrinsicContentSize().width;
    // A text that needs 200 gets the scale 0.75 in a width of 150, but 0.5 in a width of 60, where
    // the line break mode deals with the rest.
    return needed > width ? std::max(width / needed, smallestShrinkage) : 1;
}

const TextLayout& Label::layoutFor(Size size) {
    LayoutDirection direction = layoutDirection();
    // Size and direction are compared here because no setter of the label resets the layout when
    // they change. The returned reference is valid until the layout is next reset or replaced.
    if (layout_ && layoutSize_ == size && layoutDirection_ == direction) return *layout_;
    TextLayoutOptions options{size.width, numberOfLines_, lineBreak_, textAlignment_, direction, size.height};
    layout_ =
        attributedText_ ? TextLayout::make(*attributedText_, options, font_) : TextLayout::make(text_, font_, options);
    layoutSize_ = size;
    layoutDirection_ = direction;
    return *layout_;
}

void Label::tintColorDidChange() {
    if (followsTint_) setNeedsDisplay();
}

}  // namespace ui
