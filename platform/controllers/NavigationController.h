#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/controls/NavigationBar.h"

namespace ui {

class TapGestureRecognizer;

// A stack of pages, possibly empty, with a navigation bar. Pages with extendsUnderBars() fill the view; their safe area
// excludes the bar. A large title collapses while the page's list scrolls; the safe area does not change with it.
class NavigationController : public ViewController {
public:
    static constexpr double transitionDuration = 0.35;

    explicit NavigationController(Ref<NavigationBar> bar = {});
    ~NavigationController() override;

    NavigationBar& navigationBar() const { return *bar_; }
    const std::vector<Ref<ViewController>>& viewControllers() const { return pages_; }
    void setViewControllers(std::vector<Ref<ViewController>> pages, bool animated = false);
    void push(Ref<ViewController> page, bool animated);
    Ref<ViewController> pop(bool animated);  // null and no-op if there is no previous page
    virtual std::vector<Ref<ViewController>> popToRoot(bool animated);
    ViewController* topViewController() const { return pages_.empty() ? nullptr : pages_.back().get(); }
    ViewController* visibleViewController() const;  // the presented page, else the top page

    bool isNavigationBarHidden() const { return isNavigationBarHidden_; }
    void setNavigationBarHidden(bool hidden, bool animated);
    bool hidesBarsOnTap() const;
    void setHidesBarsOnTap(bool hides);
    TapGestureRecognizer& barHideOnTapGestureRecognizer() const { return *barHideOnTap_; }
    double titleCollapseDistance(const ScrollView& list) const override;

    void loadView() override;
    void viewDidLayoutSubviews() override;
    TransitionCoordinator* transitionCoordinator() const override;
    ScrollView* contentScrollView() override;
    Size preferredContentSize() const override;
    ViewController* childViewControllerForStatusBarStyle() override { return topViewController(); }
    InterfaceOrientations supportedInterfaceOrientations() const override;

protected:
    void didRemoveChild(ViewController& child) override;

private:
    struct Change;  // a running transition from one page to another

    void showContent() override;
    void showTopPage(bool animated, bool goesBack);
    void placeTopPage();
    void slide(bool goesBack);
    void finishChange();
    void finishEarly();
    void showBarItems();
    void layOutBar();
    Size barSize() const;  // with an expanded large title
    ScrollView* listUnderBar() const;
    void followScrolling();
    void snapLargeTitle(ScrollView& list);
    void layOutShownPage();

    Ref<NavigationBar> bar_;
    std::vector<Ref<ViewController>> pages_;
    std::vector<Ref<ViewController>> removedPages_;  // popped, but children until they have disappeared
    Ref<ViewController> shownPage_;  // the page whose view is inserted: the top page while the stack is visible
    std::shared_ptr<Change> change_;
    bool isPlacingPage_ = false;
    bool isNavigationBarHidden_ = false;
    bool isListDragged_ = false;  // dragged or decelerating
    Subscription layout_;
    Ref<TapGestureRecognizer> barHideOnTap_;
};

}  // namespace ui
