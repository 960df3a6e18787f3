#pragma once

#include <vector>

#include "quellan/lockups/InAppPurchaseView.h"

namespace quellan {

// The icon of an in-app purchase, with the icon of its app on a tile over the lower left corner. Set the background
// color to that of the surrounding view: the tile's border gets the same color.
class InAppPurchaseTiledView : public ui::View {
public:
    // The images to prefetch for a view of this size.
    static std::vector<ArtworkLoaderConfig> artworkFetchConfigs(const InAppPurchaseLockup& lockup, ui::Size size);

    explicit InAppPurchaseTiledView(const ui::Rect& frame = {});

    void apply(const InAppPurchaseLockup& lockup, ui::Size size, ArtworkLoader& loader);  // loads both icons
    void forgetArtwork(ArtworkLoader& loader);

    InAppPurchaseTheme theme() const { return inAppPurchaseView_->theme(); }
    void setTheme(InAppPurchaseTheme theme) { inAppPurchaseView_->setTheme(theme); }
    const Ref<ArtworkView>& mainArtworkView() const { return inAppPurchaseView_->artworkView(); }
    const Ref<ArtworkView>& tileIconArtworkView() const { return tileIconArtworkView_; }

    void setBackgroundColor(std::optional<ui::Color> color) override;
    void layoutSubviews() override;

private:
    const Ref<InAppPurchaseView> inAppPurchaseView_ = make<InAppPurchaseView>();
    const Ref<ui::View> tileBorderView_ = make<ui::View>();
    const Ref<ArtworkView> tileIconArtworkView_ = make<ArtworkView>();
};

}  // namespace quellan
