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

// A page. Its view is loaded at the first call of view().
class ViewController : public Responder, public virtual TraitEnvironment, public virtual ScrollViewPage {
public:
    ViewController();
    ~ViewController() override;

    // The root view. It is as large as the window until a container sets its frame.
    virtual void loadView();  // must create the view and pass it to setView()
    void setView(Ref<View> view);
    View& view() const;
    View* viewIfLoaded() const { return view_.get(); }
    bool isViewLoaded() const { return view_ != nullptr; }
    void loadViewIfNeeded();
    virtual void viewDidLoad() {}

    // Appearance, layout and memory.
    virtual void viewWillAppear(bool animated) {}
    virtual void viewDidAppear(bool animated) {}
    virtual void viewWillDisappear(bool animated) {}
    virtual void viewDidDisappear(bool animated) {}
    bool isAppeared() const { return appearance_ == Appearance::appeared; }
    virtual void viewWillLayoutSubviews() {}
    virtual void viewDidLayoutSubviews() {}
    virtual void viewSafeAreaInsetsDidChange() {}
    virtual void didReceiveMemoryWarning() {}  // called on all pages of all windows, visible or not

    // Traits and size. Order of a change: willTransition(), viewWillTransition(), new bounds,
    // traitCollectionDidChange(), the coordinator's blocks, its completions. Overrides of the first two must call the
    // base class, which notifies the children.
    TraitCollection traitCollection() const override { return traits_; }
    virtual void willTransition(const TraitCollection& traits, TransitionCoordinator& coordinator);
    virtual void viewWillTransition(Size size, TransitionCoordinator& coordinator);
    virtual Size sizeForChild(ViewController& child, Size parentSize) { return parentSize; }
    void setOverrideTraits(std::optional<TraitCollection> traits, ViewController& child);
    virtual TransitionCoordinator* transitionCoordinator() const;  // null unless the page is in an animated change

    // Bar items, editing and preferred size.
    const std::optional<std::string>& title() const { return title_; }
    virtual void setTitle(std::optional<std::string> title);  // also sets the title of navigationItem()
    NavigationItem& navigationItem();
    Ref<TabBarItem> tabBarItem();  // without an item of its own, the page shares one with its navigation stack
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
    NavigationController* navigationController() const;  // the nearest ancestor of this type, else null
    SplitViewController* splitViewController() const;
    TabBarController* tabBarController() const;

    // Bars and scrolling.
    virtual ScrollView* contentScrollView() { return nullptr; }  // the main list, which gets insets for bars
    virtual bool automaticallyAdjustsScrollViewInsets() const { return automaticallyAdjustsScrollViewInsets_; }
    virtual void setAutomaticallyAdjustsScrollViewInsets(bool adjusts);
    bool keepsClearOfBars(const ScrollView& list) const override;
    double titleCollapseDistance(const ScrollView& list) const override;
    bool extendsUnderBars() const { return extendsUnderBars_; }
    void setExtendsUnderBars(bool extends);
    EdgeInsets barInsets() const { return barInsets_; }  // the part of the safe area insets due to a container's bars
    void setBarInsets(const EdgeInsets& insets);

    // Presentation.
    void show(Ref<ViewController> page, Object* sender = nullptr);  // pushes onto the navigation stack, else presents
    void present(Ref<ViewController> page, bool animated, std::function<void()> completion = {});
    void dismiss(bool animated, std::function<void()> completion = {});  // the presented page, else this page
    void dismissAnimated(bool animated);  // this page if presented, else the presented page
    // Runs `handler` when the page has been removed for good, after the handler of the button that closed it.
    void whenClosed(std::function<void()> handler) { closeHandlers_.push_back(std::move(handler)); }
    ViewController* presentedViewController() const;
    virtual ViewController* presentingViewController() const;
    ModalPresentationStyle modalPresentationStyle() const { return modalPresentationStyle_; }
    void setModalPresentationStyle(ModalPresentationStyle style) { modalPresentationStyle_ = style; }
    const Weak<TransitioningDelegate>& transitioningDelegate() const { return transitioningDelegate_; }
    void setTransitioningDelegate(Weak<TransitioningDelegate> delegate) {
        transitioningDelegate_ = std::move(delegate);
    }
    PresentationController* presentationController() const;  // of the presentation that contains the page
    virtual PopoverPresentationController* popoverPresentationController();  // null unless a popover or an action sheet

