#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/controllers/Presentation.h"
#include "platform/controllers/StatusBar.h"
#include "platform/controllers/TransitionCoordinator.h"
#include "platform/controls/NavigationItem.h"
#include "platform/controls/TabBar.h"
#include "platform/views/View.h"

namespace ui {

class NavigationController;
class ScrollView;
class SplitViewController;
class TabBarController;

// One page. Its view is loaded once, when it is first asked for.
class ViewController : public Responder, public virtual TraitEnvironment {
public:
    ViewController();
    ~ViewController() override;

    // The root view.
    virtual void loadView();  // makes it and hands it to setView
    void setView(Ref<View> view);
    View& view() const;
    View* viewIfLoaded() const { return view_.get(); }
    bool isViewLoaded() const { return view_ != nullptr; }
    void loadViewIfNeeded();
    virtual void viewDidLoad() {}

    // Its life on the screen.
    virtual void viewWillAppear(bool animated);
    virtual void viewDidAppear(bool animated);
    virtual void viewWillDisappear(bool animated);
    virtual void viewDidDisappear(bool animated);
    bool isAppeared() const;
    virtual void viewWillLayoutSubviews() {}
    virtual void viewDidLayoutSubviews() {}
    virtual void viewSafeAreaInsetsDidChange() {}
    virtual void didReceiveMemoryWarning() {}

    // Traits and size. A new size arrives in this order: willTransition, viewWillTransition, bounds, traits, alongside.
    TraitCollection traitCollection() const override;
    virtual void willTransition(const TraitCollection& traits, TransitionCoordinator& coordinator);
    virtual void viewWillTransition(Size size, TransitionCoordinator& coordinator);
    virtual Size sizeForChild(ViewController& child, Size parentSize);
    void setOverrideTraits(std::optional<TraitCollection> traits, ViewController& child);
    TransitionCoordinator* transitionCoordinator() const;

    // What bars show of it.
    const std::optional<std::string>& title() const { return title_; }
    virtual void setTitle(std::optional<std::string> title);  // the navigation item's too
    NavigationItem& navigationItem();
    Ref<TabBarItem> tabBarItem();
    void setTabBarItem(Ref<TabBarItem> item);
    virtual bool isEditing() const { return isEditing_; }
    virtual void setEditing(bool editing, bool animated = false);
    Ref<BarButtonItem> editButtonItem();
    virtual Size preferredContentSize() const { return preferredContentSize_; }
    void setPreferredContentSize(Size size);

    // Containment.
    ViewController* parent() const { return parent_; }
    const std::vector<Ref<ViewController>>& children() const { return children_; }
    void addChild(Ref<ViewController> child);
    void removeFromParent();
    virtual void didMoveToParent(ViewController*) {}
    NavigationController* navigationController() const;  // the nearest above
    SplitViewController* splitViewController() const;
    TabBarController* tabBarController() const;

    // Bars and scrolling.
    virtual ScrollView* contentScrollView() { return nullptr; }
    virtual bool automaticallyAdjustsScrollViewInsets() const { return automaticallyAdjustsScrollViewInsets_; }
    virtual void setAutomaticallyAdjustsScrollViewInsets(bool adjusts);
    bool extendsUnderBars() const { return extendsUnderBars_; }
    void setExtendsUnderBars(bool extends);
    EdgeInsets barInsets() const { return barInsets_; }  // what a container's bars take from the page's safe area
    void setBarInsets(const EdgeInsets& insets);

    // Going on to other pages.
    void show(Ref<ViewController> page, Object* sender = nullptr);  // pushes where there is a stack, else presents
    void present(Ref<ViewController> page, bool animated, std::function<void()> completion = {});
    void dismiss(bool animated, std::function<void()> completion = {});  // what it presents, else its own presentation
    void dismissAnimated(bool animated);                                 // asked the other way round
    ViewController* presentedViewController() const;
    virtual ViewController* presentingViewController() const;
    ModalPresentationStyle modalPresentationStyle() const { return modalPresentationStyle_; }
    void setModalPresentationStyle(ModalPresentationStyle style);
    const Weak<TransitioningDelegate>& transitioningDelegate() const { return transitioningDelegate_; }
    void setTransitioningDelegate(Weak<TransitioningDelegate> delegate);
    PresentationController* presentationController() const;
    PopoverPresentationController* popoverPresentationController();

    // Status bar and orientation.
    virtual StatusBarStyle preferredStatusBarStyle() const { return StatusBarStyle::standard; }
    virtual bool prefersStatusBarHidden() const { return false; }
    virtual StatusBarAnimation preferredStatusBarUpdateAnimation() const { return StatusBarAnimation::fade; }
    virtual ViewController* childViewControllerForStatusBarStyle() { return nullptr; }
    virtual InterfaceOrientations supportedInterfaceOrientations() const;
    void updateStatusBarAppearance();

    Responder* nextResponder() override;

private:
    friend class AppearanceChange;  // the one place that tells pages of appearing and disappearing
    friend class PresentationRun;
    friend class View;
    friend class Window;
    struct Presenting;

    Ref<View> view_;
    ViewController* parent_ = nullptr;
    std::vector<Ref<ViewController>> children_;
    std::optional<std::string> title_;
    Ref<NavigationItem> navigationItem_;
    Ref<TabBarItem> tabBarItem_;
    Size preferredContentSize_;
    EdgeInsets barInsets_;
    bool isEditing_ = false;
    bool automaticallyAdjustsScrollViewInsets_ = true;
    bool extendsUnderBars_ = true;
    ModalPresentationStyle modalPresentationStyle_ = ModalPresentationStyle::fullScreen;
    Weak<TransitioningDelegate> transitioningDelegate_;
    TraitCollection traits_;
    std::optional<TraitCollection> overrideTraits_;
    std::unique_ptr<Presenting> presenting_;
};

}  // namespace ui
