#pragma once

#include "host/services/Catalogue.h"
#include "platform/services/InstallJobs.h"
#include "platform/services/StoreAccount.h"

namespace host {

// The user's device beside the podcast app: its apps with their updates, and what its accounts have bought. It is the
// same again at each start, until a KeptDevice brings back what the user has changed.
class SampleDevice : public ui::Object, public virtual ui::VLDJobManagerObserver {
public:
    static const ui::StoreAccount owner;
    static ui::StoreAccount accountOf(const std::string& name);  // the owner's, or another's

    static bool getsUpdates(const App& app);  // as most of those do that came with the device

    explicit SampleDevice(const Catalogue& catalogue);

    void changedJobs(ui::VLDJobManager& manager, const ui::VLDJobs& jobs) override;

private:
    const ui::Ref<ui::VLDJobManager> jobs_ = ui::make<ui::VLDJobManager>();
};

// None signs out. What can be had again follows, and the picture on the account button.
void signIn(std::optional<ui::StoreAccount> account);

}  // namespace host
