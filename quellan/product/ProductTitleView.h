#pragma once

#include "platform/controls/NavigationBar.h"
#include "quellan/offers/ProductBuyStack.h"
#include "quellan/product/ProductScrollCoordinator.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/AspectRatio.h"

namespace quellan {

// A product in the navigation bar of its page: icon and buy button, which come while the page's header is away. They
// keep clear of whatever else the bar shows.
class ProductTitleView : public ui::NavigationBarTitleView {
public:
    static constexpr double iconWidth = 28;

    explicit ProductTitleView(const ui::Rect& frame = {});

    const Ref<ArtworkView>& iconView() const { return iconView_; }
    ProductBuyStack& offerStack() const { return *offerStack_; }
    void setIconAspectRatio(std::optional<AspectRatio> ratio);  // without one there is no icon

    void updateTitleView(ProductNavigationBarMode mode, double velocity);  // fast when the page scrolls fast

    void layoutSubviews() override;

private:
    ui::Rect offerFrame(const ui::Rect& area) const;
    ui::Rect iconFrame(const ui::Rect& area, const ui::Rect& offer) const;
    void place(const Ref<ui::View>& piece, double offset);  // so far below where it rests

    const Ref<ArtworkView> iconView_ = ArtworkView::iconArtworkView();
    const Ref<ProductBuyStack> offerStack_ = make<ProductBuyStack>(false);
    std::optional<AspectRatio> iconAspectRatio_;
    int updateCount_ = 0;  // an animation that was overtaken by another has no say in the end
};

}  // namespace quellan
