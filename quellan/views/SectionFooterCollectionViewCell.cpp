/*
 * Shows a footer text that can act as a link. The static size() computes the cell's size without
 * creating a cell, and layoutSubviews() places the label by the same baseline distances, so the
 * two must change together. The type decides both the color and whether the tap recognizer is
 * enabled, and a tap runs the stored action.
 */
#include "quellan/views/SectionFooterCollectionViewCell.h"

#include "platform/input/GestureRecognizer.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr FontUseCase textFont = FontUseCase::standardFootnote;
constexpr Dimension firstBaselineSpace{20, ui::TextStyle::footnote};
constexpr Dimension lastBaselineSpace{3, ui::TextStyle::footnote};

}  // namespace

// constinit guarantees initialization at compile time, so other static initializers can use the
// class description in any order.
constinit const ui::CellClass SectionFooterCollectionViewCell::cellClass{"SectionFooterCollectionViewCell",
                                                                         ui::makeCell<SectionFooterCollectionViewCell>};

ui::Size SectionFooterCollectionViewCell::size(ui::Size fitting, const ui::EdgeInsets& margins, std::string_view text,
                                               const PageTraitEnvironment& page) {
    ui::Font font = textFont.font(ui::systemTextTraits());
    double textHeight = ui::textSize(text, font, fitting.width - margins.left - margins.right).height;
    // The space is measured to the first baseline, but the text height already includes the
    // ascender above it. With a space of 20 and an ascender of 12, 8 remain above the text.
    double above = firstBaselineSpace.value(page.traitCollection()) - font.ascender();
    // The formula takes the descender as a negative number: a space of 10 and a descender of -3
    // leave 7 below the text.
    double below = lastBaselineSpace.value(page.traitCollection()) + font.descender();
    return {fitting.width, margins.top + above + textHeight + below + margins.bottom};
}

SectionFooterCollectionViewCell::SectionFooterCollectionViewCell()
    : textLabel_(make<DynamicTypeLabel>(textFont, 0, ui::LineBreak::wordWrap)), tap_(make<ui::TapGestureRecognizer>()) {
    tap_->addTarget(*this, [this](ui::GestureRecognizer&) {
        // Calls a copy, because the action may replace or clear buttonAction_ while it runs, which
        // would destroy the function being executed. An empty action is skipped.
        if (auto action = buttonAction_) action();
    });
    textLabel_->setUserInteractionEnabled(true);
    textLabel_->addGestureRecognizer(tap_);
    contentView().addSubview(textLabel_);
    // Brings the recognizer and the color in line with the default type; setting the field alone
    // would leave the tap enabled.
    setType(SectionFooterType::text);
}

std::optional<std::string> SectionFooterCollectionViewCell::text() const { return textLabel_->text(); }

void SectionFooterCollectionViewCell::setText(std::optional<std::string> text) {
    textLabel_->setText(std::move(text));
    setNeedsLayout();
}

void SectionFooterCollectionViewCell::setType(SectionFooterType type) {
    type_ = type;
    bool isLink = type == SectionFooterType::link;
    tap_->setEnabled(isLink);
    textLabel_->setTextColor(isLink ? Theme::linkTintColor : Theme::secondaryTextColor);
}

bool SectionFooterCollectionViewCell::isCentered() const {
    return textLabel_->textAlignment() == ui::TextAlignment::center;
}

void SectionFooterCollectionViewCell::setCentered(bool isCentered) {
    textLabel_->setTextAlignment(isCentered ? ui::TextAlignment::center : ui::TextAlignment::natural);
}

void SectionFooterCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    setText({});
    setCentered(false);
    // Also releases whatever the action captured, so a cell waiting for reuse doesn't keep it
    // alive.
    setButtonAction(nullptr);
}

void SectionFooterCollectionViewCell::layoutSubviews() {
    ui::Rect area = marginRect(*this);
    double height = textLabel_->sizeThatFits(area.size()).height;
    // The vertical position is that of the first baseline, not of the label's top edge.
    placeLabel(*textLabel_, {area.x, area.y + firstBaselineSpace.value(textLabel_->traitCollection())},
               {area.width, height});
}

}  // namespace quellan
