#pragma once

#include "kit/models/Artwork.h"
#include "platform/base/MainQueue.h"
#include "quellan/shelves/StoreCollectionViewController.h"

namespace quellan {

class UberHeaderView;
class UberScrollCoordinator;

// A list page with an optional header image, the "uber", which extends behind the transparent navigation bar. Without
// an image, it is an ordinary page with a large title.
class UberedCollectionViewController : public StoreCollectionViewController {
public:
    ~UberedCollectionViewController() override;

    const Ref<Artwork>& uber() const { return uber_; }
    void setUber(Ref<Artwork> artwork);
    double currentUberHeight() const;  // the header's height, 0 without a header

    void setOverlayView(Ref<ui::View> view) override;
    bool prefersLargeTitleInNavigationBar() const override { return !uberHeaderView_; }  // else the header displays it
    void displayAccessoryView(Ref<ui::View> view) override;
    ui::StatusBarStyle preferredStatusBarStyle() const override { return statusBarStyle_; }

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void viewDidAppear(bool animated) override;
    void viewWillDisappear(bool animated) override;
    void didMoveToParent(ui::ViewController* parent) override;
    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override;
    void viewDidLayoutSubviews() override;
    void viewSafeAreaInsetsDidChange() override;

    void didScroll(ui::ScrollView& list) override;
    void willEndDragging(ui::ScrollView& list, ui::Point velocity, ui::Point& target) override;

protected:
    UberedCollectionViewController(Ref<ui::CollectionViewLayout> layout, Ref<BasePresenter> presenter,
                                   Ref<ArtworkLoader> artworkLoader);

    const Ref<UberScrollCoordinator>& uberScrollCoordinator() const { return uberScrollCoordinator_; }
    void invalidateContentInsets();  // calls adjustContentInsets() in the next layout pass
    virtual void adjustContentInsets();

private:
    void makeHeader();
    void removeHeader();
    void showUber();
    void fetchUber();
    void showRefreshControl();
    void attachNavigationBar();
    void followStatusBar(double backgroundOpacity, double velocity);

    Ref<Artwork> uber_;
    Ref<UberHeaderView> uberHeaderView_;  // null without an uber, as is uberScrollCoordinator_
    Ref<UberScrollCoordinator> uberScrollCoordinator_;
    std::optional<double> fetchedWidth_;  // the widest page that the requested image can fill
    Ref<ui::Task> lateScroll_;
    ui::StatusBarStyle statusBarStyle_ = ui::StatusBarStyle::standard;
    bool isInFront_ = false;  // also while this page presents another page
    bool areContentInsetsInvalid_ = false;
};

}  // namespace quellan
