#include "quellan/views/ExpandableTextView.h"

#include "platform/base/Cases.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/FadeInDynamicTypeButton.h"

namespace quellan {

double ExpandableTextView::textHeight(const Paragraph::Text& text, double width, int maximumLines,
                                      const FontUseCase& useCase) {
    ui::Font font = useCase.font(ui::systemTextTraits());
    return std::visit(
               ui::Cases{
                   [&](const std::string& plain) { return ui::textSize(plain, font, width, maximumLines); },
                   [&](const ui::AttributedString& styled) { return ui::textSize(styled, width, maximumLines, font); },
               },
               text.value)
        .height;
}

ExpandableTextView::ExpandableTextView(const ui::Rect& frame)
    : View(frame),
      textLabel_(make<DynamicTypeLabel>(textFontUseCase, defaultCollapsedNumberOfLines, ui::LineBreak::wordWrap)),
      moreButton_(quellan::moreButton(ui::Color::white())) {
    setBackgroundColor(ui::Color::white());
    moreButton_->setTitleColor(tintColor());
    moreButton_->addTarget(*this, ui::ControlEvent::touchUpInside, [this](ui::Control&) {
        if (auto handler = moreTapHandler_) handler();  // a copy, since expanding the text sets another handler
    });
    addSubviews({textLabel_, moreButton_});
}

void ExpandableTextView::apply(const std::optional<Paragraph::Text>& text, bool isCollapsed,
                               std::optional<ui::TextAlignment> alignment) {
    setNeedsLayout();
    if (!text) return textLabel_->setText({});
    setCollapsed(isCollapsed);
    showText(*textLabel_, *text);
    if (alignment) textLabel_->setTextAlignment(*alignment);
}

void ExpandableTextView::setHasMoreButton(bool hasMoreButton) {
    hasMoreButton_ = hasMoreButton;
    showState();
}

void ExpandableTextView::setCollapsedNumberOfLines(int lines) {
    collapsedNumberOfLines_ = lines;
    showState();
}

void ExpandableTextView::setCollapsed(bool isCollapsed) {
    isCollapsed_ = isCollapsed;
    showState();
}

void ExpandableTextView::showState() {
    textLabel_->setNumberOfLines(isCollapsed_ ? collapsedNumberOfLines_ : 0);
    moreButton_->setHidden(!isCollapsed_ || !hasMoreButton_);
}

ui::Size ExpandableTextView::sizeThatFits(ui::Size available) {
    return {available.width, textLabel_->sizeThatFits(available).height};
}

void ExpandableTextView::layoutSubviews() {
    textLabel_->setFrame(marginRect(*this));
    moreButton_->placeAtEndOf(*textLabel_);
}

void ExpandableTextView::tintColorDidChange() { moreButton_->setTitleColor(tintColor()); }

void showText(ui::Label& label, const Paragraph::Text& text) {
    std::visit(ui::Cases{
                   [&](const std::string& plain) { label.setText(plain); },
                   [&](const ui::AttributedString& styled) { label.setAttributedText(styled); },
               },
               text.value);
}

}  // namespace quellan
