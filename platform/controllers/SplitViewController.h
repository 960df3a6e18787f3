#pragma once

#include "platform/controllers/ViewController.h"

namespace ui {

class SplitViewController;

class SplitViewControllerDelegate {
public:
    virtual ~SplitViewControllerDelegate() = default;

    // Called when the columns collapse. The secondary one is then hidden, so the delegate can move its pages to the
    // primary one. The result is ignored.
    virtual bool collapse(SplitViewController& split, ViewController& secondary, ViewController& primary) {
        return false;
    }

    // Called when the columns expand. Returns the new secondary page, or null to keep the current one.
    virtual Ref<ViewController> separate(SplitViewController& split, ViewController& primary) { return {}; }
};

// Shows two pages as columns, and only the primary one in a compact window.
class SplitViewController : public ViewController {
public:
    static constexpr double primaryWidth = 320;

    SplitViewController();

    const std::vector<Ref<ViewController>>& viewControllers() const { return pages_; }  // primary, secondary
    void setViewControllers(std::vector<Ref<ViewController>> pages);
    bool isCollapsed() const { return isCollapsedWith(traitCollection()); }  // valid before the view is loaded
    const Weak<SplitViewControllerDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<SplitViewControllerDelegate> delegate) { delegate_ = std::move(delegate); }

    void loadView() override;
    void viewDidLayoutSubviews() override;
    void willTransition(const TraitCollection& traits, TransitionCoordinator& coordinator) override;
    Size sizeForChild(ViewController& child, Size parentSize) override;
    ScrollView* contentScrollView() override;
    ViewController* childViewControllerForStatusBarStyle() override { return mainPage(); }

protected:
    void didRemoveChild(ViewController& child) override;
    TraitCollection traitsForChild(const ViewController& child, const TraitCollection& own) const override;

private:
    static bool isCollapsedWith(const TraitCollection& traits) {
        return traits.horizontalSizeClass != SizeClass::regular;
    }

    void adoptTraits() override;
    void showContent() override;
    bool isColumn(const ViewController& page) const;  // whether its view is a direct subview
    void layOutColumns();
    ViewController* mainPage() const;
    Rect frameOf(const ViewController& page, Size size, bool isCollapsed) const;

    std::vector<Ref<ViewController>> pages_;
    bool wasCollapsed_ = false;                  // the last state that the delegate was notified of
    std::optional<TraitCollection> nextTraits_;  // the new traits, from willTransition() until they apply
    Weak<SplitViewControllerDelegate> delegate_;
    Ref<View> divider_;
};

}  // namespace ui
