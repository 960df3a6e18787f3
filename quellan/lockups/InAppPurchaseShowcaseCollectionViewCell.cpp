/*
 * Wraps the showcase lockup in a shelf cell and adds space above and below it. Artwork may be
 * prefetched for coming items; a cell then gets its texts through apply() and its images through
 * fetchManagedArtwork(). Size and layout share the top margin, and all artwork requests use the
 * lockup's preferred icon size.
 */
#include "quellan/lockups/InAppPurchaseShowcaseCollectionViewCell.h"

#include "kit/artwork/ArtworkLoader.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"

namespace quellan {

namespace {

constexpr double topMargin = 20;
// Grows with the text size, unlike the top margin. Only size() uses it; in the layout it is the
// room left over.
constexpr Dimension bottomMargin{20, FontUseCase::showcaseDescription};

}  // namespace

constinit const ModelViewClass InAppPurchaseShowcaseCollectionViewCell::cellClass =
    modelViewClass<InAppPurchaseShowcaseCollectionViewCell>("InAppPurchaseShowcaseCollectionViewCell");

void InAppPurchaseShowcaseCollectionViewCell::prefetchArtwork(const std::vector<Ref<ModelProtocol>>& items,
                                                              ModelViewLayoutAxis, ui::Size,
                                                              const PageTraitEnvironment&, ArtworkLoader& loader) {
    for (const auto& item : items) {
        // Asks for the same icon size as fetchManagedArtwork(), so that the prefetched images are
        // the ones needed later. Models of other types are skipped.
        if (auto showcase = ui::as<InAppPurchaseShowcase>(item))
            loader.prefetchArtwork(InAppPurchaseTiledView::artworkFetchConfigs(
                *showcase->lockup, InAppPurchaseShowcaseLockupView::preferredIconSize()));
    }
}

ui::Size InAppPurchaseShowcaseCollectionViewCell::size(const InAppPurchaseShowcase& showcase, ui::Size fitting, bool,
                                                       const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    // Measures the texts at the full fitting width, because a narrower width could wrap them onto
    // a second line.
    double lockup = InAppPurchaseShowcaseLockupView::preferredHeight(showcase, fitting.width, traits);
    return {fitting.width, topMargin + lockup + bottomMargin.value(traits)};
}

InAppPurchaseShowcaseCollectionViewCell::InAppPurchaseShowcaseCollectionViewCell() {
    contentView().addSubview(lockupView_);
}

void InAppPurchaseShowcaseCollectionViewCell::apply(InAppPurchaseShowcase& showcase, ModelViewLayoutAxis, bool,
                                                    const Hints&, const PageTraitEnvironment&) {
    lockupView_->apply(showcase);
    setNeedsLayout();
}

void InAppPurchaseShowcaseCollectionViewCell::fetchManagedArtwork(const Ref<ModelProtocol>& model,
                                                                  ArtworkLoader& loader) {
    auto showcase = ui::as<InAppPurchaseShowcase>(model);
    if (!showcase) return;
    InAppPurchaseTiledView& icon = lockupView_->iconView();
    // Colors the border around the app's icon like the cell.
    icon.setBackgroundColor(backgroundColor());
    icon.apply(*showcase->lockup, InAppPurchaseShowcaseLockupView::preferredIconSize(), loader);
}

void InAppPurchaseShowcaseCollectionViewCell::forgetManagedArtworkFetch(ArtworkLoader& loader) {
    lockupView_->iconView().forgetArtwork(loader);
}

void InAppPurchaseShowcaseCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    // The margins determine only the left edge and the width. The top is fixed, and the height is
    // what the lockup's current texts need.
    lockupView_->setFrame({{area.x, topMargin}, lockupView_->sizeThatFits(area.size())});
}

}  // namespace quellan
