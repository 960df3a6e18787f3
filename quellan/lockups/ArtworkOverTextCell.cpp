/*
 * Base for cells that show square artwork above a title and a subtitle. Item sizes are computed
 * from the width and traits alone, so they can be known before any text is. A subclass calls show
 * with a lockup, which stores the artwork size and sets the texts; layoutSubviews then centers the
 * artwork and gives the labels the rest of the height.
 */
#include "quellan/lockups/ArtworkOverTextCell.h"

#include "platform/text/ContentSizePreference.h"
#include "quellan/lockups/LockupTexts.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/FixedSpaceLabelLayout.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

constexpr Dimension titleSpace{25, ui::TextStyle::body};         // from the artwork to the title's baseline
constexpr Dimension subtitleSpace{20, ui::TextStyle::footnote};  // from the title's to the subtitle's baseline

}  // namespace

// Measuring. The size does not depend on the texts.

ui::Size ArtworkOverTextCell::itemSize(double width, const ui::TraitCollection& traits) {
    // The artwork takes the full width as its height. With spaces of 25 and 20, a width of 100
    // gives 145 plus the bottom margin.
    return {width, width + titleSpace.value(traits) + subtitleSpace.value(traits) + bottomMarginAdjustment()};
}

double ArtworkOverTextCell::bottomMarginAdjustment() {
    // Uses the system's text traits rather than those passed to itemSize, so the margin is the
    // same for all callers at a given system text size.
    return 2 * FontUseCase::lockupSubtitle.font(ui::systemTextTraits()).leading();
}

// Content.

ArtworkOverTextCell::ArtworkOverTextCell()
    : artworkView_(ArtworkView::iconArtworkView()),
      titleLabel_(make<DynamicTypeLabel>(FontUseCase::lockupTitle)),
      subtitleLabel_(make<DynamicTypeLabel>(FontUseCase::lockupSubtitle)) {
    subtitleLabel_->setTextColor(Theme::secondaryTextColor);
    contentView().addSubviews({artworkView_, titleLabel_, subtitleLabel_});
}

// The artwork's frame is derived from this size, so a change requires a new layout.
void ArtworkOverTextCell::setPreferredArtworkSize(ui::Size size) {
    preferredArtworkSize_ = size;
    setNeedsLayout();
}

// Sets no image; only its size is settled here, as a square of the given width.
void ArtworkOverTextCell::show(const Lockup& lockup, double width) {
    setPreferredArtworkSize({width, width});
    titleLabel_->setText(lockup.title);
    subtitleLabel_->setText(joinedSubtitles(lockup));
}

void ArtworkOverTextCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    // Both sides are limited by the area's width, independently of each other: in an area 100
    // wide, 120 by 120 becomes 100 by 100, but 120 by 60 becomes 100 by 60.
    ui::Size artwork{std::min(preferredArtworkSize_.width, area.width),
                     std::min(preferredArtworkSize_.height, area.width)};
    artworkView_->setFrame({{area.midX() - artwork.width / 2, area.y}, artwork});
    FixedSpaceLabelLayout labels{{{titleLabel_, titleSpace}, {subtitleLabel_, subtitleSpace}}};
    // The labels start at the artwork's actual bottom edge, so smaller artwork moves them up.
    labels.layout({area.x, area.y + artwork.height, area.width, area.height - artwork.height}, *this);
}

}  // namespace quellan
