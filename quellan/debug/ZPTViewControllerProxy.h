#pragma once

#include "platform/controllers/TabBarController.h"
#include "quellan/flow/PerformanceTestCase.h"

namespace quellan {

// Opens the page of a scroll test.
struct ZPTViewControllerProxy {
    // Returns null if the tab is missing or empty. If the test has a URL, this function runs the main queue for 4
    // seconds, so that the URL's page can load.
    Ref<ui::ViewController> makeViewControllerVisible(const PerformanceTestCase& test) const;

    Ref<ui::TabBarController> tabBarController;
};

}  // namespace quellan
