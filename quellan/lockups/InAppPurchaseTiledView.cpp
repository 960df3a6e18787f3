/*
 * Shows an in-app purchase's icon with the small icon of its app on a bordered tile that sticks
 * out at the lower left. apply() loads both images and layoutSubviews() places them.
 * tileIconSize() gives the small icon's size for prefetching, loading and layout, so that these
 * agree.
 */
#include "quellan/lockups/InAppPurchaseTiledView.h"

#include <cmath>

#include "quellan/theme/LabelPlacement.h"

namespace quellan {

static ui::Size tileIconSize(double width, std::optional<ArtworkStyle> style) {
    // A third of the width in whole points: 113 gives 37. The height follows from the icon's
    // style.
    double iconWidth = std::floor(width / 3);
    return {iconWidth, iconHeight(style, iconWidth)};
}

std::vector<ArtworkLoaderConfig> InAppPurchaseTiledView::artworkFetchConfigs(const InAppPurchaseLockup& lockup,
                                                                             ui::Size size) {
    std::vector<ArtworkLoaderConfig> configs;
    if (lockup.artwork) configs.push_back(lockup.artwork->config(size, lockup.artwork->contentMode()));
    // The app and its artwork may both be missing; then only the purchase's own image is
    // requested.
    Ref<Artwork> appIcon = lockup.parent ? lockup.parent->artwork : nullptr;
    if (appIcon) configs.push_back(appIcon->config(tileIconSize(size.width, appIcon->style), appIcon->contentMode()));
    return configs;
}

InAppPurchaseTiledView::InAppPurchaseTiledView(const ui::Rect& frame) : View(frame) {
    tileBorderView_->setBackgroundColor(ui::Color::white());
    tileIconArtworkView_->setShadow(lockupIconShadow);
    addSubviews({inAppPurchaseView_, tileBorderView_});
    // The icon lies inside the border, so hiding the border hides both.
    tileBorderView_->addSubview(tileIconArtworkView_);
}

void InAppPurchaseTiledView::apply(const InAppPurchaseLockup& lockup, ui::Size size, ArtworkLoader& loader) {
    setTheme(lockup.theme);
    showArtwork(*mainArtworkView(), lockup.artwork, size, loader);
    Ref<Artwork> appIcon = lockup.parent ? lockup.parent->artwork : nullptr;
    auto style = appIcon ? appIcon->style : std::nullopt;
    showArtwork(*tileIconArtworkView_, appIcon, tileIconSize(size.width, style), loader);
    tileBorderView_->setHidden(!appIcon);
    setNeedsLayout();
}

void InAppPurchaseTiledView::forgetArtwork(ArtworkLoader& loader) {
    // The qualified name is needed because this method hides the free function of the same name.
    quellan::forgetArtwork(*mainArtworkView(), loader);
    quellan::forgetArtwork(*tileIconArtworkView_, loader);
}

void InAppPurchaseTiledView::setBackgroundColor(std::optional<ui::Color> color) {
    View::setBackgroundColor(color);
    // Without a visible color the border keeps its last one, white at first, so it still sets off
    // the app's icon.
    if (color && color != ui::Color::clear()) tileBorderView_->setBackgroundColor(color);
}

void InAppPurchaseTiledView::layoutSubviews() {
    ui::Rect area = marginRect(*this);
    inAppPurchaseView_->setFrame({0, 0, area.width, area.width});

    auto style = tileIconArtworkView_->style();
    ui::Size icon = tileIconSize(area.width, style);
    // For 113 by 113 and a square app icon of 37, the overhang is 5 and the border 2. The tile is
    // 41 wide, starts at x = -7 and ends at y = 120, 7 points beyond the icon on both sides.
    double overhang = std::floor(area.height * 0.05), border = std::floor(icon.width * 0.08);
    ui::Size tile{icon.width + 2 * border, icon.height + 2 * border};
    tileBorderView_->setCornerRadius(iconCornerRadius(style.value_or(ArtworkStyle::roundedRect), tile));
    tileBorderView_->setFrame({{-(overhang + border), area.height + overhang + border - tile.height}, tile});
    tileIconArtworkView_->setCorner(iconCornerRadius(style.value_or(ArtworkStyle::roundedRect), icon),
                                    CornerStyle::arc);
    // Relative to the border view, which leaves an equal rim all round.
    tileIconArtworkView_->setFrame({{border, border}, icon});
}

}  // namespace quellan
