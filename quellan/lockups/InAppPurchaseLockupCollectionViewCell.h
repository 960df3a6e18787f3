/*
 * Declares a shelf cell for in-app purchases as a shared base and two concrete cells. The base
 * measures, fills and lays out the cell, and its protected constructor takes the lockup type that
 * each concrete cell fixes. They differ in artwork loading: the tiled cell loads and forgets its
 * two images itself, while the other hands out one artwork view and its size.
 */
#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/lockups/InAppPurchaseLockupView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/views/DividerSlot.h"

namespace quellan {

// An in-app purchase in a shelf. The last item has no divider below. Only the spotlight theme has a background.
class InAppPurchaseLockupCollectionViewCell : public ui::CollectionViewCell {
public:
    // Used both for measuring and for the divider shown, so that the reserved height fits.
    static constexpr DividerView::Style defaultDividerStyle = DividerView::Style::regular;

    // Takes the whole fitting width and adds the divider's height except for the last item.
    static ui::Size size(const InAppPurchaseLockup&, ui::Size fitting, bool isLastItem,
                         const PageTraitEnvironment& page);
    // Items are one page column wide here, and the hints decide whether all of them get spotlight
    // padding.
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints& hints,
                                                       const PageTraitEnvironment& page, ui::Size);

    void apply(InAppPurchaseLockup& lockup, ModelViewLayoutAxis, bool isLastItem, const Hints& hints,
               const PageTraitEnvironment&);

    InAppPurchaseLockupView& lockupView() const { return *lockupView_; }
    const Ref<DividerView>& dividerView() const { return divider_.view(); }
    ui::View& spotlightView() const { return *spotlightView_; }

    void layoutSubviews() override;

protected:
    // The type is fixed for the cell's lifetime, since it decides which subviews the lockup
    // creates.
    explicit InAppPurchaseLockupCollectionViewCell(InAppPurchaseLockupType type);

private:
    const Ref<ui::View> spotlightView_;
    const Ref<InAppPurchaseLockupView> lockupView_;
    DividerSlot divider_;
};

// Shows an in-app purchase with the icon and name of its app.
class InAppPurchaseTiledLockupCollectionViewCell
    : public InAppPurchaseLockupCollectionViewCell,
      public ModelView<InAppPurchaseTiledLockupCollectionViewCell, InAppPurchaseLockup>,
      public CellWithManagedArtwork {
public:
    static const ModelViewClass cellClass;
    using InAppPurchaseLockupCollectionViewCell::apply;
    using InAppPurchaseLockupCollectionViewCell::horizontalShelfLayout;

    InAppPurchaseTiledLockupCollectionViewCell();

    void fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) override;
    // Undoes fetchManagedArtwork() for both the purchase's icon and the app's icon.
    void forgetManagedArtworkFetch(ArtworkLoader& loader) override;
};

class InAppPurchaseNonTiledLockupCollectionViewCell
    : public InAppPurchaseLockupCollectionViewCell,
      public ModelView<InAppPurchaseNonTiledLockupCollectionViewCell, InAppPurchaseLockup>,
      public CellWithArtworkView {
public:
    static const ModelViewClass cellClass;
    using InAppPurchaseLockupCollectionViewCell::apply;
    using InAppPurchaseLockupCollectionViewCell::horizontalShelfLayout;

    InAppPurchaseNonTiledLockupCollectionViewCell();

    // Never null here, because the standard type always creates the plain icon view.
    Ref<ArtworkView> artworkView() const override { return lockupView().mainArtworkView(); }
    ui::Size preferredArtworkSize() const override;
};

}  // namespace quellan
