/*
 * Wraps SmallLockupView in a collection view cell with an optional divider. The static methods
 * supply sizes without a cell; apply() then sets the texts and the divider, and the image is
 * loaded through the artwork overrides. A divider slot keeps the divider's style and view, and the
 * cell's accessors pass through to it.
 */
#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/lockups/SmallLockupView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/views/DividerSlot.h"

namespace quellan {

// A small lockup, with a divider below unless it is the last item.
class SmallLockupCollectionViewCell : public ui::CollectionViewCell,
                                      public ModelView<SmallLockupCollectionViewCell, Lockup>,
                                      public CellWithArtworkView {
public:
    static const ModelViewClass cellClass;
    // Used for measuring, for shelf spacing and in apply(), so that the reserved height matches
    // the divider shown.
    static constexpr DividerView::Style defaultDividerStyle = DividerView::Style::smallLockup;

    static std::optional<ArtworkSize> artworkPrefetchSize(ModelViewLayoutAxis, ui::Size, const PageTraitEnvironment&);
    static ui::Size size(const Lockup&, ui::Size fitting, bool isLastItem, const PageTraitEnvironment& page);
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                       const PageTraitEnvironment& page, ui::Size);

    SmallLockupCollectionViewCell();

    void apply(Lockup& lockup, ModelViewLayoutAxis, bool isLastItem, const Hints&, const PageTraitEnvironment&);

    SmallLockupView& lockupView() const { return *lockupView_; }
    std::optional<DividerView::Style> dividerStyle() const { return divider_.style(); }
    // Holds until the next apply(), which sets the style again according to isLastItem.
    void setDividerStyle(std::optional<DividerView::Style> style) { divider_.setStyle(style); }
    const Ref<DividerView>& dividerView() const { return divider_.view(); }

    // These two overrides tell CellWithArtworkView which view receives the image and in which
    // size.
    Ref<ArtworkView> artworkView() const override { return lockupView_->artworkView(); }
    ui::Size preferredArtworkSize() const override { return SmallLockupView::preferredArtworkSize; }

    void prepareForReuse() override;
    void layoutSubviews() override;

private:
    const Ref<SmallLockupView> lockupView_ = make<SmallLockupView>();
    DividerSlot divider_;
};

}  // namespace quellan
