#pragma once

#include "platform/controllers/TabBarController.h"
#include "quellan/flow/PerformanceTestCase.h"

namespace quellan {

// Brings the page that a scroll test is for on the screen.
struct ZPTViewControllerProxy {
    // Takes 4 seconds if it has to open the page first. None: there is no such tab, or nothing in it.
    Ref<ui::ViewController> makeViewControllerVisible(const PerformanceTestCase& test) const;

    Ref<ui::TabBarController> tabBarController;
};

}  // namespace quellan
