#pragma once

#include <vector>

#include "quellan/lockups/InAppPurchaseView.h"

namespace quellan {

// The icon of an in-app purchase together with that of its app, on a tile that hangs over the lower left corner. The
// tile has the colour of the ground, which whoever uses the view sets as its background.
class InAppPurchaseTiledView : public ui::View {
public:
    // What the loader can bring before there is a view of this size.
    static std::vector<ArtworkLoaderConfig> artworkFetchConfigs(const InAppPurchaseLockup& lockup, ui::Size size);

    explicit InAppPurchaseTiledView(const ui::Rect& frame = {});

    void apply(const InAppPurchaseLockup& lockup, ui::Size size, ArtworkLoader& loader);  // fetches both icons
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
