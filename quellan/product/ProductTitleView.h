#pragma once

#include "platform/controls/NavigationBar.h"
#include "quellan/offers/ProductBuyStack.h"
#include "quellan/product/ProductScrollCoordinator.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/AspectRatio.h"

namespace quellan {

// The title view of a product's page: icon and buy button, visible while the page's header is off screen.
// Both avoid the buttons of the navigation bar, and are hidden if there is no room.
class ProductTitleView : public ui::NavigationBarTitleView {
public:
    static constexpr double iconWidth = 28;

    explicit ProductTitleView(const ui::Rect& frame = {});

    const Ref<ArtworkView>& iconView() const { return iconView_; }
    ProductBuyStack& offerStack() const { return *offerStack_; }
    void setIconAspectRatio(std::optional<AspectRatio> ratio);  // nullopt: no icon

    void updateTitleView(ProductNavigationBarMode mode, double velocity);  // animates faster at a higher velocity

    void layoutSubviews() override;

private:
    ui::Rect offerFrame(const ui::Rect& area) const;
    ui::Rect iconFrame(const ui::Rect& area, const ui::Rect& offer) const;
    void centerVertically(const Ref<ui::View>& view, double offset);  // then moves it down by `offset`

    const Ref<ArtworkView> iconView_ = ArtworkView::iconArtworkView();
    const Ref<ProductBuyStack> offerStack_ = make<ProductBuyStack>(false);
    std::optional<AspectRatio> iconAspectRatio_;
    int updateCount_ = 0;  // for ignoring the completions of outdated animations
};

}  // namespace quellan
