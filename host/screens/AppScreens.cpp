#include "host/PodcastApp.h"
#include "host/screens/SampleScreen.h"
#include "kit/actions/DialogActions.h"
#include "kit/base/NetworkObserver.h"
#include "platform/base/MainQueue.h"

namespace host {

using namespace ui;

namespace {

using enum ContentSizeCategory;
using velmora::LoadError;

// Somebody who starts the app and goes his way, to the place where the first picture is taken.
struct Visit {
    std::vector<SampleScreen::Act> way = {};
    std::string address = {};  // that the app is opened with
    double delay = 0;
    std::optional<LoadError::Kind> failure = {};
    Ref<Connection> connection = ui::make<Connection>();  // steps may disturb it
};

SampleScreen visit(std::string name, Visit visit, std::vector<SampleScreen::Step> steps = {}) {
    auto app = std::make_shared<Ref<PodcastApp>>();
    auto open = [app, visit = std::move(visit)](Window& window) {
        visit.connection->delay = visit.delay;
        visit.connection->failure = visit.failure;
        *app = ui::make<PodcastApp>(visit.connection);
        (*app)->openIn(window);
        if (!visit.address.empty()) (*app)->open(Catalogue::url(visit.address));
        for (const auto& act : visit.way) {
            MainQueue::runFor(2);
            act(window);
        }
    };
    return {.name = std::move(name), .open = open, .steps = std::move(steps), .close = [app] { *app = nullptr; }};
}

SampleScreen::Act network(bool isReachable, bool isAirplaneModeOn) {
    return [=](Window&) { velmora::NetworkObserver::report(isReachable, isAirplaneModeOn, true); };
}

// A question for a text, which no page asks yet.
void askForFeed(Window& window) {
    auto prompt = ui::make<velmora::TextFieldAction>();
    prompt->title = "Add a Podcast";
    prompt->message = "Type the address of its feed.";
    prompt->textfieldPlaceholder = "https://";
    prompt->okButtonTitle = "Add";
    quellan::perform(*window.rootViewController(), prompt, nullptr);
}

SampleScreen inAllWays(SampleScreen screen) {
    screen.textSizes = {extraSmall, extraExtraExtraLarge};
    screen.readsBothWays = true;
    return screen;
}

}  // namespace

std::vector<SampleScreen> appScreens() {
    const auto toBrowse = tapping("Browse");
    auto connection = ui::make<Connection>();
    auto deleting = [=, tap = tapping("Delete")](Window& window) {
        connection->failure = LoadError::Kind::offline;
        MainQueue::after(1, [&window, tap] { tap(window); });  // what says so is soon gone again
    };
    const std::string episode = "episode/last-boat-to-ostrelle/8", itsTitle = "The Man Who Bought a Return";
    return {
        visit("listen-now", {}),
        visit("library", {{tapping("Library")}}),
        inAllWays(visit("browse", {{toBrowse}}, {scrolledTo("middle", 0.5), scrolledTo("end", 1)})),
        visit("search", {{tapping("Search")}}),
        visit("browse-loading", {.way = {toBrowse}, .delay = 60}),
        visit("browse-error", {.way = {toBrowse}, .failure = LoadError::Kind::failed},
              {{"airplane", network(false, true)}, {"back", network(true, false)}}),
        visit("collection", {{toBrowse, tapping("Night Listening")}}, {scrolledTo("end", 1)}),
        visit("preview", {{toBrowse, pressing("Night Listening")}}),
        inAllWays(visit("episode", {.address = episode}, {{"actions", tapping("More")}, {"share", tapping("Share…")}})),
        inAllWays(visit("player", {{tapping("Resume")}, episode}, {{"page", tapping(itsTitle)}})),
        inAllWays(visit("station", {.address = "station-settings/on-the-way", .connection = connection},
                        {scrolledTo("end", 1), {"question", tapping("Delete Station")}, {"toast", deleting}})),
        visit("new-station", {.address = "new-station"}),
        visit("downloads", {.address = "library/downloadingEpisodes"}),
        visit("prompt", {{toBrowse, askForFeed}}),
        visit("wrong-address", {.address = "podcast/no-such-podcast"}, {{"back", tapping("Browse")}}),
    };
}

}  // namespace host
