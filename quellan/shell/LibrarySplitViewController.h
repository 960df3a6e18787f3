#pragma once

#include "quellan/flow/DefaultDetailsProviding.h"
#include "quellan/flow/PerformanceTestCase.h"
#include "quellan/flow/PopToRootProviding.h"
#include "quellan/shell/FlowSplitViewController.h"

namespace quellan {

// The library tab: its menu, and beside it the page that was chosen there. Where there is no room for both, the pages
// lie on top of the menu.
class LibrarySplitViewController : public FlowSplitViewController,
                                   public virtual DefaultDetailsProviding,
                                   public virtual PopToRootProviding,
                                   public virtual PerformanceTestable,
                                   public virtual ui::SplitViewControllerDelegate {
public:
    void showDefaultDetails() override;
    void popToRoot(bool animated) override;
    void runPerformanceTest(const PerformanceTestCase& test, Ref<PerformanceTestRunner> runner) override;  // its menu's

    bool collapse(ui::SplitViewController& split, ui::ViewController& secondary, ui::ViewController& primary) override;
    Ref<ui::ViewController> separate(ui::SplitViewController& split, ui::ViewController& primary) override;

    void viewDidLoad() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override;

private:
    void tellMenu(std::optional<FlowPage> shownBeside);
    void tellColumns();
    bool showsOnlyDefaultDetails() const;

    Weak<ui::ViewController> defaultDetails_;  // the page that was shown without being chosen
};

}  // namespace quellan
