/*
 * Builds a text field with an icon at each end and keeps the clear button in step with the text.
 * Typing and setText() both lead to updateClearButtonVisibility(), and a tap on the button goes
 * through setText() too. The rect overrides reserve room for the icons, which layoutSubviews()
 * then places inside their holders.
 */
#include "quellan/search/SearchBar.h"

#include "platform/controls/Button.h"
#include "platform/graphics/Pixels.h"
#include "platform/layers/Animation.h"
#include "platform/views/ImageView.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr double roundness = 6;
constexpr double fadeDuration = 0.2;
constexpr double textMargin = 8;  // between the text and the icons
constexpr ui::Size clearButtonSize{22, 22};

}  // namespace

SearchBar::SearchBar()
    : magnifyingGlass_(make<ui::ImageView>(bundleImage("SearchMagnifyingGlass"))), clearButton_(make<ui::Button>()) {
    setCornerRadius(roundness);
    setReturnKeyNeedsText(true);
    magnifyingGlass_->setTintColor(Theme::searchPlaceholderColor);
    clearButton_->setImage(bundleImage("SearchCancel"));
    clearButton_->setTintColor(Theme::searchBarSecondaryColor);
    clearButton_->addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) { clearSearchText(); });

    // The icons sit in plain holder views, so that the holders can span the field's height while
    // the icons keep their own size.
    setLeftView(make<ui::View>());
    leftView()->addSubview(magnifyingGlass_);
    setRightView(make<ui::View>());
    rightView()->addSubview(clearButton_);
    // The field starts out empty, so the button starts out invisible.
    rightView()->setAlpha(0);
    addTarget(this, ui::ControlEvent::editingChanged, [this](ui::Control&) { updateClearButtonVisibility(); });
}

void SearchBar::setPlaceholderText(const std::string& text) {
    setPlaceholder(ui::AttributedString(text, {.font = font(), .color = Theme::searchBarSecondaryColor}));
    setAccessibilityLabel(text);
}

void SearchBar::setText(const std::string& text) {
    TextField::setText(text);
    updateClearButtonVisibility();
}

void SearchBar::updateClearButtonVisibility() {
    ui::animate(fadeDuration, {.allowsTouches = true}, [this] { rightView()->setAlpha(text().empty() ? 0 : 1); });
}

void SearchBar::clearSearchText() {
    // Uses the override, so the button fades out as well; the delegate is called afterwards and
    // finds the text empty.
    setText("");
    if (auto delegate = searchBarDelegate_.lock()) delegate->clearButtonClicked();
}

// Layout. TextField mirrors the frames of leftView() and rightView(), but not those of their subviews.

ui::Rect SearchBar::leftViewRect(const ui::Rect& bounds) {
    return {bounds.x, bounds.y, accessoryViewPadding + leftViewSize.width, bounds.height};
}

ui::Rect SearchBar::rightViewRect(const ui::Rect& bounds) {
    // The button lies at the holder's start, so the padding falls between it and the field's edge:
    // in a field 300 wide the holder covers 268 to 300 and the button 268 to 290.
    double width = clearButtonSize.width + accessoryViewPadding;
    return {bounds.maxX() - width, bounds.y, width, bounds.height};
}

ui::Rect SearchBar::textRect(const ui::Rect& bounds) {
    return TextField::textRect(bounds).inset({0, textMargin, 0, textMargin});
}

void SearchBar::layoutSubviews() {
    // Must run first, because the icons are placed by the bounds of their holders.
    TextField::layoutSubviews();
    auto place = [this](ui::View& view, const ui::View& holder, double x, ui::Size size) {
        ui::Rect room = holder.bounds();
        // x is given for left-to-right layouts and mirrored within the holder for others.
        view.setFrame(ui::mirrored({{x, room.midY() - size.height / 2}, size}, room, layoutDirection()));
    };
    place(*magnifyingGlass_, *leftView(), accessoryViewPadding, leftViewSize);
    place(*clearButton_, *rightView(), 0, clearButtonSize);
}

}  // namespace quellan
