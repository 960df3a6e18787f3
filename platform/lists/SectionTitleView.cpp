/*
 * Shows a section's title in a label and calculates the height that it needs. titleStyle() holds
 * the font and the room above and below for both kinds of table; height(), show() and
 * layoutSubviews() read it, so that the measured height and the label's frame agree. show() stores
 * the style for later layouts and changes of traits.
 */
#include "platform/lists/SectionTitleView.h"

#include "platform/text/Label.h"
#include "platform/text/TextMeasure.h"

namespace ui {

namespace {

constexpr Color barColor{247 / 255.0, 247 / 255.0, 249 / 255.0};
constexpr Color groupTitleColor{109 / 255.0, 109 / 255.0, 114 / 255.0};

struct TitleStyle {
    Font font;
    double above, below;
};

TitleStyle titleStyle(TableStyle style, const TraitCollection& traits) {
    if (style == TableStyle::plain) return {Font::preferred(TextStyle::headline1, traits), 4, 4};
    return {Font::preferred(TextStyle::footnote, traits), 24, 7};
}

}  // namespace

constinit const CellClass SectionTitleView::cellClass{"SectionTitleView", makeCell<SectionTitleView>};

double SectionTitleView::height(TableStyle style, const std::optional<std::string>& title, const View& list) {
    constexpr double gap = 32;
    if (!title) return style == TableStyle::grouped ? gap : 0;
    auto [font, above, below] = titleStyle(style, list.traitCollection());
    // Must be the width that layoutSubviews() gives the label, or the text could wrap into more
    // lines than were measured.
    double width = list.bounds().inset(rowMargins(&list)).width;
    // An empty title still gets one line. With a line height of 20, a one-line title in a plain
    // table takes 4 + 20 + 4 = 28.
    return above + std::max(textSize(*title, font, width).height, font.lineHeight()) + below;
}

SectionTitleView::SectionTitleView() : label_(make<Label>()) {
    label_->setNumberOfLines(0);
    contentView().addSubview(label_);
}

void SectionTitleView::show(TableStyle style, const std::optional<std::string>& title) {
    style_ = style;
    bool isBar = style == TableStyle::plain;
    setBackgroundColor(isBar ? std::optional(barColor) : std::nullopt);
    label_->setTextColor(isBar ? Color::black() : groupTitleColor);
    label_->setFont(titleStyle(style, traitCollection()).font);
    label_->setText(title);
    setNeedsLayout();
}

void SectionTitleView::traitCollectionDidChange(const TraitCollection* previous) {
    TableHeaderFooterView::traitCollectionDidChange(previous);
    label_->setFont(titleStyle(style_, traitCollection()).font);
}

void SectionTitleView::layoutSubviews() {
    auto [font, above, below] = titleStyle(style_, traitCollection());
    label_->setFrame(bounds().inset(rowMargins(superview())).inset({above, 0, below, 0}));
}

}  // namespace ui
