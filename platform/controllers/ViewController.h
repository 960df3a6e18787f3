#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/controllers/AppearanceChange.h"
#include "platform/controllers/FrontPage.h"
#include "platform/controllers/PopoverPresentation.h"
#include "platform/controllers/Presentation.h"
#include "platform/controllers/StatusBar.h"
#include "platform/controllers/TransitionCoordinator.h"
#include "platform/controls/NavigationItem.h"
#include "platform/controls/TabBar.h"
#include "platform/lists/ScrollView.h"
#include "platform/views/View.h"

namespace ui {

class NavigationController;
class PresentationRun;
class SplitViewController;
class TabBarController;

// One page. Its view is loaded once, when it is first asked for.
class ViewController : public Responder, public virtual TraitEnvironment, public virtual ScrollViewPage {
public:
    ViewController();
    ~ViewController() override;

    // The root view. Until it is placed it is as large as the window.
    virtual void loadView();  // makes it and hands it to setView
    void setView(Ref<View> view);
    View& view() const;
    View* viewIfLoaded() const { return view_.get(); }
    bool isViewLoaded() const { return view_ != nullptr; }
    void loadViewIfNeeded();
    virtual void viewDidLoad() {}

    // Its life on the screen, told by AppearanceChange.
    virtual void viewWillAppear(bool animated) {}
    virtual void viewDidAppear(bool animated) {}
    virtual void viewWillDisappear(bool animated) {}
    virtual void viewDidDisappear(bool animated) {}
    bool isAppeared() const { return appearance_ == Appearance::shown; }
    virtual void viewWillLayoutSubviews() {}
    virtual void viewDidLayoutSubviews() {}
    virtual void viewSafeAreaInsetsDidChange() {}
    virtual void didReceiveMemoryWarning() {}  // every page of a window, shown or not

    // Traits and size. They change in this order: willTransition, viewWillTransition, bounds, traitCollectionDidChange,
    // what was to run alongside, completions. The first two reach all children by the base class's version.
    TraitCollection traitCollection() const override { return traits_; }
    virtual void willTransition(const TraitCollection& traits, TransitionCoordinator& coordinator);
    virtual void viewWillTransition(Size size, TransitionCoordinator& coordinator);
    virtual Size sizeForChild(ViewController& child, Size parentSize) { return parentSize; }
    void setOverrideTraits(std::optional<TraitCollection> traits, ViewController& child);
    virtual TransitionCoordinator* transitionCoordinator() const;  // of the animated change of pages it is part of

    // What bars show of it.
    const std::optional<std::string>& title() const { return title_; }
    virtual void setTitle(std::optional<std::string> title);  // the navigation item's too
    NavigationItem& navigationItem();
    Ref<TabBarItem> tabBarItem();  // its own, else that of the page or stack it is shown with
    void setTabBarItem(Ref<TabBarItem> item) { tabBarItem_ = std::move(item); }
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
    virtual void didMoveToParent(ViewController* parent) {}
    NavigationController* navigationController() const;  // the nearest above
    SplitViewController* splitViewController() const;
    TabBarController* tabBarController() const;

    // Bars and scrolling.
    virtual ScrollView* contentScrollView() { return nullptr; }  // the one that keeps clear of bars
    virtual bool automaticallyAdjustsScrollViewInsets() const { return automaticallyAdjustsScrollViewInsets_; }
    virtual void setAutomaticallyAdjustsScrollViewInsets(bool adjusts);
    bool keepsClearOfBars(const ScrollView& list) const override;
    double wayOfTitleOver(const ScrollView& list) const override;
    bool extendsUnderBars() const { return extendsUnderBars_; }
    void setExtendsUnderBars(bool extends);
    EdgeInsets barInsets() const { return barInsets_; }  // what a container's bars take from the page's safe area
    void setBarInsets(const EdgeInsets& insets);

    // Going on to other pages.
    void show(Ref<ViewController> page, Object* sender = nullptr);  // pushes where there is a stack, else presents
    void present(Ref<ViewController> page, bool animated, std::function<void()> completion = {});
    void dismiss(bool animated, std::function<void()> completion = {});  // what it presents, else its own presentation
    void dismissAnimated(bool animated);                                 // asked the other way round
    // Runs once the page has gone, after the handler of the button that closed it. So others can wait for it.
    void whenGone(std::function<void()> handler) { waiting_.push_back(std::move(handler)); }
    ViewController* presentedViewController() const;
    virtual ViewController* presentingViewController() const;
    ModalPresentationStyle modalPresentationStyle() const { return modalPresentationStyle_; }
    void setModalPresentationStyle(ModalPresentationStyle style) { modalPresentationStyle_ = style; }
    const Weak<TransitioningDelegate>& transitioningDelegate() const { return transitioningDelegate_; }
    void setTransitioningDelegate(Weak<TransitioningDelegate> delegate) {
        transitioningDelegate_ = std::move(delegate);
    }
    PresentationController* presentationController() const;                  // of the presentation that it is part of
    virtual PopoverPresentationController* popoverPresentationController();  // as soon as its style is popover