    // Status bar and orientation.
    virtual StatusBarStyle preferredStatusBarStyle() const { return StatusBarStyle::standard; }
    virtual bool prefersStatusBarHidden() const { return false; }
    virtual StatusBarAnimation preferredStatusBarUpdateAnimation() const { return StatusBarAnimation::fade; }
    virtual ViewController* childViewControllerForStatusBarStyle() { return nullptr; }
    virtual InterfaceOrientations supportedInterfaceOrientations() const;
    void updateStatusBarAppearance();

    Responder* nextResponder() override;

protected:
    void preferredContentSizeDidChange();  // call after a change: popovers and dialogs are resized

    // Creates the controller for modalPresentationStyle(). Not called if the TransitioningDelegate has returned one.
    virtual Ref<PresentationController> makePresentationController(ViewController& presenter);

    // For containers.
    bool isOnScreen() const { return view_ && view_->isOnScreen(); }  // whether the view is in a visible window
    bool showsContent() const;  // whether the page is on screen, appearing or disappearing
    void addChildren(const std::vector<Ref<ViewController>>& pages);  // adds new children and calls didMoveToParent()
    void removeViewOf(const Ref<ViewController>& page);               // no-op for null and for a view in another page
    // Removes the children in `former` that are not in `current`, and their views. Pages that already have another
    // parent stay there.
    void removeFormerPages(const std::vector<Ref<ViewController>>& former,
                           const std::vector<Ref<ViewController>>& current);

    // Called when a child was removed or has moved to another parent. children() no longer contains it.
    virtual void didRemoveChild(ViewController& child) {}
    virtual TraitCollection traitsForChild(const ViewController& child, const TraitCollection& own) const;

private:
    friend class AppearanceChange;
    friend class PresentationRun;
    friend class Preview;
    friend class View;
    friend class Window;

    // For containers. Called even if a subclass overrides the public callbacks without calling the base class.
    virtual void showContent() {}  // after viewWillAppear() and with new traits: inserts the visible children's views
    virtual void adoptTraits() {}  // called for new traits or a new window, before traitCollectionDidChange()

    bool isVisible() const { return appearance_ == Appearance::appearing || appearance_ == Appearance::appeared; }
    bool isHiddenByPresentation() const;  // whether the view is removed below a full-screen page
    void notifyOfLowMemory();
    void endDisplayIfLeft();
    void endDisplay();
    void callCloseHandlers();

    ViewController* surroundingPage() const;  // the page whose view contains this page's view, else null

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
    Window* window_ = nullptr;  // the window whose root page this is, else null
    ViewController* parent_ = nullptr;
    std::vector<Ref<ViewController>> children_;

    Ref<PresentationRun> presentation_;      // of the page that this page presents, else null
    Weak<PresentationRun> ownPresentation_;  // of this page, from the call of present() on
    Weak<ViewController> presenter_;         // null unless this page is presented
    std::vector<Ref<PresentationRun>> waitingPresentations_;
    std::vector<std::function<void()>> closeHandlers_;  // see whenClosed()
    Ref<PopoverPresentationController> popover_;

    TraitCollection traits_;
    std::optional<TraitCollection> overrideTraits_;
    Appearance appearance_ = Appearance::disappeared;
    bool isAnimated_ = false;       // whether the last appearance change was animated
    bool isInChange_ = false;       // a running AppearanceChange sends the callbacks, not the view's window
    bool hasBeenInWindow_ = false;  // until then, traitCollectionDidChange() is not called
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
