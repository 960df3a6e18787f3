#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/controls/NavigationBar.h"

namespace ui {

class TapGestureRecognizer;

// A stack of pages under a bar. An empty one is normal.
class NavigationController : public ViewController {
public:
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
    bool hidesBarsOnTap() const { return hidesBarsOnTap_; }
    void setHidesBarsOnTap(bool hides);
    TapGestureRecognizer& barHideOnTapGestureRecognizer();

    void loadView() override;
    void viewDidLayoutSubviews() override;
    ScrollView* contentScrollView() override;
    Size preferredContentSize() const override;
    ViewController* childViewControllerForStatusBarStyle() override { return topViewController(); }

private:
    struct Change;  // a push, pop or exchange that is under way

    Ref<NavigationBar> bar_;
    std::vector<Ref<ViewController>> pages_;
    bool isNavigationBarHidden_ = false;
    bool hidesBarsOnTap_ = false;
    Ref<TapGestureRecognizer> barHideOnTapGestureRecognizer_;
    std::shared_ptr<Change> change_;
};

}  // namespace ui
