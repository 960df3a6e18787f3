/*
 * Declares the shelf cell for a promoted in-app purchase. Static functions prefetch artwork and
 * measure without a cell; an instance forwards texts and images to the single lockup view it owns.
 */
#pragma once

#include "kit/models/AppShowcase.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/lockups/InAppPurchaseShowcaseLockupView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"

namespace quellan {

// A promoted in-app purchase in a shelf.
class InAppPurchaseShowcaseCollectionViewCell
    : public ui::CollectionViewCell,
      public ModelView<InAppPurchaseShowcaseCollectionViewCell, InAppPurchaseShowcase>,
      public CellWithManagedArtwork {
public:
    static const ModelViewClass cellClass;

    static void prefetchArtwork(const std::vector<Ref<ModelProtocol>>& items, ModelViewLayoutAxis, ui::Size,
                                const PageTraitEnvironment&, ArtworkLoader& loader);
    // Must reserve at least what layoutSubviews() uses, including the top margin.
    static ui::Size size(const InAppPurchaseShowcase& showcase, ui::Size fitting, bool,
                         const PageTraitEnvironment& page);

    InAppPurchaseShowcaseCollectionViewCell();

    void apply(InAppPurchaseShowcase& showcase, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment&);

    InAppPurchaseShowcaseLockupView& lockupView() const { return *lockupView_; }

    // Loads the images that apply() leaves out; a model of another type is ignored.
    void fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) override;
    // Gives up the loads for both images of the icon view.
    void forgetManagedArtworkFetch(ArtworkLoader& loader) override;

    void layoutSubviews() override;

private:
    // Created with the cell and kept for its lifetime, so reuse only changes its content.
    const Ref<InAppPurchaseShowcaseLockupView> lockupView_ = make<InAppPurchaseShowcaseLockupView>();
};

}  // namespace quellan
