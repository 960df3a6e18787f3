/*
 * Shows an in-app purchase lockup in a shelf cell, with an optional divider below and a tinted
 * plate behind it for the spotlight theme. The static functions measure for a list or a horizontal
 * shelf before a cell exists; apply() then fills the cell and layoutSubviews() divides its area
 * between divider, plate and lockup. The two concrete classes at the end choose the lockup's type
 * and how its artwork is loaded. Measured heights and the margins set in apply() have to agree, or
 * the lockup gets too little room.
 */
#include "quellan/lockups/InAppPurchaseLockupCollectionViewCell.h"

#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

// The plate reaches out exactly as far as the spotlight margin set in apply(), so the two must
// change together.
constexpr double plateRadius = 4, plateOverhang = InAppPurchaseLockupView::spotlightPadding;
constexpr ui::Size iconSize{InAppPurchaseLockupView::preferredIconDimension,
                            InAppPurchaseLockupView::preferredIconDimension};

bool isInSpotlight(const Hints& hints) { return hints && hints->isInSpotlight; }

}  // namespace

// Measuring.

ui::Size InAppPurchaseLockupCollectionViewCell::size(const InAppPurchaseLockup&, ui::Size fitting, bool isLastItem,
                                                     const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    double divider = isLastItem ? 0 : DividerView::height(defaultDividerStyle, traits);
    // This height has no spotlight padding, since no hints arrive here; horizontalShelfLayout()
    // adds it by the hints.
    return {fitting.width, InAppPurchaseLockupView::preferredHeight(traits, false) + divider};
}

HorizontalShelfLayout InAppPurchaseLockupCollectionViewCell::horizontalShelfLayout(int rowsPerColumn,
                                                                                   const Hints& hints,
                                                                                   const PageTraitEnvironment& page,
                                                                                   ui::Size) {
    ui::TraitCollection traits = page.traitCollection();
    double divider = DividerView::height(defaultDividerStyle, traits);
    ui::EdgeInsets margin = page.pageMarginInsets();
    // Unlike in size(), the item height leaves out the divider. Its height goes into the spacing
    // between rows and, for the bottom row, into this margin.
    margin.bottom += divider;
    return {
        .contentMargin = margin,
        .itemSize = {page.pageColumnWidth(), InAppPurchaseLockupView::preferredHeight(traits, isInSpotlight(hints))},
        .itemSpacing = {page.pageColumnMargin(), divider},
        .itemsHaveSeparators = true,
        .rowsPerColumn = rowsPerColumn};
}

// Content.

InAppPurchaseLockupCollectionViewCell::InAppPurchaseLockupCollectionViewCell(InAppPurchaseLockupType type)
    : spotlightView_(make<ui::View>()),
      lockupView_(make<InAppPurchaseLockupView>(type)),
      divider_(*this, contentView()) {
    spotlightView_->setCornerRadius(plateRadius);
    spotlightView_->setBackgroundColor(Theme::faintSystemBlueColor);
    spotlightView_->setHidden(true);
    // The plate is added first so that it lies behind the lockup.
    contentView().addSubviews({spotlightView_, lockupView_});
}

void InAppPurchaseLockupCollectionViewCell::apply(InAppPurchaseLockup& lockup, ModelViewLayoutAxis, bool isLastItem,
                                                  const Hints& hints, const PageTraitEnvironment&) {
    // Set on each call, because a reused cell may have been the last item before.
    divider_.setStyle(isLastItem ? std::nullopt : std::optional(defaultDividerStyle));
    lockupView_->apply(lockup);
    // The plate follows the item's own theme, but the margin follows the shelf's hint. A standard
    // item in a spotlight shelf thus gets the 10 points above and below, but no plate.
    spotlightView_->setHidden(lockup.theme != InAppPurchaseTheme::spotlight);
    double margin = isInSpotlight(hints) ? InAppPurchaseLockupView::spotlightPadding : 0;
    contentView().setLayoutMargins({margin, 0, margin, 0});
    setNeedsLayout();
}

void InAppPurchaseLockupCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    // The divider is placed first; plate and lockup share the area it returns.
    ui::Rect area = divider_.layOut(marginRect(contentView()));
    // Negative insets enlarge the plate by 10 points on three sides, while the fourth stays flush
    // with the area. An area 113 high gets a plate 133 high.
    spotlightView_->setFrame(area.inset({-plateOverhang, -plateOverhang, -plateOverhang, 0}));
    lockupView_->setFrame(area);
}

// Cell classes.

constinit const ModelViewClass InAppPurchaseTiledLockupCollectionViewCell::cellClass =
    modelViewClass<InAppPurchaseTiledLockupCollectionViewCell>("InAppPurchaseTiledLockupCollectionViewCell");

// The tiled type guarantees that tiledIconView() is not null, which the artwork methods below rely
// on.
InAppPurchaseTiledLockupCollectionViewCell::InAppPurchaseTiledLockupCollectionViewCell()
    : InAppPurchaseLockupCollectionViewCell(InAppPurchaseLockupType::tiled) {}

void InAppPurchaseTiledLockupCollectionViewCell::fetchManagedArtwork(const Ref<ModelProtocol>& model,
                                                                     ArtworkLoader& loader) {
    auto lockup = ui::as<InAppPurchaseLockup>(model);
    if (!lockup) return;
    const auto& icon = lockupView().tiledIconView();
    // The icon view passes this color on to the border around the app's icon, so that the border
    // matches the cell.
    icon->setBackgroundColor(backgroundColor());
    icon->apply(*lockup, iconSize, loader);
}

void InAppPurchaseTiledLockupCollectionViewCell::forgetManagedArtworkFetch(ArtworkLoader& loader) {
    lockupView().tiledIconView()->forgetArtwork(loader);
}

constinit const ModelViewClass InAppPurchaseNonTiledLockupCollectionViewCell::cellClass =
    modelViewClass<InAppPurchaseNonTiledLockupCollectionViewCell>("InAppPurchaseNonTiledLockupCollectionViewCell");

InAppPurchaseNonTiledLockupCollectionViewCell::InAppPurchaseNonTiledLockupCollectionViewCell()
    : InAppPurchaseLockupCollectionViewCell(InAppPurchaseLockupType::standard) {}

// Equals the icon's frame in the lockup's layout, 113 by 113, so the artwork is not scaled from
// another size.
ui::Size InAppPurchaseNonTiledLockupCollectionViewCell::preferredArtworkSize() const { return iconSize; }

}  // namespace quellan
