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
// is gone itself. In a preview, which leads nowhere, it shows the other page inside itself.
class LoadingPageViewController : public PresenterPage<ui::ViewController>,
                                  public virtual FlowPreviewingViewController {
public:
    explicit LoadingPageViewController(Ref<LoadingPagePresenter> presenter);

    const Ref<ui::ViewController>& contentViewController() const { return contentViewController_; }
    void setContentViewController(Ref<ui::ViewController> content);  // fills the page, below the overlay
    bool startedAsFlowPreview() const override { return startedAsFlowPreview_; }
    void setStartedAsFlowPreview(bool started) override { startedAsFlowPreview_ = started; }

    void showLoading() override;
    void showUpdateError(const Ref<ui::Error>& error) override;
    void perform(Ref<Action> action, Sender sender) override;

    void viewDidLoad() override;
    void viewWillLayoutSubviews() override;

private:
    void placeContent();
    bool isAboveOthers() const;
    void embed(const FlowAction& action, const Sender& sender);
    void performAndLeave(Ref<Action> action, Sender sender, ActionRunner::Origin origin);
    void leave(ui::NavigationController& stack);

    const Ref<LoadingPagePresenter> presenter_;
    Ref<ui::ViewController> contentViewController_;
    bool startedAsFlowPreview_ = false;
};

}  // namespace quellan
