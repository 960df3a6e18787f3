/*
 * Ties a ProductPresenter to the list of a product page. The presenter drives the controller
 * through the ProductPresenterView overrides, such as reloadData() and processLockup(), while the
 * list asks back through cellForItem(), sizeForItem() and the display callbacks. Section numbers
 * are the shared language of both sides: the presenter says which section holds the media, and
 * isMedia() compares the list's sections with it. The presenter, the app state controller, the
 * video coordinator and the title view are fixed for the controller's lifetime, whereas the app's
 * state machine and the appearance can change.
 */
#pragma once

#include "kit/presenters/ProductPresenter.h"
#include "kit/state/AppState.h"
#include "quellan/product/ProductLockupCollectionViewCell.h"
#include "quellan/product/ProductPageViewController.h"
#include "quellan/product/ProductTitleView.h"
#include "quellan/shelves/PageAppearance.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace velmora {
class AppStateController;
}

namespace quellan {

// The page of an app: header, screenshots and shelves. While the header is off screen, the navigation bar shows icon
// and buy button.
class ProductViewController : public ProductPageViewController,
                              public virtual ProductPresenterView,
                              public virtual FlowPreviewingViewController,
                              public virtual VideoPlaybackCoordinatorProvider {
public:
    ProductViewController(Ref<ProductPresenter> presenter, Ref<AppStateController> appStateController,
                          Ref<ArtworkLoader> artworkLoader);

    // Returns a reference to the member, so a caller that may outlive the controller has to copy
    // the Ref.
    const Ref<ProductTitleView>& titleView() const { return titleView_; }
    Ref<VideoPlaybackCoordinator> videoPlaybackCoordinator() const override { return videoPlaybackCoordinator_; }

    void viewDidLoad() override;
    void viewDidAppear(bool animated) override;
    void viewWillDisappear(bool animated) override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

    void didScroll(ui::ScrollView& list) override;

    void hideLoading() override;
    void showUpdateError(const Ref<ui::Error>& error) override;
    void reloadData() override;
    // The section number is passed on unchanged, so the presenter and the list must count sections
    // in the same way.
    void reloadSection(int section) override { reloadProductSection(section); }
    void processLockup(const std::string& tolmId, const Ref<Artwork>& icon, const Ref<Action>& offer,
                       const Ref<OfferDisplayProperties>& displayProperties) override;
    void loadRemainingSections(const IndexSet& sectionsToInsert, const IndexSet& sectionsToReload,
                               const std::vector<int>& sectionsToMoveFrom,
                               const std::vector<int>& sectionsToMoveTo) override;

    int numberOfItems(ui::CollectionView& list, int section) override;
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void willDisplaySupplementary(ui::CollectionView& list, ui::ReusableView& view, ui::ElementKind kind,
                                  ui::IndexPath path) override;
    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout& layout, ui::IndexPath path) override;
    void prefetchItems(ui::CollectionView& list, const std::vector<ui::IndexPath>& paths) override;

    bool startedAsFlowPreview() const override { return startedAsFlowPreview_; }
    void setStartedAsFlowPreview(bool started) override { startedAsFlowPreview_ = started; }
    void flowPreviewingDidEnterPeek() override;
    void flowPreviewingDidPop() override;

protected:
    void adjustContentInsets() override;
    void headerVisibilityDidChange(ProductNavigationBarMode mode, double velocity) override;

private:
    ui::Size lockupIconSize();
    void fetchIcon(const Ref<Artwork>& icon);
    ProductLockupCollectionViewCell::Header header();
    void showHeader(ui::CollectionViewCell& cell);
    // Asks the presenter on each call instead of storing the number, so the answer stays right
    // when sections are inserted or moved. There is no null check, so the presenter must exist.
    bool isMedia(int section) const { return section == presenter_->mediaSection(); }
    ProductPageItem::Media media(ui::IndexPath path) const;
    void showMedia(ui::CollectionViewCell& cell, const ProductPageItem::Media& media);
    void openScreenshots(const ProductMedia& media, const Ref<Artwork>& first);
    void contentDidChange();
    void moveList(double top);

    const Ref<ProductPresenter> presenter_;
    const Ref<AppStateController> appStateController_;
    // Receives `this` while the members below are not yet initialized and the constructor's body
    // has not run, so the coordinator's constructor must not call back into code that uses them.
    const Ref<VideoPlaybackCoordinator> videoPlaybackCoordinator_ = make<VideoPlaybackCoordinator>(this);
    const Ref<ProductTitleView> titleView_ = make<ProductTitleView>();
    // Not const and without an initial value, unlike the references above, so code that uses it
    // must allow for null.
    Ref<AppStateMachine> app_;
    PageAppearance appearance_;
    bool startedAsFlowPreview_ = false;
};

}  // namespace quellan
