#pragma once

#include "kit/models/Artwork.h"
#include "platform/base/MainQueue.h"
#include "quellan/shelves/StoreCollectionViewController.h"

namespace quellan {

class UberHeaderView;
class UberScrollCoordinator;

// A page that can open with a large picture, which reaches up behind a clear navigation bar. Without one it is an
// ordinary page with a large title.
class UberedCollectionViewController : public StoreCollectionViewController {
public:
    ~UberedCollectionViewController() override;

    const Ref<Artwork>& uber() const { return uber_; }
    void setUber(Ref<Artwork> artwork);
    double currentUberHeight() const;  // of the header, 0 without one

    void setOverlayView(Ref<ui::View> view) override;
    bool prefersLargeTitleInNavigationBar() const override { return !uberHeaderView_; }  // the header shows it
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
    void invalidateContentInsets();  // they are computed in the next layout pass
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
    Ref<UberHeaderView> uberHeaderView_;  // both or none
    Ref<UberScrollCoordinator> uberScrollCoordinator_;
    std::optional<double> fetchedWidth_;  // of the page that the picture is large enough for
    Ref<ui::Task> lateScroll_;
    ui::StatusBarStyle statusBarStyle_ = ui::StatusBarStyle::standard;
    bool isInFront_ = false;  // also under a page that it presents
    bool areContentInsetsInvalid_ = false;
};

}  // namespace quellan
