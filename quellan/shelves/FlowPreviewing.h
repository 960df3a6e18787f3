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

// The pressed item.
struct PeekItem {
    ui::IndexPath indexPath;
    Ref<ui::View> view;  // the preview's animation starts from its bounds
    bool replacePreview = false;
};

// A page that is notified when it is displayed as a preview and when the preview is opened.
class FlowPreviewingViewController {
public:
    virtual ~FlowPreviewingViewController() = default;

    virtual bool startedAsFlowPreview() const = 0;
    virtual void setStartedAsFlowPreview(bool started) = 0;
    virtual void flowPreviewingDidEnterPeek() {}
    virtual void flowPreviewingDidPop() {}
    virtual Ref<ui::ViewController> pageToOpen() { return nullptr; }  // opened instead of this page unless null
};

// Previews the page that a tap on the pressed item would open. Owned by the list's page, which must pass this object to
// registerPreviewing().
class FlowPreviewing : public ui::Object, public virtual ui::PreviewingDelegate {
public:
    FlowPreviewing(Weak<ui::CollectionViewController> controller, Weak<PresenterPreviewing> presenter);

    Ref<ui::ViewController> pageFor(ui::PreviewingContext& context, ui::Point point) override;
    void commit(ui::PreviewingContext& context, Ref<ui::ViewController> page) override;

private:
    std::optional<PeekItem> itemAt(ui::Point point) const;  // point: in the controller's view

    const Weak<ui::CollectionViewController> controller_;
    const Weak<PresenterPreviewing> presenter_;
    std::optional<FlowPresentationContext> presentationContextForCommit_;  // nullopt: no preview
    bool requiresNavigationControllerForCommit_ = false;
};

}  // namespace quellan
