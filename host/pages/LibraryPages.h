#pragma once

#include <functional>

#include "host/services/SampleLibrary.h"
#include "quellan/shell/AppBootstrap.h"

namespace host {

ui::Ref<ui::ViewController> makeNotFoundPage(const std::string& name);  // an error page: `name` was not found
void showFailure(const std::string& title);  // shows a toast: the library could not be reached

// Asks the user to confirm the deletion of an item. The message says what else is deleted, or kept.
void askBeforeDeletion(const std::string& title, const std::string& message,
                       const std::function<void(bool isConfirmed)>& answer);

// Creates the library's pages that the framework does not have, and asks the user before shows are deleted.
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
