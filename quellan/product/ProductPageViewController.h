#pragma once

#include "kit/presenters/ProductShelvesPresenter.h"
#include "quellan/product/IconRecipients.h"
#include "quellan/product/ProductScrollCoordinator.h"
#include "quellan/shelves/ShelfPageViewController.h"

namespace ui {
class Button;
}

namespace quellan {

// Base of the pages of apps and podcasts: a header with shelves below. While the header is off screen, the navigation
// bar shows the product instead.
class ProductPageViewController : public ShelfPageViewController {
public:
    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override;
    void didScroll(ui::ScrollView& list) override;

    void hideLoading() override { setOverlayView(nullptr); }
    void prepareToDisplay(const ShelfContentTypeSet& types) override;
    void reloadData() override;

    bool shouldSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

protected:
    void adjustContentInsets() override;
    ProductPageViewController(const Ref<ProductShelvesPresenter>& presenter, const Ref<ArtworkLoader>& artworkLoader);

    IconRecipients& iconRecipients() const { return *iconRecipients_; }
    void reloadProductSection(int section);

    // Call when the header's position or height may have changed.
    virtual void updateNavigationBar();
    bool isHeaderScrolledAway() const;
    virtual void headerVisibilityDidChange(ProductNavigationBarMode mode, double velocity) = 0;

    // Returns a tap handler for a button of the header, or null if there is no action.
    std::function<void(ui::Button& sender)> makeTapHandler(const Ref<Action>& action);

private:
    const Ref<ProductShelvesPresenter> presenter_;
    const Ref<ProductScrollCoordinator> productScrollCoordinator_;
    const Ref<IconRecipients> iconRecipients_ = make<IconRecipients>();
};

}  // namespace quellan
