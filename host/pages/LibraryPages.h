#pragma once

#include <functional>

#include "host/services/SampleLibrary.h"
#include "quellan/shell/AppBootstrap.h"

namespace host {

ui::Ref<ui::ViewController> pageForNothing(const std::string& name);  // says that nothing has it
void showFailure(const std::string& title);  // of a change, because the library is out of reach

// Whether something of that title shall go. The message says what goes with it, or stays.
void askBeforeDeletion(const std::string& title, const std::string& message,
                       const std::function<void(bool isToGo)>& answer);

// The pages of the library that the framework leaves to its host.
class LibraryPages : public ui::Object, public virtual quellan::LibraryViewControllerProviderProtocol {
public:
    explicit LibraryPages(ui::Ref<SampleLibrary> library);

    ui::Ref<ui::ViewController> stationSettingsViewController(const std::string& uuid) override;
    ui::Ref<ui::ViewController> downloadingEpisodesViewController() override;
    ui::Ref<ui::ViewController> createStationViewController(const std::string& title) override;

private:
    const ui::Ref<SampleLibrary> library_;
};

}  // namespace host
