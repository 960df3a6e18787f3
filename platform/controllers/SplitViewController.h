#pragma once

#include "platform/controllers/ViewController.h"

namespace ui {

class SplitViewController;

class SplitViewControllerDelegate {
public:
    virtual ~SplitViewControllerDelegate() = default;

    // True: the delegate has put the secondary page where it belongs.
    virtual bool collapse(SplitViewController& split, ViewController& secondary, ViewController& primary) {
        return false;
    }

    // The secondary page from now on; none: the one there is.
    virtual Ref<ViewController> separate(SplitViewController& split, ViewController& primary) { return {}; }
};

// Two columns that fold into one, the primary, where there is no room for both.
class SplitViewController : public ViewController {
public:
    static constexpr double primaryWidth = 320;

    SplitViewController();

    const std::vector<Ref<ViewController>>& viewControllers() const { return pages_; }  // primary, secondary
    void setViewControllers(std::vector<Ref<ViewController>> pages);
    bool isCollapsed() const { return isCollapsedWith(traitCollection()); }  // right from creation on
    const Weak<SplitViewControllerDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<SplitViewControllerDelegate> delegate) { delegate_ = std::move(delegate); }

    void loadView() override;
    void viewDidLayoutSubviews() override;
    void willTransition(const TraitCollection& traits, TransitionCoordinator& coordinator) override;
    Size sizeForChild(ViewController& child, Size parentSize) override;
    ScrollView* contentScrollView() override;
    ViewController* childViewControllerForStatusBarStyle() override { return mainPage(); }  // it lies under the clock

protected:
    void didLoseChild(ViewController& child) override;
    TraitCollection traitsForChild(const ViewController& child, const TraitCollection& own) const override;

private:
    static bool isCollapsedWith(const TraitCollection& traits) {
        return traits.horizontalSizeClass != SizeClass::regular;
    }

    void adoptTraits() override;
    void showContent() override;
    bool isColumn(const ViewController& page) const;  // shown as one
    void layOutColumns();
    ViewController* mainPage() const;
    Rect frameOf(const ViewController& page, Size size, bool isCollapsed) const;

    std::vector<Ref<ViewController>> pages_;
    bool isFolded_ = false;                // what the delegate was last told
    std::optional<TraitCollection> next_;  // while a change of traits is coming
    Weak<SplitViewControllerDelegate> delegate_;
    Ref<View> divider_;
};

}  // namespace ui
