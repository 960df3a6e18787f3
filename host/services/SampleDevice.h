#pragma once

#include <set>

#include "host/services/Catalogue.h"
#include "platform/base/Observable.h"
#include "platform/services/StoreAccount.h"

namespace host {

// The user's device beside the podcast app: its apps with their updates, and what its accounts have bought. It is the
// same again at each start, until a KeptDevice brings back what the user has changed.
class SampleDevice : public ui::Object {
public:
    static const ui::StoreAccount owner;
    static ui::StoreAccount accountOf(const std::string& name);  // the owner's, or another's

    explicit SampleDevice(const Catalogue& catalogue);

private:
    void rememberPurchases();

    std::set<int64_t> knownApps_;  // by number; a new one has been bought by the present account
    ui::Subscription installations_;
};

// None signs out. What can be had again follows, and the picture on the account button.
void signIn(std::optional<ui::StoreAccount> account);

}  // namespace host
