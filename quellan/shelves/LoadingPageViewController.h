#pragma once

#include "kit/presenters/LoadingPagePresenter.h"
#include "platform/controllers/ViewController.h"
#include "quellan/shelves/FlowPreviewing.h"
#include "quellan/views/PresenterPage.h"

namespace velmora {
struct FlowAction;
}

namespace quellan {

// Stands for a page of which only the address is known. As soon as it turns out what is there, the page goes there and
// is gone itself. In a preview, which leads nowhere, it shows the other page inside itself until that one is opened.
class LoadingPageViewController : public PresenterPage<ui::ViewController>,
                                  public virtual FlowPreviewingViewController {
public:
    explicit LoadingPageViewController(Ref<LoadingPagePresenter> presenter);

    const Ref<ui::ViewController>& contentViewController() const { return contentViewController_; }
    void setContentViewController(Ref<ui::ViewController> content);  // fills the page, below the overlay
    // These come back if what is there goes elsewhere.
    void takePlaceOf(const std::vector<Ref<ui::ViewController>>& pages);
    bool startedAsFlowPreview() const override { return startedAsFlowPreview_; }
    void setStartedAsFlowPreview(bool started) override { startedAsFlowPreview_ = started; }

    void flowPreviewingDidPop() override { startedAsFlowPreview_ = false; }
    Ref<ui::ViewController> pageToOpen() override;

    void showLoading() override;
    void perform(Ref<Action> action, Sender sender) override;  // once this page has slid in, or come back

    void viewDidLoad() override;
    void viewDidAppear(bool animated) override;
    void viewWillLayoutSubviews() override;

private:
    void placeContent();
    void goOn(Ref<Action> action, Sender sender);
    void embed(const FlowAction& action, const Sender& sender);
    void leave(ui::NavigationController& stack);
    void leaveAfter(ui::ViewController& over, ui::NavigationController& stack);

    const Ref<LoadingPagePresenter> presenter_;
    Ref<ui::ViewController> contentViewController_;
    std::vector<Ref<ui::ViewController>> replacedPages_;
    bool startedAsFlowPreview_ = false;
    std::function<void()> whenItAppears_;
};

}  // namespace quellan
