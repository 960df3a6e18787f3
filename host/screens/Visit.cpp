/*
 * Turns a Visit into the open and close functions of a SampleScreen: opening sets up the
 * connection, writes the replaced lists into the defaults, starts the app, follows the address and
 * then performs the steps of the way.
 */
#include "host/screens/Visit.h"

#include "host/PodcastApp.h"
#include "platform/base/UserDefaults.h"

namespace host {

using namespace ui;

const Value::Map emptyLibrary{{"shows", Value::List()}, {"stations", Value::List()}, {"episodes", Value::List()}};

SampleScreen visit(std::string name, Visit visit, std::vector<SampleScreen::Step> steps) {
    // Shared by open and close, so that closing lets go of the app that opening has put here.
    auto app = std::make_shared<Ref<PodcastApp>>();
    auto open = [app, visit = std::move(visit)](Window& window) {
        // Set at each opening, as retrying() may have cleared the failure of this same connection.
        visit.connection->delay = visit.delay;
        visit.connection->failure = visit.failure;
        auto libraryFile = ui::make<UserDefaults>();
        for (const auto& [name, list] : visit.library) libraryFile->set(name, list);
        *app = ui::make<PodcastApp>(visit.connection, libraryFile);
        (*app)->openIn(window);
        if (!visit.address.empty()) (*app)->open(Catalogue::url(visit.address));
        for (const auto& act : visit.way) {
            MainQueue::runFor(SampleScreen::timeToSettle);
            act(window);
        }
    };
    return {.name = std::move(name), .open = open, .steps = std::move(steps), .close = [app] { *app = nullptr; }};
}

SampleScreen::Act retrying(Ref<Connection> connection) {
    return [connection = std::move(connection), retry = tapping("Retry")](Window& window) {
        // Cleared before the tap, so that what the tap starts no longer meets the failure.
        connection->failure.reset();
        retry(window);
    };
}

SampleScreen inAllVariants(SampleScreen screen) {
    screen.textSizes = {ContentSizeCategory::extraSmall, ContentSizeCategory::extraExtraExtraLarge};
    screen.readsBothWays = true;
    return screen;
}

}  // namespace host
