/*
 * Shows text and opens the links in it. Setters that affect the layout drop it through
 * contentDidChange(), and the next drawing or touch builds it again in shownLayout(), from a copy
 * of the text that withLinks() has given detected links and the tint color. Drawing and linkAt()
 * share this layout, so touches match what is on screen. A link opens only if a touch begins and
 * ends on it and the delegate, if there is one, agrees.
 */
#include "platform/text/TextView.h"

#include <algorithm>

#include "platform/base/Workspace.h"
#include "platform/input/Touch.h"
#include "platform/text/TextMeasure.h"

namespace ui {

TextView::TextView(const Rect& frame) : View(frame) {}

std::optional<std::string> TextView::text() const {
    if (!text_) return {};
    return text_->text();
}

void TextView::setText(std::optional<std::string> text) {
    setAttributedText(text ? std::optional<AttributedString>(std::move(*text)) : std::nullopt);
}

void TextView::setAttributedText(std::optional<AttributedString> text) {
    text_ = std::move(text);
    contentDidChange();
}

void TextView::setFont(const Font& font) {
    font_ = font;
    // Attributed text carries fonts of its own, so changing font_ alone would not affect it.
    if (text_) text_->set({.font = font});
    contentDidChange();
}

void TextView::setTextColor(Color color) {
    textColor_ = color;
    // The layout can stay, because draw() passes the color to it each time.
    setNeedsDisplay();
}

void TextView::setTextContainerInset(const EdgeInsets& inset) {
    textContainerInset_ = inset;
    contentDidChange();
}

void TextView::setLineFragmentPadding(double padding) {
    lineFragmentPadding_ = padding;
    contentDidChange();
}

void TextView::setLineBreak(LineBreak lineBreak) {
    lineBreak_ = lineBreak;
    contentDidChange();
}

void TextView::setDetectedKinds(std::set<TextDetection> kinds) {
    detectedKinds_ = std::move(kinds);
    contentDidChange();
}

void TextView::contentDidChange() {
    layout_.reset();
    // Forgets the link under a finger too, so a touch that began on the former text opens nothing
    // when it ends.
    touchedLink_.reset();
    setNeedsDisplay();
}

// Layout.

EdgeInsets TextView::insets() const {
    EdgeInsets insets = textContainerInset_;
    insets.left += lineFragmentPadding_;
    insets.right += lineFragmentPadding_;
    return insets;
}

Size TextView::sizeThatFits(Size available) {
    EdgeInsets around = insets();
    double aside = around.left + around.right;
    // Without text, only the insets remain.
    Size size = text_ ? textSize(*text_, available.width - aside, 0, font_) : Size();
    return {size.width + aside, size.height + around.top + around.bottom};
}

// Cuts the runs at the borders of the detected links, so that each piece is either inside one link
// or outside all. A run of bytes 0 to 10 with a link at 4 to 7 becomes the pieces 0 to 4, 4 to 7
// and 7 to 10. Both lists are walked once, which relies on their ascending order.
AttributedString TextView::withLinks() const {
    AttributedString linked;
    if (!text_) return linked;
    auto detected = detectLinks(text_->text(), detectedKinds_);
    auto next = detected.begin();
    for (const auto& run : text_->runs()) {
        for (size_t start = run.range.start, end; start < run.range.end(); start = end) {
            end = run.range.end();
            while (next != detected.end() && next->range.end() <= start) ++next;
            bool isInside = next != detected.end() && next->range.start <= start;
            if (next != detected.end()) end = std::min(end, isInside ? next->range.end() : next->range.start);
            TextAttributes attributes = run.attributes;
            // A link that the text already has wins over a detected one.
            if (isInside && !attributes.link) attributes.link = next->url;
            if (attributes.link) attributes.color = tintColor();
            linked.append({text_->text().substr(start, end - start), std::move(attributes)});
        }
    }
    return linked;
}

const TextLayout& TextView::shownLayout() {
    Size room = bounds().inset(insets()).size();
    if (layout_ && room == layoutSize_ && layoutDirection() == layoutDirection_) return *layout_;
    // Links are detected again only after a change of content. A new size or direction just breaks
    // the same shownText_ into lines again.
    if (!layout_) shownText_ = withLinks();
    layoutSize_ = room;
    layoutDirection_ = layoutDirection();

    TextLayoutOptions options{.width = room.width,
                              .lastLine = lineBreak_,
                              .direction = layoutDirection_,
                              .height = room.height,
                              .storesLetters = true};
    layout_ = TextLayout::make(shownText_, options, font_);
    return *layout_;
}

void TextView::draw(Canvas& canvas) {
    Rect area = bounds().inset(insets());
    if (!area.isEmpty()) shownLayout().draw(canvas, area.origin(), textColor_);
}

// Links.

std::optional<std::string> TextView::linkAt(Point point) {
    Rect area = bounds().inset(insets());
    if (area.isEmpty()) return {};
    auto letter = shownLayout().letterAt(point - area.origin());
    if (!letter) return {};
    const auto& runs = shownText_.runs();
    // Finds the first run that starts after the letter; the one before it contains the letter.
    // With runs starting at 0, 4 and 7, letter 5 leads to the run at 7 and so to the one at 4.
    auto after = std::ranges::upper_bound(runs, *letter, {}, [](const auto& run) { return run.range.start; });
    return std::prev(after)->attributes.link;
}

View* TextView::hitTest(Point point) {
    View* hit = View::hitTest(point);
    // Hits on subviews are passed on unchanged.
    return hit == this && !linkAt(point) ? nullptr : hit;
}

void TextView::touchesBegan(const Touches& touches) { touchedLink_ = linkAt(touches.front()->location(this)); }

void TextView::touchesEnded(const Touches& touches) {
    auto link = std::exchange(touchedLink_, {});
    // Compares addresses, not positions, so the finger may move within the link or to another one
    // with the same address.
    if (!link || linkAt(touches.front()->location(this)) != link) return;
    // Keeps the view alive in case the delegate releases it.
    Ref<TextView> self = this;
    auto delegate = delegate_.lock();
    if (delegate && !delegate->shouldOpenLink(*this, *link)) return;
    if (auto url = Url::parse(*link)) Workspace::shared().open(*url);
}

void TextView::touchesCancelled(const Touches& touches) { touchedLink_.reset(); }

}  // namespace ui
