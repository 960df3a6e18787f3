/*
 * Measures and lays out a cell with media on top and an optional caption panel at the bottom. The
 * static functions calculate margins, media size and caption height from the model, so subclasses
 * can size a cell before it exists. On a live cell, show() fills the labels, sets the corners and
 * stores the margins, and requests a layout; layoutSubviews() then places the caption first and
 * leaves the remaining height to the media. Whether the caption panel is hidden is the state that
 * corners and layout both depend on.
 */
#include "quellan/product/FramedMediaCollectionViewCell.h"

#include <algorithm>

#include "kit/models/Artwork.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/product/ParagraphText.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/AspectRatio.h"
#include "quellan/views/RoundedCornerView.h"

namespace quellan {

namespace {

using Metrics = FramedMediaCellConstants;

constexpr ui::Color captionBackgroundColor{241 / 255.0, 244 / 255.0, 246 / 255.0};
constexpr ui::Color ordinalColor{48 / 255.0, 48 / 255.0, 51 / 255.0};
// Used for measuring in captionHeight() and for the label itself, so both wrap the ordinal alike.
constexpr int ordinalLines = 2;

// Width left for the caption next to the ordinal. Measuring and layout share it, since different
// widths would wrap the text differently and make the height wrong. With a text width of 335 and
// an ordinal of 25, 335 - 25 - 30 = 280 remain.
double besideOrdinal(double textWidth, double ordinalWidth) {
    return std::max(textWidth - ordinalWidth - Metrics::ordinalSpacing, 0.0);
}

}  // namespace

// Measuring.

ui::EdgeInsets FramedMediaCollectionViewCell::mediaMargins(const FramedMedia& media, const PageTraitEnvironment& page) {
    ui::EdgeInsets sides = media.isFullWidth ? ui::EdgeInsets() : page.pageMarginInsets();
    // The bottom is 0 because the caption, if there is one, directly follows the media and brings
    // its own space.
    return {Metrics::mediaTopMargin.value(page.traitCollection()), sides.left, 0, sides.right};
}

ui::Size FramedMediaCollectionViewCell::mediaSize(const Ref<Artwork>& artwork, double width,
                                                  const ui::EdgeInsets& margins) {
    AspectRatio ratio = artwork ? AspectRatio{artwork->width, artwork->height} : AspectRatio();
    return ratio.sizeAcross(width, margins);
}

double FramedMediaCollectionViewCell::captionHeight(const FramedMedia& media, double mediaWidth,
                                                    const PageTraitEnvironment& page) {
    if (media.caption.isEmpty()) return 0;
    // The caption is inset from the media, not from the cell: media 375 wide leave 375 - 40 = 335.
    // Clamped because very narrow media would give a negative width.
    double width = std::max(mediaWidth - 2 * Metrics::horizontalMargin, 0.0);
    if (media.ordinal) {
        ui::Font font = FontUseCase::framedMediaOrdinal.font(ui::systemTextTraits());
        width = besideOrdinal(width, ui::textSize(*media.ordinal, font, width, ordinalLines).width);
    }
    ui::TraitCollection traits = page.traitCollection();
    // Adds up the distances from the media to the first baseline, on to the last baseline, and to
    // the panel's bottom. Unscaled, baselines 40 apart give 30 + 40 + 20 = 90.
    return Metrics::captionFirstBaselineSpace.value(traits) +
           betweenBaselines(media.caption, FontUseCase::framedMediaCaption, width, page) +
           Metrics::captionBottomSpace.value(traits);
}

// Content.

FramedMediaCollectionViewCell::FramedMediaCollectionViewCell(Ref<RoundedCornerView> media, Ref<ui::View> holder)
    : media_(std::move(media)),
      holder_(std::move(holder)),
      captionContentView_(make<ui::View>()),
      ordinalLabel_(make<DynamicTypeLabel>(FontUseCase::framedMediaOrdinal, ordinalLines)),
      captionLabel_(make<DynamicTypeLabel>(FontUseCase::framedMediaCaption, 0, ui::LineBreak::wordWrap)) {
    captionContentView_->setBackgroundColor(captionBackgroundColor);
    // The panel rounds its lower corners while the media above it round the upper ones, so the two
    // look like one box.
    captionContentView_->layer().setMaskedCorners(ui::Corners::bottomLeft | ui::Corners::bottomRight);
    captionContentView_->setHidden(true);
    ordinalLabel_->setTextColor(ordinalColor);
    captionLabel_->setTextColor(Theme::secondaryTextColor);
    captionContentView_->addSubviews({ordinalLabel_, captionLabel_});
    contentView().addSubviews({captionContentView_, holder_});
}

// Derived from the radius that show() sets, which is 0 for square corners, so no separate flag has
// to be kept in step.
bool FramedMediaCollectionViewCell::hasRoundedCorners() const { return media_->corner().radius > 0; }

void FramedMediaCollectionViewCell::show(const FramedMedia& media, bool hasRoundedCorners,
                                         const ui::EdgeInsets& margins, const PageTraitEnvironment& page) {
    showParagraph(*captionLabel_, media.caption, page);
    ordinalLabel_->setText(media.ordinal);
    // Layout places the ordinal on the left in each language. Natural alignment would move
    // right-to-left text to the far side, away from its ordinal.
    captionLabel_->setTextAlignment(media.ordinal ? ui::TextAlignment::left : ui::TextAlignment::natural);
    // Must precede the corner setup below, because hasCaption() reads this flag.
    captionContentView_->setHidden(media.caption.isEmpty());

    double radius = hasRoundedCorners ? Metrics::roundedCornerRadius : 0;
    media_->setRoundedCorners(hasCaption() ? ui::Corners::topLeft | ui::Corners::topRight : ui::Corners::all);
    media_->setCorner(radius, CornerStyle::continuous);
    roundCorners(*captionContentView_, radius, CornerStyle::continuous);

    contentView().setLayoutMargins(margins);
    setNeedsLayout();
}

// Layout.

void FramedMediaCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    // The caption takes its height from the bottom and the media get the rest: 300 high with a
    // caption of 80 leaves 220. In an area too low for the caption, the media shrink to 0 instead
    // of getting a negative height.
    if (hasCaption()) area.height = std::max(area.height - layOutCaption(area), 0.0);
    holder_->setFrame(area);
}

