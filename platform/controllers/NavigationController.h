#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/controls/NavigationBar.h"

namespace ui {

class TapGestureRecognizer;

// A stack of pages under a bar. An empty one is normal. Each page fills the whole view; what the bar covers arrives as
// its safe area. A large title moves away with the page's list, and the bar gets lower; the safe area stays as it is.
class NavigationController : public ViewController {
public:
    static constexpr double transitionDuration = 0.35;

    explicit NavigationController(Ref<NavigationBar> bar = {});
    ~NavigationController() override;

    NavigationBar& navigationBar() const { return *bar_; }
    const std::vector<Ref<ViewController>>& viewControllers() const { return pages_; }
    void setViewControllers(std::vector<Ref<ViewController>> pages, bool animated = false);
    void push(Ref<ViewController> page, bool animated);
    Ref<ViewController> pop(bool animated);  // none at the root
    virtual std::vector<Ref<ViewController>> popToRoot(bool animated);
    ViewController* topViewController() const { return pages_.empty() ? nullptr : pages_.back().get(); }
    ViewController* visibleViewController() const;  // the top page, or what it presents

    bool isNavigationBarHidden() const { return isNavigationBarHidden_; }
    void setNavigationBarHidden(bool hidden, bool animated);
    bool hidesBarsOnTap() const;
    void setHidesBarsOnTap(bool hides);
    TapGestureRecognizer& barHideOnTapGestureRecognizer() const { return *barHideOnTap_; }
    double wayOfTitleOver(const ScrollView& list) const override;

    void loadView() override;
    void viewDidLayoutSubviews() override;
    TransitionCoordinator* transitionCoordinator() const override;
    ScrollView* contentScrollView() override;
    Size preferredContentSize() const override;
    ViewController* childViewControllerForStatusBarStyle() override { return topViewController(); }
    InterfaceOrientations supportedInterfaceOrientations() const override;

protected:
    void didLoseChild(ViewController& child) override;

private:
    struct Change;  // of the page that is shown, under way

    void showContent() override;
    void showTopPage(bool animated, bool goesBack);
    void placeTopPage();
    void slide(bool goesBack);
    void finishChange();
    void finishEarly();
    void showBarItems();
    void layOutBar();
    Size barSize() const;  // with the whole large title
    ScrollView* listUnderBar() const;
    void followList();
    void bringTitleToRest(ScrollView& list);
    void layOutShownPage();

    Ref<NavigationBar> bar_;
    std::vector<Ref<ViewController>> pages_;
    std::vector<Ref<ViewController>> leftPages_;  // out of the stack, and children until they have disappeared
    Ref<ViewController> shownPage_;  // whose view is in place: the top one, as soon as the stack is on the screen
    std::shared_ptr<Change> change_;
    bool isPlacingPage_ = false;
    bool isNavigationBarHidden_ = false;
    bool isListDragged_ = false;  // or still moving from that
    Subscription layout_;
    Ref<TapGestureRecognizer> barHideOnTap_;
};

}  // namespace ui
