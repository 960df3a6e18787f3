#pragma once

#include "quellan/flow/DefaultDetailsProviding.h"
#include "quellan/flow/PerformanceTestCase.h"
#include "quellan/flow/PopToRootProviding.h"
#include "quellan/shell/FlowSplitViewController.h"

namespace quellan {

// The library tab: its menu in the first column, and the page chosen there in the second one. In narrow windows, there
// is one column, with the pages on top of the menu.
class LibrarySplitViewController : public FlowSplitViewController,
                                   public virtual DefaultDetailsProviding,
                                   public virtual PopToRootProviding,
                                   public virtual PerformanceTestable,
                                   public virtual ui::SplitViewControllerDelegate {
public:
    void showDefaultDetails() override;
    void popToRoot(bool animated) override;
    void runPerformanceTest(const PerformanceTestCase& test,
                            Ref<PerformanceTestRunner> runner) override;  // scrolls the menu

    bool collapse(ui::SplitViewController& split, ui::ViewController& secondary, ui::ViewController& primary) override;
    Ref<ui::ViewController> separate(ui::SplitViewController& split, ui::ViewController& primary) override;

    void viewDidLoad() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override;

private:
    void highlightMenuRow(std::optional<FlowPage> detailPage);
    void notifyColumns();
    bool showsOnlyDefaultDetails() const;

    Weak<ui::ViewController> defaultDetails_;  // the page shown by showDefaultDetails()
};

}  // namespace quellan