    // Status bar and orientation.
    virtual StatusBarStyle preferredStatusBarStyle() const { return StatusBarStyle::standard; }
    virtual bool prefersStatusBarHidden() const { return false; }
    virtual StatusBarAnimation preferredStatusBarUpdateAnimation() const { return StatusBarAnimation::fade; }
    virtual ViewController* childViewControllerForStatusBarStyle() { return nullptr; }
    virtual InterfaceOrientations supportedInterfaceOrientations() const;
    void updateStatusBarAppearance();

    Responder* nextResponder() override;

protected:
    void preferredContentSizeDidChange();  // a popover or dialog follows

    // How it is presented, unless a delegate says so. The base goes by the style.
    virtual Ref<PresentationController> makePresentationController(ViewController& presenter);

    // For containers.
    bool isOnScreen() const { return view_ && view_->isOnScreen(); }  // its view, in a visible window
    bool showsContent() const;  // it is on the screen, coming there or leaving, and so are the pages it shows
    void takeIn(const std::vector<Ref<ViewController>>& pages);  // adds and tells those that are not here yet
    void removeViewOf(const Ref<ViewController>& page);  // no-op for null, and if the view is inside another page's
    // Removes the former pages that are not among the current ones, and their views. Those that have another parent by
    // now stay there.
    void removeFormerPages(const std::vector<Ref<ViewController>>& former,
                           const std::vector<Ref<ViewController>>& current);

    // A page that goes to another parent is gone from the list of children when this is called.
    virtual void didLoseChild(ViewController& child) {}
    virtual TraitCollection traitsForChild(const ViewController& child, const TraitCollection& own) const;

private:
    friend class AppearanceChange;
    friend class PresentationRun;
    friend class Preview;
    friend class View;
    friend class Window;

    // What containers do at these moments whatever their subclasses do with the calls above.
    virtual void showContent() {}  // after will-appear and with new traits: puts the pages it shows in their places
    virtual void adoptTraits() {}  // with new traits and in a new window, before anybody hears of them

    bool isInSight() const { return appearance_ == Appearance::arriving || appearance_ == Appearance::shown; }
    bool isHiddenByPresentation() const;  // a full-screen page has taken its view away
    void tellOfLowMemory();
    void endDisplayIfLeft();
    void endDisplay();
    void tellWaiting();

    ViewController* surroundingPage() const;  // whose view contains this page's view; null if there is none

    // Resizes a presented or previewed page, in the order given under "Traits and size". `place` sets the new frame.
    // `windowChange` is the coordinator of the window's own change if that is the cause, else null.
    void changeSize(Size size, const TraitCollection& traits, TransitionCoordinator* windowChange,
                    const std::function<void()>& place);
    void overrideTraits(std::optional<TraitCollection> traits);
    void joinTraits(const TraitCollection& traits);
    void startWith(const TraitCollection& traits);
    void inheritTraits(const TraitCollection& surroundings);
    void takeTraits(const TraitCollection& traits);

    Ref<View> view_;
    Window* window_ = nullptr;  // whose page it is
    ViewController* parent_ = nullptr;
    std::vector<Ref<ViewController>> children_;

    Ref<PresentationRun> presentation_;      // of the page that it presents
    Weak<PresentationRun> ownPresentation_;  // from the call that asks for it on
    Weak<ViewController> presenter_;         // while it is itself the presented one
    std::vector<Ref<PresentationRun>> waitingPresentations_;
    std::vector<std::function<void()>> waiting_;  // for it to be gone
    Ref<PopoverPresentationController> popover_;

    TraitCollection traits_;
    std::optional<TraitCollection> overrideTraits_;
    Appearance appearance_ = Appearance::gone;
    bool isAnimated_ = false;       // the change that it was last told of
    bool isGuided_ = false;         // by an AppearanceChange, however its view comes and goes
    bool hasBeenInWindow_ = false;  // before that it has not been told of any traits
    Ref<TransitionCoordinator> coordinator_;

    std::optional<std::string> title_;
    Ref<NavigationItem> navigationItem_;
    Ref<TabBarItem> tabBarItem_;
    Ref<BarButtonItem> editButtonItem_;
    Size preferredContentSize_;
    EdgeInsets barInsets_;
    bool isEditing_ = false;
    bool automaticallyAdjustsScrollViewInsets_ = true;
    bool extendsUnderBars_ = true;
    ModalPresentationStyle modalPresentationStyle_ = ModalPresentationStyle::fullScreen;
    Weak<TransitioningDelegate> transitioningDelegate_;
};

}  // namespace ui
