/*
 * Stacks an app's lockup above its release notes, and can work out the height of that stack before
 * a cell exists. Both size() and layoutSubviews() take the position of the notes from notesTop(),
 * so a row measured in advance fits what is later laid out in it. apply() only sets the content
 * and requests a layout pass, which then places the views.
 */
#include "quellan/store/UpdatesLockupCollectionViewCell.h"

#include "quellan/product/ParagraphText.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

// Distance from the top of the cell to the release notes.
double notesTop(const ui::TraitCollection& traits, ui::Size artworkSize = SmallLockupView::preferredArtworkSize) {
    return SmallLockupView::preferredHeight(traits, artworkSize) + Dimension::bodySpace16.value(traits);
}

}  // namespace

constinit const ui::CellClass UpdatesLockupCollectionViewCell::cellClass{"UpdatesLockupCollectionViewCell",
                                                                         ui::makeCell<UpdatesLockupCollectionViewCell>};

ui::Size UpdatesLockupCollectionViewCell::size(const Lockup& lockup, bool isCollapsed, double width,
                                               const PageTraitEnvironment& page) {
    // Zero means no limit, so expanded notes are measured in full.
    int maximumLines = isCollapsed ? defaultCollapsedNumberOfLines : 0;
    const auto& notes = lockup.releaseNotes;
    // Without notes the text has no height, but the space above it is still counted.
    double text = notes ? paragraphHeight(notes->text, width, maximumLines, page) : 0;
    return {width, notesTop(page.traitCollection()) + text};
}

UpdatesLockupCollectionViewCell::UpdatesLockupCollectionViewCell() {
    expandableTextView_->setCollapsedNumberOfLines(defaultCollapsedNumberOfLines);
    contentView().addSubviews({expandableTextView_, lockupView_});
}

void UpdatesLockupCollectionViewCell::apply(const Lockup& lockup, bool isCollapsed, const PageTraitEnvironment& page) {
    lockupView_->apply(lockup);
    setNeedsLayout();
    // A reused cell may still hold the notes of another app, so they are replaced with empty text.
    if (!lockup.releaseNotes) return expandableTextView_->apply(Paragraph::Text{""}, false);
    const Paragraph& notes = *lockup.releaseNotes;
    // Collapsed notes count as truncated only if they need more than two lines. This is measured
    // at the cell's present width, so the cell must have its size before apply() is called.
    bool isTextTruncated = isCollapsed && hasMoreLines(notes.text, bounds().width, defaultCollapsedNumberOfLines, page);
    showParagraph(*expandableTextView_, notes.text, isTextTruncated, notes.alignment, page);
}

void UpdatesLockupCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    double lockup = SmallLockupView::preferredHeight(lockupView_->traitCollection(), lockupView_->artworkSize());
    lockupView_->setFrame({area.x, area.y, area.width, lockup});
    double top = notesTop(traitCollection(), lockupView_->artworkSize());
    double text = expandableTextView_->textLabel().sizeThatFits({area.width, area.height - top}).height;
    // Only as high as the text needs. In a row stretched to match a taller neighbour, the notes
    // stay at the top and the spare room is left below.
    expandableTextView_->setFrame({area.x, area.y + top, area.width, text});
}

}  // namespace quellan
