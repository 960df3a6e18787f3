#pragma once

#include "platform/controllers/ViewController.h"

namespace ui {

class SplitViewController;

class SplitViewControllerDelegate {
public:
    virtual ~SplitViewControllerDelegate() = default;

    // True: the delegate has put the secondary page where it belongs.
    virtual bool collapse(SplitViewController&, ViewController& /*secondary*/, ViewController& /*primary*/) {
        return false;
    }
    virtual Ref<ViewController> separate(SplitViewController&, ViewController& /*primary*/) { return {}; }
};

// Two columns that fold into one in a compact window.
class SplitViewController : public ViewController {
public:
    static constexpr double primaryWidth = 320;

    SplitViewController();

    const std::vector<Ref<ViewController>>& viewControllers() const { return pages_; }  // primary, secondary
    void setViewControllers(std::vector<Ref<ViewController>> pages);
    bool isCollapsed() const;  // right from creation on
    const Weak<SplitViewControllerDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<SplitViewControllerDelegate> delegate) { delegate_ = std::move(delegate); }

    void loadView() override;
    void viewDidLayoutSubviews() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

private:
    void foldOrUnfold();
    void showPages();

    std::vector<Ref<ViewController>> pages_;
    std::optional<bool> isCollapsed_;
    Weak<SplitViewControllerDelegate> delegate_;
    Ref<View> divider_;
};

}  // namespace ui
