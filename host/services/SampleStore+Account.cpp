/*
 * Serves the account pages from the device's shared account store and purchases database, so
 * SampleStore itself keeps nothing about the user. signIn() and signOut() replace the active
 * account, while account() and purchases() read whichever account is active when their callback
 * runs. All of these answers go through the connection; bag() returns its fixed value directly.
 */
#include "host/services/SampleDevice.h"
#include "host/services/SampleStore.h"
#include "kit/actions/FlowAction.h"
#include "kit/base/VLKProfilePictureStore.h"
#include "kit/base/VLKPurchasesDatabase.h"
#include "kit/models/Account.h"
#include "kit/models/Page.h"
#include "platform/base/Text.h"

namespace host {

using namespace velmora;

namespace {

AccountDetailRow row(std::string title, FlowPage page) {
    return {.title = std::move(title), .action = make<FlowAction>(page), .showsChevron = true};
}

Ref<Account> presentAccount() {  // null if nobody is signed in
    const auto& active = ui::AccountStore::shared().activeAccount();
    if (!active) return nullptr;
    auto account = make<Account>();
    account->name = active->name;
    account->subtitle = "Name and number";
    account->picture = make<VLKProfilePictureStore>()->picture();
    auto showMore = make<FlowAction>(FlowPage::finance);
    showMore->presentationContext = FlowPresentationContext::push;
    account->clickAction = showMore;
    account->rows = {row("Purchased", FlowPage::purchases), row("Updates", FlowPage::updates)};
    return account;
}

}  // namespace

// Resolves to null if nobody is signed in, which Connection::ask() would treat as an error.
Promise<Ref<Account>> SampleStore::account() {
    Promise<Ref<Account>> promise;
    connection_->pass(promise, [promise] { promise.resolve(presentAccount()); });
    return promise;
}

Promise<Ref<Account>> SampleStore::signIn(std::string name, std::string password) {
    // The name is normalised before the check, so accountOf() gets the same spelling that was
    // tested for being empty.
    return connection_->ask([name = ui::evenlySpaced(name), password = std::move(password)] {
        if (name.empty() || password == "wrong") throw Refusal{LoadError::Kind::failed};
        // The qualification is needed, since inside the class plain signIn would find this method
        // instead of the function that changes the active account.
        host::signIn(SampleDevice::accountOf(name));
        return presentAccount();
    });
}

Promise<Done> SampleStore::signOut() {
    return connection_->ask([] {
        host::signIn({});
        return Done();
    });
}

Promise<Ref<Page>> SampleStore::purchases() {
    return connection_->ask([storefront = storefront_] {
        const auto& account = ui::AccountStore::shared().activeAccount();
        // Without an active account the buyer is an empty optional, which equals the accountId of
        // purchases that belong to no account, so exactly those are listed.
        auto buyer = account ? account->identifier : std::nullopt;
        std::vector<TolmId> apps;
        for (const auto& purchase : VLKPurchasesDatabase::shared().all().value_or(VLKPurchasesDatabase::Purchases()))
            if (purchase.accountId == buyer) apps.push_back(TolmId(purchase.storeId));
        return storefront.purchasesPage(apps);
    });
}

std::optional<StoreBag> SampleStore::bag() { return StoreBag{"https://account.quellan.example/recovery"}; }

}  // namespace host
