/*
 * Declares the list cell for one app, which offers its artwork and its expandable text through two
 * shared interfaces. The static size() is called first to measure the row, and apply() must then
 * get the same lockup, collapsed state and page for the content to fit.
 */
#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/lockups/SmallLockupView.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/views/ExpandableTextView.h"

namespace quellan {

// An app with the release notes of its latest version.
class UpdatesLockupCollectionViewCell : public ui::CollectionViewCell,
                                        public CellWithArtworkView,
                                        public ExpandableTextCell {
public:
    static const ui::CellClass cellClass;
    // Shared by measuring, by the check for truncation and by the text view, so that all three
    // agree on the collapsed height.
    static constexpr int defaultCollapsedNumberOfLines = 2;

    static ui::Size size(const Lockup& lockup, bool isCollapsed, double width, const PageTraitEnvironment& page);

    UpdatesLockupCollectionViewCell();

    void apply(const Lockup& lockup, bool isCollapsed, const PageTraitEnvironment& page);

    SmallLockupView& lockupView() const { return *lockupView_; }
    ExpandableTextView& expandableTextView() const override { return *expandableTextView_; }
    Ref<ArtworkView> artworkView() const override { return lockupView_->artworkView(); }
    ui::Size preferredArtworkSize() const override { return SmallLockupView::preferredArtworkSize; }

    void layoutSubviews() override;

private:
    // Both views last as long as the cell, and reuse changes only their content.
    const Ref<ExpandableTextView> expandableTextView_ = make<ExpandableTextView>();
    const Ref<SmallLockupView> lockupView_ = make<SmallLockupView>();
};

}  // namespace quellan
