#pragma once

#include "kit/metrics/MetricsEvent.h"
#include "quellan/Kit.h"

namespace ui {
class ViewController;
}

namespace quellan {

// Creates a page with the events that were recorded so far.
class VLEventDebugControllerGenerator {
public:
    explicit VLEventDebugControllerGenerator(const std::vector<MetricsFields>& metrics);

    const Ref<ui::ViewController>& viewController() const { return viewController_; }

private:
    Ref<ui::ViewController> viewController_;
};

}  // namespace quellan
