/*
 * Stacks a title, a message and an optional button and centers them as one block. The texts live
 * in the labels and the button, and layoutSubviews() measures them anew on each pass. Changes of
 * traits choose new fonts and changes of tint need a new button background, so both end in a
 * request for layout.
 */
#include "platform/views/ContentUnavailableView.h"

#include "platform/controls/Button.h"
#include "platform/text/Label.h"

namespace ui {

namespace {

constexpr double sideMargin = 24;
constexpr double widestText = 400;
constexpr double messageSpace = 8;
constexpr double buttonSpace = 24;
constexpr EdgeInsets buttonInsets{8, 20, 8, 20};

}  // namespace

ContentUnavailableView::ContentUnavailableView()
    : titleLabel_(make<Label>()), messageLabel_(make<Label>()), button_(make<Button>()) {
    for (const Ref<Label>& label : {titleLabel_, messageLabel_}) {
        label->setNumberOfLines(0);
        label->setTextAlignment(TextAlignment::center);
        label->setTextColor(Color::white(0.45));
        addSubview(label);
    }
    button_->setContentInsets(buttonInsets);
    button_->setHidden(true);
    button_->setAbsorbsDoubleTaps(true);  // the second tap would reach the content that replaces this view
    button_->addTarget(this, ControlEvent::touchUpInside, [this](Control&) {
        // Calls a copy, since the action may replace buttonAction_ or release this view while it
        // runs.
        if (auto action = buttonAction_) action();
    });
    addSubview(button_);
    showFonts();
}

std::optional<std::string> ContentUnavailableView::title() const { return titleLabel_->text(); }

void ContentUnavailableView::setTitle(std::optional<std::string> title) { titleLabel_->setText(std::move(title)); }

std::optional<std::string> ContentUnavailableView::message() const { return messageLabel_->text(); }

void ContentUnavailableView::setMessage(std::optional<std::string> message) {
    messageLabel_->setText(std::move(message));
}

std::optional<std::string> ContentUnavailableView::buttonTitle() const { return button_->title(); }

void ContentUnavailableView::setButtonTitle(std::optional<std::string> title) {
    // Has to come before the next line, which moves the title away. An empty title hides the
    // button as well.
    button_->setHidden(!title || title->empty());
    button_->setTitle(std::move(title));
    setNeedsLayout();
}

void ContentUnavailableView::layoutSubviews() {
    Rect area = safeAreaFrame().inset(layoutMargins());
    // An area 390 wide gives texts of 342, and one of 1000 gives 400. The lower bound keeps the
    // width positive in very narrow areas.
    double width = std::clamp(area.width - 2 * sideMargin, 1.0, widestText);
    Size title = titleLabel_->sizeThatFits({width, unlimited});
    Size message = messageLabel_->sizeThatFits({width, unlimited});
    // A hidden button counts as empty, so it takes up neither height nor space above it.
    Size button = button_->isHidden() ? Size{} : button_->sizeThatFits({width, unlimited});
    // Offsets are measured from the top of the block. Heights of 28, 40 and 36 put the message at
    // 36 and the button at 100, for a total of 136. Around a middle of 300, the block then starts
    // at 232.
    double messageTop = message.height > 0 ? title.height + messageSpace : title.height;
    double buttonTop = messageTop + message.height + (button.height > 0 ? buttonSpace : 0);
    // A block higher than the area starts at its top edge and runs over at the bottom, so the
    // title stays visible.
    double top = std::max(area.midY() - (buttonTop + button.height) / 2, area.y);
    titleLabel_->setFrame({area.midX() - width / 2, top, width, title.height});
    messageLabel_->setFrame({area.midX() - width / 2, top + messageTop, width, message.height});
    button.width = std::min(button.width, width);
    button_->setFrame({{area.midX() - button.width / 2, top + buttonTop}, button});
    button_->setCornerRadius(button.height / 2);
    button_->setBackgroundColor(tintColor().withAlpha(0.1));
}

void ContentUnavailableView::tintColorDidChange() {
    View::tintColorDidChange();
    // The button's background is derived from the tint color in layoutSubviews().
    setNeedsLayout();
}

void ContentUnavailableView::traitCollectionDidChange(const TraitCollection* previous) {
    View::traitCollectionDidChange(previous);
    showFonts();
}

void ContentUnavailableView::showFonts() {
    titleLabel_->setFont(Font::preferred(TextStyle::title2, traitCollection()));
    messageLabel_->setFont(Font::preferred(TextStyle::body, traitCollection()));
    button_->titleLabel().setFont(Font::preferred(TextStyle::body, traitCollection()));
    setNeedsLayout();
}

}  // namespace ui
