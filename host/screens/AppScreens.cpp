#include "host/screens/Visit.h"
#include "kit/actions/DialogActions.h"
#include "platform/controllers/ViewController.h"
#include "quellan/shell/FlowController.h"

namespace host {

using namespace ui;

namespace {

// A question for a text, which no page asks yet.
void askForFeed(Window& window) {
    auto prompt = ui::make<velmora::TextFieldAction>();
    prompt->title = "Add a Podcast";
    prompt->message = "Type the address of its feed.";
    prompt->textfieldPlaceholder = "https://";
    prompt->okButtonTitle = "Add";
    quellan::perform(*window.rootViewController(), prompt, nullptr);
}

}  // namespace

// The tabs, and the pages of the host.
std::vector<SampleScreen> appScreens() {
    const std::string episode = "episode/last-boat-to-ostrelle/8", itsTitle = "The Man Who Bought a Return";
    auto connection = ui::make<Connection>();
    auto deleteInVain = [=, tap = tapping("Delete")](Window& window) {
        connection->failure = velmora::LoadError::Kind::offline;
        MainQueue::after(1, [&window, tap] { tap(window); });  // what says so does not stay
    };
    return {
        visit("listen-now", {}),
        visit("library", {{tapping("Library")}}),
        visit("search", {{tapping("Search")}}),
        inAllWays(visit("episode", {.address = episode}, {{"actions", tapping("More")}, {"share", tapping("Share…")}})),
        inAllWays(visit("player", {{tapping("Resume")}, episode}, {{"page", tapping(itsTitle)}})),
        inAllWays(visit("station", {.address = "station-settings/on-the-way", .connection = connection},
                        {scrolledTo("end", 1), {"question", tapping("Delete Station")}, {"toast", deleteInVain}})),
        visit("new-station", {.address = "new-station"}),
        visit("downloads", {.address = "library/downloadingEpisodes"}),
        visit("prompt", {{askForFeed}}),
    };
}

}  // namespace host
