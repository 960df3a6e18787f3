#pragma once

#include "host/services/Catalogue.h"
#include "platform/services/InstallJobs.h"
#include "platform/services/StoreAccount.h"

namespace host {

// Fills the system's services with sample data: installed apps, their updates, and purchases of the accounts. The data
// is the same at each start; SavedDevice restores the user's changes.
class SampleDevice : public ui::Object, public virtual ui::VLDJobManagerObserver {
public:
    static const ui::StoreAccount owner;
    static ui::StoreAccount accountOf(const std::string& name);  // always the same account for a name

    static bool getsUpdates(const App& app);  // true for preinstalled apps that can be opened

    explicit SampleDevice(const Catalogue& catalogue);

    void changedJobs(ui::VLDJobManager& manager, const ui::VLDJobs& jobs) override;

private:
    const ui::Ref<ui::VLDJobManager> jobs_ = ui::make<ui::VLDJobManager>();
};

// nullopt signs out. Also updates the purchases and the photo on the account button.
void signIn(std::optional<ui::StoreAccount> account);

}  // namespace host
