/*
 * Combines the catalogue with the updates that the system reports. The catalogue and SampleDevice
 * decide which apps are listed, and the system's answer decides only whether an app counts as
 * available or recent. An update for an app outside the catalogue is therefore left out.
 */
#include <algorithm>

#include "host/services/SampleDevice.h"
#include "host/services/SampleStore.h"
#include "kit/models/Lockup.h"
#include "kit/models/Paragraph.h"
#include "kit/models/Updates.h"
#include "platform/services/SoftwareUpdates.h"

namespace host {

using namespace velmora;

namespace {

// Replaces the notes of two apps, to show updates without notes and with bold text.
void changeNotes(Lockup& lockup, const App& app) {
    if (app.name == "scribe-otter") lockup.releaseNotes = nullptr;
    if (app.name != "snail-regatta") return;
    auto font = [](ui::FontTraits style) { return ui::Font::preferred(ui::TextStyle::body, {}, style); };
    ui::AttributedString notes("Photo finishes ", {.font = font({})});
    notes.append({"now take only one hour.", {.font = font({.bold = true})}});
    lockup.releaseNotes->text = {notes};
}

Ref<Updates> listOf(const ui::VLDSoftwareUpdates& known, const Storefront& storefront, const Catalogue& catalogue) {
    auto updates = make<Updates>();
    for (const App& app : catalogue.apps()) {
        if (!SampleDevice::getsUpdates(app)) continue;
        bool isAvailable = std::ranges::count(known, app.number, &ui::VLDSoftwareUpdate::storeItemIdentifier) > 0;
        auto lockup = make<Lockup>();
        storefront.fill(*lockup, app.address());
        // Has to follow fill(), since for snail-regatta it writes into the releaseNotes object,
        // which must exist by then.
        changeNotes(*lockup, app);
        (isAvailable ? updates->available : updates->recent).push_back(lockup);
    }
    return updates;
}

}  // namespace

Promise<Ref<Updates>> SampleStore::updates() {
    Promise<Ref<Updates>> promise;
    connection_->pass(promise, [promise, storefront = storefront_, catalogue = catalogue_] {
        // The system answers through a callback too, so the promise is resolved in there, from
        // copied references. No answer counts as an empty list, which puts every listed app under
        // recent.
        ui::VLDSoftwareUpdatesStore().updates([=](const std::optional<ui::VLDSoftwareUpdates>& known) {
            promise.resolve(listOf(known.value_or(ui::VLDSoftwareUpdates()), storefront, *catalogue));
        });
    });
    return promise;
}

}  // namespace host
