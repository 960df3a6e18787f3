/*
 * Keeps the state of the simulated device in a file: apps, updates, purchases, the active account
 * and reviews. The constructor restores this state and then observes the system's services, and
 * each observed change writes everything again through save(). Every describe() reads the keys
 * that the written() for the same type writes, so both must be changed together. What the file
 * does not contain is left as it is on the device.
 */
#include "host/services/SavedDevice.h"

#include "host/services/Entry.h"
#include "kit/base/VLKPurchasesDatabase.h"
#include "platform/base/Application.h"
#include "platform/base/NotificationCenter.h"
#include "platform/services/InstallDaemon.h"
#include "platform/services/OwnReviews.h"
#include "platform/services/SoftwareLibrary.h"

namespace host {

using ui::Value;
using velmora::VLKPurchasesDatabase;

namespace {

// The order of the members matters: save() fills them by position and restore() unpacks them the
// same way.
struct OwnReview {
    std::string address;
    ui::Review review;
    std::string account = ui::OwnReviews::currentUser();  // for reviews that were saved without an account
};

}  // namespace

// Reading.

static void read(const Entry& entry, int64_t& number) {
    int value = 0;
    read(entry, value);
    number = value;
}

static void describe(Fields& fields, ui::SoftwareLibraryItem& app) {
    fields.needs("bundle", app.bundleId);
    fields.needs("app", app.storeItemId);
    fields.takes("isLaunchProhibited", app.isLaunchProhibited);
}

static void describe(Fields& fields, ui::VLDSoftwareUpdate& update) {
    fields.needs("app", update.storeItemIdentifier);
    fields.takes("state", update.updateState);
    fields.takes("parameters", update.buyParams);
}

static void describe(Fields& fields, ui::PurchasableItem& purchase) {
    fields.needs("app", purchase.storeId);
    fields.takes("account", purchase.accountId);
    fields.takes("parameters", purchase.redownloadParameters);
}

static void describe(Fields& fields, OwnReview& own) {
    fields.needs("address", own.address);
    // Optional, so that an entry without an account keeps the current user as its default.
    fields.takes("account", own.account);
    fields.needs("stars", own.review.stars);
    fields.takes("title", own.review.title);
    fields.takes("text", own.review.text);
}

void SavedDevice::restore() const {
    // The saved list replaces the installed apps, so an empty list removes them all, while a
    // missing list changes nothing.
    if (auto apps = userList<ui::SoftwareLibraryItem>("apps", *file_)) {
        auto& library = ui::SoftwareLibrary::shared();
        // Loops over a copy, because remove() changes the list of installed apps.
        for (const auto& app : std::vector(library.installed())) library.remove(app.bundleId.value_or(""));
        for (const auto& app : *apps) library.install(app);
    }
    if (auto updates = userList<ui::VLDSoftwareUpdate>("updates", *file_))
        ui::InstallDaemon::shared().setUpdates(*updates);
    if (auto purchases = userList<ui::PurchasableItem>("purchases", *file_))
        VLKPurchasesDatabase::shared().setPurchases(*purchases);
    // An empty text means that nobody was signed in and signs out, whereas a missing value leaves
    // the account alone. A value that is not text also leaves it alone, after a call of
    // keepOriginal().
    if (auto account = file_->value("account")) {
        auto name = account->text();
        if (!name) file_->keepOriginal();
        if (name) signIn(name->empty() ? std::nullopt : std::optional(SampleDevice::accountOf(*name)));
    }
    // Reviews are set one by one for their own accounts. Unlike the apps, those already on the
    // device are not removed first.
    for (const auto& [address, review, account] :
         userList<OwnReview>("reviews", *file_).value_or(std::vector<OwnReview>()))
        ui::OwnReviews::shared().setReview(Catalogue::url(address), review, account);
}

// Writing. The system's services return updates and purchases asynchronously.

static Value written(const std::optional<std::string>& text) { return text && !text->empty() ? Value(*text) : Value(); }

// An app without a store item ID is written with 0, since reading the entry needs the "app" field.
static Value written(const ui::SoftwareLibraryItem& app) {
    return Value::Map{{"bundle", written(app.bundleId)},
                      {"app", app.storeItemId.value_or(0)},
                      {"isLaunchProhibited", app.isLaunchProhibited}};
}

static Value written(const ui::VLDSoftwareUpdate& update) {
    return Value::Map{
        {"app", update.storeItemIdentifier}, {"state", update.updateState}, {"parameters", written(update.buyParams)}};
}

static Value written(const ui::PurchasableItem& purchase) {
    return Value::Map{{"app", purchase.storeId},
                      {"account", purchase.accountId ? Value(*purchase.accountId) : Value()},
                      {"parameters", written(purchase.redownloadParameters)}};
}

static Value written(const OwnReview& own) {
    return Value::Map{{"address", own.address},
                      {"account", written(own.account)},
                      {"stars", own.review.stars},
                      {"title", written(own.review.title)},
                      {"text", written(own.review.text)}};
}

// The overloads of written() have to be declared above this template. For types from ui,
// argument-dependent lookup does not search this namespace, so later overloads would not be found.
template <class Thing>
static void saveList(const char* name, const std::vector<Thing>& things, ui::UserDefaults& file) {
    Value::List list;
    for (const Thing& thing : things) list.push_back(written(thing));
    file.set(name, std::move(list));
}

void SavedDevice::save() const {
    // Flattens the reviews, which are grouped by user and then by URL. Two users with two reviews
    // and one review give three entries, each with its user as the account.
    std::vector<OwnReview> reviews;
    for (const auto& [user, own] : ui::OwnReviews::shared().all())
        for (const auto& [url, review] : own) reviews.push_back({Catalogue::address(url), review, user});
    saveList("reviews", reviews, *file_);
    saveList("apps", ui::SoftwareLibrary::shared().installed(), *file_);
    const auto& account = ui::AccountStore::shared().activeAccount();
    // Writes "" when nobody is signed in, which restore() needs to tell signing out from a file
    // without an account.
    file_->set("account", account ? account->name : "");

    // Captures the file rather than this, since the answer may arrive after save() has returned.
    // Without an answer, the list in the file stays as it was. The same goes for the purchases
    // below.
    ui::VLDSoftwareUpdatesStore().updates([file = file_](const auto& updates) {
        if (updates) saveList("updates", *updates, *file);
    });
    VLKPurchasesDatabase::shared().purchases([file = file_](const auto& purchases) {
        if (purchases) saveList("purchases", *purchases, *file);
    });
}

SavedDevice::SavedDevice(ui::Ref<ui::UserDefaults> file) : file_(std::move(file)) {
    // Must come before the observers are added. Otherwise the changes made while restoring could
    // call save() and overwrite parts of the file that have not been read yet.
    restore();
    // The observers use this, so the subscriptions in changes_ must not outlive the object.
    auto save = [this](const auto&...) { this->save(); };
    auto &device = ui::NotificationCenter::system(), &app = ui::NotificationCenter::main();
    // Installing and removing apps is announced by the system's notification centre, the changes
    // further down by the app's own.
    for (const char* change : {ui::Application::registered, ui::Application::unregistered})
        changes_.push_back(device.observe(change, save));
    for (const char* change :
         {ui::VLDSoftwareUpdatesStore::didChange, VLKPurchasesDatabase::purchasesChangedNotificationName})
        changes_.push_back(app.observe(change, save));  // purchases also change when another account signs in
    changes_.push_back(ui::OwnReviews::shared().observeChanges(save));
}

}  // namespace host
