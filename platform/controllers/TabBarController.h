#pragma once

#include <climits>

#include "platform/controllers/ViewController.h"

namespace ui {

class TabBarController;

// Called when the user taps a tab, not when code selects one.
class TabBarControllerDelegate {
public:
    virtual ~TabBarControllerDelegate() = default;

    virtual bool shouldSelect(TabBarController& tabs, ViewController& page) { return true; }
    virtual void didSelect(TabBarController& tabs, ViewController& page) {}
};

// Shows the page of the selected tab, or a transient page that belongs to no tab.
class TabBarController : public ViewController {
public:
    static constexpr int transientIndex = INT_MAX;  // selectedIndex() while a transient page is shown

    TabBarController();
    ~TabBarController() override;

    TabBar& tabBar() const { return *tabBar_; }
    const std::vector<Ref<ViewController>>& viewControllers() const { return pages_; }
    void setViewControllers(std::vector<Ref<ViewController>> pages);
    int selectedIndex() const { return transientPage_ ? transientIndex : tabIndex_; }
    void setSelectedIndex(int index);  // no-op if there is no such tab
    ViewController* selectedViewController() const;
    void setSelectedViewController(ViewController* page);
    void setTransientViewController(Ref<ViewController> page, bool animated);  // null: shows the selected tab again
    const Weak<TabBarControllerDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<TabBarControllerDelegate> delegate) { delegate_ = std::move(delegate); }

    void loadView() override;
    void viewDidLayoutSubviews() override;
    ScrollView* contentScrollView() override;
    ViewController* childViewControllerForStatusBarStyle() override { return selectedViewController(); }
    InterfaceOrientations supportedInterfaceOrientations() const override;

protected:
    void didRemoveChild(ViewController& child) override;
    virtual double heightOfBars() const { return TabBar::height; }  // override it to add the height of other bars

private:
    static constexpr double pageFadeDuration = 0.25;

    ViewController* tabPage() const;
    void tabTapped(int index);
    void select(int index, Ref<ViewController> transientPage, bool animated);
    void showContent() override;
    void showSelectedPage(bool animated);
    void exchangeShownPage();
    void layOutShownPage();

    Ref<View> pageArea_;
    Ref<TabBar> tabBar_;
    std::vector<Ref<ViewController>> pages_;
    int tabIndex_ = 0;
    Ref<ViewController> transientPage_;
    Ref<ViewController> shownPage_;  // the page whose view is inserted: the selected page while the tabs are visible
    bool isExchangingPages_ = false;
    Weak<TabBarControllerDelegate> delegate_;
};

}  // namespace ui
