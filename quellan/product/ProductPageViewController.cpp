/*
 * Connects the list of a product's page with the coordinator that decides whether the header or
 * the navigation bar shows the product. Reloads, new insets and size transitions end in
 * updateNavigationBar(), which measures the header again, whereas plain scrolling only forwards
 * the position. The outcome reaches the subclass through headerVisibilityDidChange().
 */
#include "quellan/product/ProductPageViewController.h"

#include "platform/controls/Button.h"
#include "quellan/product/ProductLayout.h"

namespace quellan {

// The handler can use a plain `this` because the coordinator stays in a private member. Its
// constructor merely stores the handler, so the pure virtual function is not called during
// construction.
ProductPageViewController::ProductPageViewController(const Ref<ProductShelvesPresenter>& presenter,
                                                     const Ref<ArtworkLoader>& artworkLoader)
    : ShelfPageViewController(make<ProductLayout>(), presenter, artworkLoader, make<ShelfDataSource>(presenter)),
      presenter_(presenter),
      productScrollCoordinator_(make<ProductScrollCoordinator>(
          [this](ProductNavigationBarMode mode, double velocity) { headerVisibilityDidChange(mode, velocity); })) {}

void ProductPageViewController::viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) {
    ShelfPageViewController::viewWillTransition(size, coordinator);
    // Measures the header in the completion, when the list has its new size, and not during the
    // animation.
    coordinator.animateAlongside({}, [self = Weak<ProductPageViewController>(this)](bool) {
        if (auto page = self.lock()) page->updateNavigationBar();
    });
}

// Until the content is complete, a footer below the last section indicates that the page is loading.
void ProductPageViewController::prepareToDisplay(const ShelfContentTypeSet& types) {
    ShelfPageViewController::prepareToDisplay(types);
    shelfDataSource().setPreparingNextPage(!presenter_->isContentComplete());
}

void ProductPageViewController::reloadData() {
    ShelfPageViewController::reloadData();
    updateNavigationBar();
}

void ProductPageViewController::reloadProductSection(int section) {
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    list->reloadSections({section});
    updateNavigationBar();
}

// The navigation bar.

// A large image above the header may be set later, which moves the header.
void ProductPageViewController::adjustContentInsets() {
    ShelfPageViewController::adjustContentInsets();
    updateNavigationBar();
}

void ProductPageViewController::updateNavigationBar() {
    constexpr int header = ProductShelvesPresenter::headerSection;
    auto* list = collectionViewIfLoaded();
    bool hasHeader = list && presenter_->numberOfItems(header) > 0;
    auto place = hasHeader ? list->collectionViewLayout()->layoutAttributesForItem({header, 0}) : std::nullopt;
    // Without a header the distance is unknown. The last mode is reported once more and remains
    // until the next scroll, which resets it to visible.
    if (!place) return productScrollCoordinator_->setLockupDistance({});
    // With an inset of 8 and a header 200 high, the header counts as gone after scrolling 208.
    productScrollCoordinator_->setLockupDistance(list->contentInset().top + place->frame.height);
    // Must follow the setter, which only repeats the old mode; this call compares the position
    // with the new distance.
    productScrollCoordinator_->didScroll(*list);
}

bool ProductPageViewController::isHeaderScrolledAway() const {
    return productScrollCoordinator_->transitionMode().mode == ProductNavigationBarMode::lockupScrolledAway;
}

void ProductPageViewController::didScroll(ui::ScrollView& list) {
    ShelfPageViewController::didScroll(list);
    productScrollCoordinator_->didScroll(list);
}

// Taps.

bool ProductPageViewController::shouldSelectItem(ui::CollectionView&, ui::IndexPath path) {
    return presenter_->shouldSelectItem(path);
}

std::function<void(ui::Button&)> ProductPageViewController::makeTapHandler(const Ref<Action>& action) {
    if (!action) return {};
    // Keeps the action alive but not the page, which may itself own the button that stores this
    // handler.
    return [self = Weak<ProductPageViewController>(this), action](ui::Button& button) {
        if (auto page = self.lock()) page->perform(action, Sender(button));
    };
}

}  // namespace quellan
