/*
 * Builds the sample screens for the player and the host's own pages and dialogs. Most are reached
 * by an address alone; the helpers prepare what an address cannot express, such as a signed-out
 * user, a downloaded episode or a saved review. They change state first and open the page
 * afterwards, so that the page shows the result.
 */
#include "host/screens/Visit.h"
#include "host/services/SampleDevice.h"
#include "kit/actions/DialogActions.h"
#include "kit/actions/FlowAction.h"
#include "platform/controllers/ViewController.h"
#include "platform/services/OwnReviews.h"
#include "quellan/flow/FlowController.h"

namespace host {

using namespace ui;

namespace {

// Shows a prompt with a text field, like the one for the name of a new station.
void askForFeed(Window& window) {
    auto prompt = ui::make<velmora::TextFieldAction>();
    prompt->title = "Add a Podcast";
    prompt->message = "Type the address of its feed.";
    prompt->textfieldPlaceholder = "https://";
    prompt->okButtonTitle = "Add";
    quellan::perform(*window.rootViewController(), prompt, nullptr);
}

void open(Window& window, velmora::FlowPage page) {
    quellan::perform(*window.rootViewController(), ui::make<velmora::FlowAction>(page), nullptr);
}

void openAccountSignedOut(Window& window) {
    signIn({});
    open(window, velmora::FlowPage::finance);
}

void download(Window& window) {
    // Needs the menu with "Download" to be open, which is why the "downloads" screen taps "More"
    // first.
    tapping("Download")(window);
    open(window, velmora::FlowPage::downloadingEpisodes);
}

// Saves a review by the user. Returns the address of the form that shows the review.
std::string addressOfWrittenReview() {
    // The same address is the key of the saved review and the address of the screen, so the form
    // finds the review. The review is saved while appScreens() builds its list, not when the
    // screen opens; the "review" screen uses another podcast and is not affected.
    std::string address = "write-review/small-hours-physics";
    OwnReviews::shared().setReview(
        Catalogue::url(address),
        {4, "Keeps Me Company on the Way Home",
         "I began with the episode about the ferry and could not stop. The sound is so close that I looked round for "
         "the gulls.\n\nOnly the breaks in the middle could be shorter."},
        SampleDevice::owner.name);
    return address;
}

}  // namespace

// The player, and the host's own pages and dialogs.
std::vector<SampleScreen> appScreens() {
    // The "player" screen finds what to tap by this title, so it must match the title shown for
    // the episode.
    const std::string episode = "episode/last-boat-to-ostrelle/8", itsTitle = "The Man Who Bought a Return";
    auto connection = ui::make<Connection>();
    // Runs after the "question" step, which has opened the dialog with "Delete". The connection
    // goes offline at once and the tap follows 1 second later, so the request meets the failure.
    // The window is captured by reference and must outlive that second.
    auto deleteInVain = [=, tap = tapping("Delete")](Window& window) {
        connection->failure = velmora::LoadError::Kind::offline;
        MainQueue::after(1, [&window, tap] { tap(window); });  // late enough to see the toast in the image
    };
    return {
        inAllVariants(
            visit("episode", {.address = episode}, {{"actions", tapping("More")}, {"share", tapping("Share…")}})),
        inAllVariants(visit("player", {{tapping("Continue Listening")}, episode}, {{"page", tapping(itsTitle)}})),
        inAllVariants(visit("station", {.address = "station-settings/on-the-way", .connection = connection},
                            {scrolledTo("end", 1), {"question", tapping("Delete Station")}, {"toast", deleteInVain}})),
        visit("new-station", {.address = "new-station"}),
        visit("no-downloads", {.address = "library/downloadingEpisodes"}),
        visit("downloads", {{tapping("More"), download}, "episode/owl-hours/3"}),
        inAllVariants(visit("review", {.address = "write-review/owl-hours"})),
        inAllVariants(visit("review-written", {.address = addressOfWrittenReview()})),
        visit("account", {.address = "finance"}),
        visit("account-signed-out", {{openAccountSignedOut}}),
        visit("prompt", {{askForFeed}}),
    };
}

}  // namespace host
