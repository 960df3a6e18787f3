/*
 * Puts the shared system services into a known state and keeps the list of purchases consistent
 * with the accounts. The constructor empties the services, signs in the owner, then installs the
 * apps of a fixed table and records updates and purchases for them. From then on changedJobs()
 * adds a purchase for each download of a new app, under the active account or under none. signIn()
 * later assigns purchases without an account to whoever signs in.
 */
#include "host/services/SampleDevice.h"

#include <algorithm>
#include <set>

#include "kit/base/VLKProfilePictureStore.h"
#include "kit/base/VLKPurchasesDatabase.h"
#include "platform/base/Bundle.h"
#include "platform/services/InstallDaemon.h"
#include "platform/services/SoftwareLibrary.h"

namespace host {

using velmora::VLKPurchasesDatabase;

namespace {

enum class Condition { opens, mayNotBeLaunched, hasUpdate };

constexpr std::pair<std::string_view, Condition> installedApps[] = {
    {"app/keeper-of-small-lights", Condition::hasUpdate}, {"app/tempo-and-tea", Condition::opens},
    {"app/ledger-of-clouds", Condition::hasUpdate},       {"app/snail-regatta", Condition::hasUpdate},
    {"app/pocket-foghorn", Condition::mayNotBeLaunched},  {"app/scribe-otter", Condition::hasUpdate},
    {"app/sourdough-observatory", Condition::opens},      {"app/marble-municipality", Condition::hasUpdate},
};

constexpr int64_t ownerNumber = 48'151'623;
constexpr int64_t sharedNumber = 42'108'015;  // in earlier versions, that of all accounts but the owner's

// Purchased apps that are no longer installed, with the buyer's account.
constexpr std::pair<std::string_view, int64_t> formerPurchases[] = {
    {"app/plotline-garden", ownerNumber},
    {"app/nocturne-footpaths", sharedNumber},
};

ui::PurchasableItem purchase(int64_t app, std::optional<int64_t> account) {
    return {"item=" + std::to_string(app), account, app};
}

void clearDevice() {
    auto& library = ui::SoftwareLibrary::shared();
    // Goes through a copy of the list, as remove() changes the installed apps during the loop.
    for (const auto& item : ui::SoftwareLibrary::Items(library.installed())) library.remove(item.bundleId.value_or(""));
    ui::InstallDaemon::shared().setJobs({});
    ui::InstallDaemon::shared().setUpdates({});
}

}  // namespace

const ui::StoreAccount SampleDevice::owner{ownerNumber, "Clara Lindqvist"};

ui::StoreAccount SampleDevice::accountOf(const std::string& name) {
    if (name == owner.name) return owner;
    int64_t number = 0;
    // Computes a number from the letters, so that a name needs no stored account. The remainder
    // keeps it below 90,000,000, and with the offset added below it has eight digits: the name "A"
    // gives 65 and thus 10,000,065. Unsigned letters keep bytes above 127 from counting as
    // negative.
    for (unsigned char letter : name) number = (number * 257 + letter) % 90'000'000;
    return {10'000'000 + number, name};
}

bool SampleDevice::getsUpdates(const App& app) {
    return std::ranges::any_of(installedApps, [&](const auto& installed) {
        return installed.first == app.address() && installed.second != Condition::mayNotBeLaunched;
    });
}

SampleDevice::SampleDevice(const Catalogue& catalogue) {
    clearDevice();
    ui::InstallDaemon::shared().setEntitled(true);
    ui::InstallDaemon::shared().setResponseTime(0.6);
    // Comes before the sample purchases are set, so it does not assign any of them; those with
    // sharedNumber keep it for now.
    signIn(owner);
    ui::CookieStorage::shared().setCookies(ownerNumber, {{"xp_ci", "3z2MSpXsz5Akz4j5"}});

    VLKPurchasesDatabase::Purchases purchases;
    for (const auto& [address, account] : formerPurchases) {
        if (const App* app = catalogue.find<App>(address)) purchases.push_back(purchase(app->number, account));
    }

    ui::VLDSoftwareUpdates updates;
    for (const auto& [address, condition] : installedApps) {
        const App* app = catalogue.find<App>(address);
        if (!app) continue;
        ui::SoftwareLibrary::shared().install({.bundleId = app->bundleId(),
                                               .storeItemId = app->number,
                                               .isLaunchProhibited = condition == Condition::mayNotBeLaunched});
        // Puts installed apps in front of the former purchases, with the last one of the table
        // first.
        purchases.insert(purchases.begin(), purchase(app->number, ownerNumber));
        if (condition == Condition::hasUpdate) updates.push_back({app->number, 0, "update=" + app->name});
    }
    ui::InstallDaemon::shared().setUpdates(updates);
    VLKPurchasesDatabase::shared().setPurchases(purchases);
    // Observes the jobs last: setPurchases() replaces the whole list, and would discard purchases
    // that changedJobs() had added before.
    jobs_->addObserver(this);
}

// Saves the purchase when the download starts: if the user cancels it, the app can be downloaded again later.
void SampleDevice::changedJobs(ui::VLDJobManager&, const ui::VLDJobs& jobs) {
    // While signed out, the purchase gets no account and waits for the next signIn() with one.
    const auto& account = ui::AccountStore::shared().activeAccount();
    auto buyer = account ? account->identifier : std::nullopt;
    for (const ui::VLDJob& job : jobs) {
        const auto& installed = ui::SoftwareLibrary::shared().installed();
        // A job for an app that is already installed is an update, and needs no new purchase.
        bool isUpdate = std::ranges::count(installed, job.storeItemID, &ui::SoftwareLibraryItem::storeItemId) > 0;
        if (!isUpdate) VLKPurchasesDatabase::shared().add(purchase(job.storeItemID, buyer));
    }
}

void signIn(std::optional<ui::StoreAccount> account) {
    bool isOwner = account && account->identifier == ownerNumber;
    velmora::VLKProfilePictureStore::setPicture(isOwner ? ui::Image::required("Owner", ui::Bundle::main()) : nullptr);
    ui::AccountStore::shared().setActiveAccount(account);

    // Assigns unclaimed purchases to this account: those made while signed out, and for accounts other than the owner's
    // those with sharedNumber. Deletes them if the account already has the app.
    auto isUnclaimed = [&](const ui::PurchasableItem& purchase) {
        return !purchase.accountId || (purchase.accountId == sharedNumber && !isOwner);
    };
    auto purchases = VLKPurchasesDatabase::shared().all();
    if (account && purchases) {
        std::set<int64_t> owned;
        for (const ui::PurchasableItem& purchase : *purchases)
            if (purchase.accountId == account->identifier) owned.insert(purchase.storeId);
        // insert() fails if the account has the app, or if another unclaimed purchase of it was
        // just kept. So of two unclaimed purchases of one app, at most one remains. This has to
        // run before the assignment below, after which unclaimed purchases can't be told from the
        // account's own.
        std::erase_if(*purchases, [&](const ui::PurchasableItem& purchase) {
            return isUnclaimed(purchase) && !owned.insert(purchase.storeId).second;
        });
        for (ui::PurchasableItem& purchase : *purchases)
            if (isUnclaimed(purchase)) purchase.accountId = account->identifier;
    }
    VLKPurchasesDatabase::shared().setPurchases(std::move(purchases));
}

}  // namespace host
