#pragma once

#include "platform/base/IndexPath.h"
#include "platform/views/View.h"
#include "quellan/Kit.h"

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
};

}  // namespace quellan
