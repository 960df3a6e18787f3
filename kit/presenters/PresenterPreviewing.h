#pragma once

#include <optional>

#include "kit/actions/FlowAction.h"
#include "platform/base/IndexPath.h"

namespace velmora {

// The preview for a press on an item: the page that a tap would open.
struct PreviewAction {
    Ref<FlowAction> action;
    Sender sidepack;
};

class PresenterPreviewing {
public:
    virtual ~PresenterPreviewing() = default;

    virtual std::optional<PreviewAction> previewAction(ui::IndexPath path) const = 0;
};

}  // namespace velmora
