#pragma once

#include <climits>

#include "platform/controllers/ViewController.h"

namespace ui {

class TabBarController;

// Called for taps alone.
class TabBarControllerDelegate {
public:
    virtual ~TabBarControllerDelegate() = default;

    virtual bool shouldSelect(TabBarController&, ViewController&) { return true; }
    virtual void didSelect(TabBarController&, ViewController&) {}
};

// Tabs, and perhaps one page over them that belongs to none.
class TabBarController : public ViewController {
public:
    static constexpr int transientIndex = INT_MAX;  // the selected index while the transient page is up

    TabBarController();
    ~TabBarController() override;

    TabBar& tabBar() const { return *tabBar_; }
    const std::vector<Ref<ViewController>>& viewControllers() const { return pages_; }
    void setViewControllers(std::vector<Ref<ViewController>> pages);
    int selectedIndex() const;
    void setSelectedIndex(int index);
    ViewController* selectedViewController() const;
    void setSelectedViewController(ViewController* page);
    void setTransientViewController(Ref<ViewController> page, bool animated);
    const Weak<TabBarControllerDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<TabBarControllerDelegate> delegate) { delegate_ = std::move(delegate); }

    void loadView() override;
    void viewDidLayoutSubviews() override;
    ScrollView* contentScrollView() override;
    ViewController* childViewControllerForStatusBarStyle() override { return selectedViewController(); }

private:
    void showSelectedPage(bool animated);

    Ref<TabBar> tabBar_;
    std::vector<Ref<ViewController>> pages_;
    int selectedIndex_ = 0;
    Ref<ViewController> transientPage_;
    Weak<TabBarControllerDelegate> delegate_;
};

}  // namespace ui
