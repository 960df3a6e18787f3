#pragma once

#include "quellan/shell/AppBootstrap.h"
#include "quellan/shell/FlowTabBarController.h"
#include "quellan/shell/RootFlowController.h"
#include "tests/support/ManualLibrary.h"
#include "tests/support/ManualStore.h"
#include "tests/support/RecordingHost.h"
#include "tests/support/WindowTest.h"

namespace quellan {

// Fixture for tests of the whole app, in a window.
class AppTest : public ui::WindowTest {
protected:
    // Creates the app and shows it in the window. Call start() again to restart the app.
    void start() {
        tabs = make<FlowTabBarController>();
        app = make<AppBootstrap>(host, library, host, tabs, host);
        app->setStoreDataProvider(store);
        window->setRootViewController(app->rootViewController());
        settle();
    }

    static void useTablet() {
        ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
        ui::Screen::main().setBounds({0, 0, 1024, 768});
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ManualLibrary> library = make<ManualLibrary>();
    const Ref<RecordingHost> host = make<RecordingHost>();
    Ref<FlowTabBarController> tabs;
    Ref<AppBootstrap> app;
};

}  // namespace quellan
