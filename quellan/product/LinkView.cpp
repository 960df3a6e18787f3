/*
 * Measures and lays out a panel with two texts on the left and an indicator on the right. The
 * static height() computes from plain strings what layoutSubviews() later does with labels, so
 * both have to use the same spaces, line limits and text width. If one of them changes without the
 * other, texts are cut off or leave a gap.
 */
#include "quellan/product/LinkView.h"

#include <algorithm>

#include "platform/text/TextMeasure.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr double indicatorMargin = 24;  // between the texts and the indicator
constexpr int descriptionLines = 4, summaryLines = 2;

constexpr Dimension descriptionTopSpace{27, FontUseCase::linkDescription};
constexpr Dimension summaryTopSpace{18, FontUseCase::linkSummary};     // from the bottom of the description
constexpr Dimension summaryBottomSpace{18, FontUseCase::linkSummary};  // from the last baseline to the panel's bottom

// As a template, the image is drawn in the tint color that the constructor sets.
Ref<ui::Image> indicatorImage() { return bundleImage("DisclosureIndicator")->asTemplate(); }

// A missing text adds no height, but the spaces around it are still counted by the caller.
double textHeight(const std::optional<std::string>& text, const ui::Font& font, double width, int lines) {
    return text ? ui::textSize(*text, font, width, lines).height : 0;
}

}  // namespace

// Includes the space around the summary even if the link has no summary.
double LinkView::height(const std::optional<std::string>& description, const std::optional<std::string>& summary,
                        double width, const ui::TraitCollection& traits, const ui::EdgeInsets& layoutMargins) {
    ui::Font descriptionFont = FontUseCase::linkDescription.font(traits);
    ui::Font summaryFont = FontUseCase::linkSummary.font(traits);
    // The texts get what the margins and the indicator leave: at a width of 375 with the default
    // margins, 375 - 16 - 16 - 24 = 319, less the width of the image.
    double textWidth =
        width - layoutMargins.left - layoutMargins.right - indicatorMargin - indicatorImage()->size().width;
    // The top spaces end at a first baseline, while a text's height starts above it, so each
    // ascender is subtracted. The bottom space starts at the last baseline, so the negative
    // descender takes off the part that the text's height already covers. For example, a top space
    // of 27 and an ascender of 15 leave 12 above the description.
    return descriptionTopSpace.value(traits) - descriptionFont.ascender() +
           textHeight(description, descriptionFont, textWidth, descriptionLines) + summaryTopSpace.value(traits) -
           summaryFont.ascender() + textHeight(summary, summaryFont, textWidth, summaryLines) +
           summaryBottomSpace.value(traits) + summaryFont.descender();
}

LinkView::LinkView(const ui::Rect& frame)
    : View(frame),
      descriptionLabel_(
          make<DynamicTypeLabel>(FontUseCase::linkDescription, descriptionLines, ui::LineBreak::wordWrap)),
      summaryLabel_(make<DynamicTypeLabel>(FontUseCase::linkSummary, summaryLines)),
      disclosureIndicator_(make<ui::ImageView>(indicatorImage())) {
    setLayoutMargins(defaultLayoutMargins);
    setBackgroundColor(defaultBackgroundColor);
    setCornerRadius(panelCornerRadius);
    summaryLabel_->setTextColor(Theme::secondaryTextColor);
    disclosureIndicator_->setTintColor(ui::Color::midGray());
    addSubviews({descriptionLabel_, summaryLabel_, disclosureIndicator_});
}

void LinkView::apply(const Link& link) {
    descriptionLabel_->setText(link.descriptionText);
    summaryLabel_->setText(link.summary);
    setNeedsLayout();
}

// Measures with the view's current margins, which may differ from the defaults that height()
// assumes.
ui::Size LinkView::sizeThatFits(ui::Size available) {
    return {available.width, height(descriptionLabel_->text(), summaryLabel_->text(), available.width,
                                    traitCollection(), layoutMargins())};
}

void LinkView::layoutSubviews() {
    ui::Rect area = marginRect(*this);
    ui::Size indicator = disclosureIndicator_->sizeThatFits(area.size());
    disclosureIndicator_->setFrame({{area.maxX() - indicator.width, area.midY() - indicator.height / 2}, indicator});

    // In a very narrow panel the difference would be negative, so the width stops at 0.
    double width = std::max(area.width - indicatorMargin - indicator.width, 0.0);
    placeLabel(*descriptionLabel_, {area.x, area.y + descriptionTopSpace.value(traitCollection())},
               {width, descriptionLabel_->sizeThatFits({width, area.height}).height});
    // The summary hangs from the actual bottom of the description, so it moves down with each
    // further line.
    double bottom = descriptionLabel_->frame().maxY();
    placeLabel(*summaryLabel_, {area.x, bottom + summaryTopSpace.value(traitCollection())},
               {width, summaryLabel_->sizeThatFits({width, area.height}).height});
}

}  // namespace quellan
