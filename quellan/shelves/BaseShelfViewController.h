/*
 * Extends the shelf page with pagination, video playback and tracking of the page's appearance.
 * The presenter drives it through the PagePresenterView methods, while the list reports scrolling
 * through the delegate methods. Both paths meet in the coordinators that the page owns, which
 * subclasses share.
 */
#pragma once

#include "kit/presenters/BaseShelfPresenter.h"
#include "quellan/shelves/InfiniteScrollCoordinator.h"
#include "quellan/shelves/PageAppearance.h"
#include "quellan/shelves/ShelfPageViewController.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace quellan {

// A store page that shows its presenter's shelves and loads more of them as the user scrolls.
class BaseShelfViewController : public ShelfPageViewController,
                                public virtual PagePresenterView,
                                public virtual VideoPlaybackCoordinatorProvider {
public:
    void viewDidLoad() override;
    void viewDidAppear(bool animated) override;
    void viewWillDisappear(bool animated) override;

    // Gives other code the page's one coordinator, the same that receives didScroll().
    Ref<VideoPlaybackCoordinator> videoPlaybackCoordinator() const override { return videoPlaybackCoordinator_; }

    void hideLoading() override;
    void showUpdateError(const Ref<ui::Error>& error) override;
    void reloadData() override;
    void showNextPageLoading() override;
    void hideNextPageLoading() override;
    void showNextPageError(const Ref<ui::Error>& error) override;

    void didScroll(ui::ScrollView& list) override;
    void willBeginDecelerating(ui::ScrollView& list) override;
    void didEndDecelerating(ui::ScrollView& list) override;

protected:
    // dataSource must use the same presenter.
    BaseShelfViewController(Ref<BaseShelfPresenter> presenter, Ref<ArtworkLoader> artworkLoader,
                            Ref<ShelfDataSource> dataSource);

    // The first separator stays visible only on pages with an uber.
    bool hidesFirstSeparator() const override { return !uber(); }
    // Lets subclasses add scroll coordinators of their own next to the one for infinite scrolling.
    ScrollViewDelegateCoordinator& scrollViewDelegateCoordinator() const { return *scrollViewDelegateCoordinator_; }

private:
    void showFooter(bool isPreparingNextPage);
    // Runs after each reload once the new content has been laid out.
    void didLayOutContent(CollectionViewTableFlowLayout& layout);

    // Members are initialized in the order of declaration: appearance_ needs the two above it, and
    // infiniteScrollCoordinator_ needs presenter_, so keep this order.
    const Ref<BaseShelfPresenter> presenter_;
    const Ref<VideoPlaybackCoordinator> videoPlaybackCoordinator_;
    PageAppearance appearance_;
    const Ref<ScrollViewDelegateCoordinator> scrollViewDelegateCoordinator_;
    const Ref<InfiniteScrollCoordinator> infiniteScrollCoordinator_;
};

}  // namespace quellan
