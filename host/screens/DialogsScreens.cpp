#include "host/screens/SampleScreen.h"
#include "host/screens/specimen/Specimen.h"
#include "platform/base/MainQueue.h"
#include "quellan/debug/VLToastViewController.h"
#include "quellan/theme/BundleImage.h"

namespace host {

using namespace ui;
using namespace quellan;

std::vector<SampleScreen> dialogsScreens() {
    auto toast = [](Window& window) {
        openSpecimen(window);
        MainQueue::after(1, [] {
            ui::make<VLToastViewController>("Added to Your Library",
                                            "New episodes of The Last Night Train are downloaded as they appear.",
                                            bundleImage("ToastExclamation"))
                ->present();
        });
    };
    return {{.name = "toast", .open = toast}};
}

}  // namespace host
