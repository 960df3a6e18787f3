#pragma once

#include "kit/presenters/LoadingPagePresenter.h"
#include "platform/controllers/ViewController.h"
#include "quellan/shelves/FlowPreviewing.h"
#include "quellan/views/PresenterPage.h"

namespace velmora {
struct FlowAction;
}

namespace quellan {

// A placeholder for a page of which only the URL is known. When the presenter has loaded the action for the URL,
// performs it and removes itself. In a preview, embeds the page that the action leads to, until the preview is opened.
class LoadingPageViewController : public PresenterPage<ui::ViewController>,
                                  public virtual FlowPreviewingViewController {
public:
    explicit LoadingPageViewController(Ref<LoadingPagePresenter> presenter);

    const Ref<ui::ViewController>& contentViewController() const { return contentViewController_; }
    void setContentViewController(Ref<ui::ViewController> content);  // fills the page, behind the overlay
    // Call with the pages that this one replaces in its stack. They are restored if the URL opens no page in the stack.
    void setReplacedPages(const std::vector<Ref<ui::ViewController>>& pages);
    bool startedAsFlowPreview() const override { return startedAsFlowPreview_; }
    void setStartedAsFlowPreview(bool started) override { startedAsFlowPreview_ = started; }

    void flowPreviewingDidPop() override { startedAsFlowPreview_ = false; }
    Ref<ui::ViewController> pageToOpen() override;

    void showLoading() override;
    void perform(Ref<Action> action, Sender sender) override;  // waits until nothing covers this page

    void viewDidLoad() override;
    void viewDidAppear(bool animated) override;
    void viewWillLayoutSubviews() override;

private:
    void insertContentView();
    void performAndRemove(Ref<Action> action, Sender sender);
    void embed(const FlowAction& action, const Sender& sender);
    void removeFromStack(ui::NavigationController& stack);
    void removeAfterDialog(ui::ViewController& over, ui::NavigationController& stack);

    const Ref<LoadingPagePresenter> presenter_;
    Ref<ui::ViewController> contentViewController_;
    std::vector<Ref<ui::ViewController>> replacedPages_;
    bool startedAsFlowPreview_ = false;
    std::function<void()> onAppear_;
};

}  // namespace quellan
