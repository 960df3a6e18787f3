#include <algorithm>

#include "platform/base/Application.h"
#include "platform/base/MainQueue.h"
#include "platform/base/Text.h"
#include "platform/input/Touch.h"
#include "platform/lists/ScrollView.h"
#include "platform/text/Keyboard.h"
#include "platform/text/TextField.h"

namespace ui {

namespace {

constexpr double blinkTime = 0.5;

}  // namespace

bool TextField::isControlCharacter(char byte) { return (byte >= 0 && byte < ' ') || byte == 0x7F; }

bool TextField::becomeFirstResponder() {
    if (isEditing()) return true;
    Ref<TextField> self = this;
    Keyboard::changeFocus([this] {
        if (!Control::becomeFirstResponder()) return;
        if (auto delegate = delegate_.lock()) delegate->didBeginEditing(*this);
        if (!isEditing()) return;
        revealOffset(0);  // shows the text's start, as before editing: in right-to-left texts, that is the right end
        focus_ = Application::hasFocus().observe([this](bool) { restartCaret(); });
        setCaret(caret_);
    });
    scrollToCaret();  // again, since the keyboard may cover the caret now
    return isEditing();
}

bool TextField::resignFirstResponder() {
    if (!isEditing()) return true;
    Ref<TextField> self = this;
    Keyboard::changeFocus([this] {
        Control::resignFirstResponder();
        focus_.reset();
        restartCaret();
        contentDidChange();
        if (auto delegate = delegate_.lock()) delegate->didEndEditing(*this);
    });
    return true;
}

void TextField::endTracking(Touch* touch) {
    if (!touch || !pointInside(touch->location(this))) return;
    if (!text_.empty()) {
        Rect area = shownArea();
        Point point = touch->location(this) - Point{area.x + scroll_, area.y};
        setCaret(fromShown(shownLayout().caretAt(point)));
    }
    becomeFirstResponder();
}

// Typing.

// Joins the lines of a pasted text with spaces.
void TextField::insertText(std::string_view text) {
    std::string line;
    bool isBetweenLines = false;
    for (char letter : text) {
        bool isControl = isControlCharacter(letter);
        if (!isControl) {
            if (isBetweenLines && !line.empty()) line += ' ';
            line += letter;
        }
        isBetweenLines = isControl;
    }
    if (!line.empty()) replace({caret_, 0}, line);
}

void TextField::deleteBackward() {
    if (caret_ == 0) return;
    auto bounds = characterBounds(text_);
    size_t start = *std::prev(std::ranges::lower_bound(bounds, caret_));
    replace({start, caret_ - start}, "");
}

void TextField::deleteForward() {
    if (caret_ == text_.size()) return;
    auto bounds = characterBounds(text_);
    replace({caret_, *std::ranges::upper_bound(bounds, caret_) - caret_}, "");
}

void TextField::replace(TextRange range, const std::string& replacement) {
    Ref<TextField> self = this;
    if (auto delegate = delegate_.lock()) {
        std::string before = text_;
        if (!delegate->shouldChange(*this, range, replacement) || text_ != before) return;
    }
    text_.replace(range.start, range.length, replacement);
    layout_.reset();
    setCaret(range.start + replacement.size());
    sendEvent(ControlEvent::editingChanged);
}

void TextField::pressReturn() {
    if (returnKeyNeedsText_ && text_.empty()) return;
    Ref<TextField> self = this;
    auto delegate = delegate_.lock();
    if (!delegate || delegate->shouldReturn(*this)) finishLine();
}

// The caret.

void TextField::moveCaret(CaretMove move) {
    if (text_.empty()) return;
    auto bounds = characterBounds(text_);
    auto target = std::ranges::lower_bound(bounds, caret_);
    const TextLayout& layout = shownLayout();
    bool readsToLeft = layout.caretX(0) > layout.caretX(toShown(text_.size()));
    if (move == CaretMove::toStart || move == CaretMove::up) {
        target = bounds.begin();
    } else if (move == CaretMove::toEnd || move == CaretMove::down) {
        target = bounds.end() - 1;
    } else if ((move == CaretMove::left) == readsToLeft) {
        if (*target < text_.size()) ++target;
    } else if (target != bounds.begin()) {
        --target;
    }
    setCaret(*target);
}

// Rounds the offset up to a character boundary: typed text may have merged with the characters beside it.
void TextField::setCaret(size_t offset) {
    auto bounds = characterBounds(text_);
    caret_ = *std::ranges::lower_bound(bounds, std::min(offset, text_.size()));
    revealOffset(caret_);
    scrollToCaret();
    restartCaret();
}

// Shows the caret and starts its blinking, or hides the caret if the app or the field doesn't have the focus.
void TextField::restartCaret() {
    if (nextBlink_) nextBlink_->cancel();
    isCaretShown_ = false;
    setNeedsDisplay();
    if (isEditing() && Application::hasFocus().get()) blink();
}

void TextField::blink() {
    isCaretShown_ = !isCaretShown_;
    setNeedsDisplay();
    nextBlink_ = MainQueue::after(blinkTime, [field = Weak<TextField>(this)] {
        if (auto self = field.lock()) self->blink();
    });
}

void TextField::revealOffset(size_t offset) {
    if (!isEditing() || text_.empty()) {
        scroll_ = 0;
        return;
    }
    const TextLayout& layout = shownLayout();
    double room = std::max(0.0, shownArea().width);
    double x = layout.caretX(toShown(offset)), end = layout.caretX(toShown(text_.size()));
    double left = std::min(0.0, end), right = std::max(layout.size().width, end);  // including trailing spaces
    if (right - left <= room) {
        scroll_ = layoutDirection() == LayoutDirection::rightToLeft ? room - right : -left;
    } else {
        scroll_ = std::clamp(scroll_, room - right, -left);
        scroll_ = std::clamp(scroll_, -x, room - x);
    }
}

// Makes the caret visible, also if the user has scrolled away from it.
void TextField::scrollToCaret() {
    if (!isEditing()) return;
    View* ancestor = superview();
    while (ancestor && !dynamic_cast<ScrollView*>(ancestor)) ancestor = ancestor->superview();
    auto* scrollView = dynamic_cast<ScrollView*>(ancestor);
    if (!scrollView) return;
    Rect caret = convertRect(caretRect(), this, scrollView);
    Rect visible = scrollView->bounds().inset(scrollView->effectiveContentInset());
    double distance = std::min(caret.y - visible.y, 0.0) + std::max(caret.maxY() - visible.maxY(), 0.0);
    if (distance != 0) scrollView->setContentOffset(scrollView->contentOffset() + Point{0, distance});
}

}  // namespace ui