double FramedMediaCollectionViewCell::layOutCaption(const ui::Rect& area) {
    ui::TraitCollection traits = traitCollection();
    // Positions are relative to the caption panel, not to the area, so x starts at the plain
    // margin.
    double x = Metrics::horizontalMargin, width = std::max(area.width - 2 * x, 0.0), lastBaseline = 0;
    double baseline = Metrics::captionFirstBaselineSpace.value(traits);
    if (ordinalLabel_->text()) {
        ui::Size ordinal = ordinalLabel_->sizeThatFits({width, area.height});
        placeLabel(*ordinalLabel_, {x, baseline + Metrics::ordinalBaselineOffset.value(traits)}, ordinal);
        // Read after placing the label, since the value depends on its frame.
        lastBaseline = ordinalLabel_->lastBaselineMaxY();
        x += ordinal.width + Metrics::ordinalSpacing;
        width = besideOrdinal(width, ordinal.width);
    }
    placeLabel(*captionLabel_, {x, baseline}, {width, captionLabel_->sizeThatFits({width, area.height}).height});
    // Either text can reach lower: a two-line ordinal may end below a caption of one line. The
    // panel has to enclose both.
    lastBaseline = std::max(lastBaseline, captionLabel_->lastBaselineMaxY());

    double height = lastBaseline + Metrics::captionBottomSpace.value(traits);
    captionContentView_->setFrame({area.x, area.maxY() - height, area.width, height});
    return height;
}

}  // namespace quellan
