#pragma once

#include "kit/presenters/ProductShelvesPresenter.h"
#include "quellan/product/IconRecipients.h"
#include "quellan/product/ProductScrollCoordinator.h"
#include "quellan/shelves/ShelfPageViewController.h"

namespace ui {
class Button;
}

namespace quellan {

// The base of the pages of single products: a header, and below it the shelves of the page. Once the header has
// scrolled away, the navigation bar stands in for it.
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

    // The header has its place, and its height.
    virtual void updateNavigationBar();
    bool isHeaderGone() const;
    virtual void headerVisibilityDidChange(ProductNavigationBarMode mode, double velocity) = 0;

    // For the header's buttons. Without an action there is nothing to tap.
    std::function<void(ui::Button& sender)> performing(const Ref<Action>& action);

private:
    const Ref<ProductShelvesPresenter> presenter_;
    const Ref<ProductScrollCoordinator> productScrollCoordinator_;
    const Ref<IconRecipients> iconRecipients_ = make<IconRecipients>();
};

}  // namespace quellan
