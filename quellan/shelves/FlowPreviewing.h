#pragma once

#include "kit/actions/FlowAction.h"
#include "platform/base/IndexPath.h"
#include "platform/input/Previewing.h"
#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace ui {
class CollectionViewController;
}

namespace velmora {
class PresenterPreviewing;
}

namespace quellan {

// The item under the finger.
struct PeekItem {
    ui::IndexPath indexPath;
    Ref<ui::View> view;  // the preview grows out of its bounds
    bool replacePreview = false;
};

// A page that is told when it is shown as a preview.
class FlowPreviewingViewController {
public:
    virtual ~FlowPreviewingViewController() = default;

    virtual bool startedAsFlowPreview() const = 0;
    virtual void setStartedAsFlowPreview(bool started) = 0;
    virtual void flowPreviewingDidEnterPeek() {}
    virtual void flowPreviewingDidPop() {}
    virtual Ref<ui::ViewController> pageToOpen() { return nullptr; }  // in its place, if it only stands for another
};

// Previews the page that a tap on the pressed item would open. The list's page owns it and registers it for its view.
class FlowPreviewing : public ui::Object, public virtual ui::PreviewingDelegate {
public:
    FlowPreviewing(Weak<ui::CollectionViewController> controller, Weak<PresenterPreviewing> presenter);

    Ref<ui::ViewController> pageFor(ui::PreviewingContext& context, ui::Point point) override;
    void commit(ui::PreviewingContext& context, Ref<ui::ViewController> page) override;

private:
    std::optional<PeekItem> itemAt(ui::Point point) const;  // of the controller's view

    const Weak<ui::CollectionViewController> controller_;
    const Weak<PresenterPreviewing> presenter_;
    std::optional<FlowPresentationContext> presentationContextForCommit_;  // none: there is nothing to go to
    bool requiresNavigationControllerForCommit_ = false;
};

}  // namespace quellan
