#pragma once

#include "kit/models/InAppPurchaseLockup.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

// The icon of an in-app purchase: its artwork on a plate with a small plus sign.
class InAppPurchaseView : public ui::View {
public:
    explicit InAppPurchaseView(const ui::Rect& frame = {});

    InAppPurchaseTheme theme() const { return theme_; }
    void setTheme(InAppPurchaseTheme theme);
    const Ref<ArtworkView>& artworkView() const { return artworkView_; }

    void layoutSubviews() override;

private:
    const Ref<ui::View> plate_ = make<ui::View>(), artworkHolder_ = make<ui::View>();
    const Ref<ArtworkView> artworkView_ = ArtworkView::iapIconArtworkView();
    const Ref<ui::ImageView> plusImageView_;
    InAppPurchaseTheme theme_ = InAppPurchaseTheme::standard;
};

}  // namespace quellan
