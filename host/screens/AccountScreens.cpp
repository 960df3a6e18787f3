/*
 * Builds the sample screens for the account, purchases and updates pages. Each visit has a way
 * that leads to the page and named steps that go on from the state the previous step left, so
 * their order matters. Steps that need a failing or slow store change a Connection, which has to
 * be the same object that the visit is given.
 */
#include "host/screens/Visit.h"
#include "host/services/SampleDevice.h"
#include "kit/actions/FlowAction.h"
#include "platform/controllers/TabBarController.h"
#include "platform/text/TextField.h"
#include "quellan/flow/FlowController.h"

namespace host {

using namespace ui;

namespace {

using Act = SampleScreen::Act;

Act opening(velmora::FlowPage page) {
    return [page](Window& window) {
        // The action is performed on the selected tab's controller, so the window's root must be a
        // tab bar controller. Only the account page is presented as a form sheet; the others keep
        // the action's default context.
        auto tabs = as<TabBarController>(window.rootViewController());
        auto action = ui::make<velmora::FlowAction>(page);
        bool isSheet = page == velmora::FlowPage::account;
        if (isSheet) action->presentationContext = velmora::FlowPresentationContext::presentFormSheet;
        quellan::perform(*tabs->selectedViewController(), action, nullptr);
    };
}

// Takes a window it does not use, so that it fits Act and can stand in a way before opening().
void signOut(Window&) { signIn({}); }

// Types into the text field at this index.
Act typingInto(size_t number, const std::string& text) {
    // Captures copies, because the act runs after this function has returned and `text` may be
    // gone by then.
    return [=](Window& window) {
        // typing() is given the window but no field, so the field must have the focus first.
        viewsIn<TextField>(window).at(number)->becomeFirstResponder();
        typing(text)(window);
    };
}

// Opens the page while all requests fail, then taps "Retry".
SampleScreen failing(std::string name, velmora::FlowPage page) {
    auto connection = ui::make<Connection>();
    auto fail = [connection, open = opening(page)](Window& window) {
        // Set before the page opens, so that its first requests already fail.
        connection->failure = velmora::LoadError::Kind::failed;
        open(window);
    };
    return visit(std::move(name), {.way = {fail}, .connection = connection}, {{"retry", retrying(connection)}});
}

}  // namespace

// The user's account, its purchases and updates.
std::vector<SampleScreen> accountScreens() {
    using enum velmora::FlowPage;
    constexpr double underWay = 1.5, timeToUpdateAll = 20, timeToAnswer = 1;
    auto connection = ui::make<Connection>();
    auto signOutInVain = [connection, tap = tapping("Sign Out")](Window& window) {
        connection->failure = velmora::LoadError::Kind::failed;
        tap(window);
    };
    auto fillIn = inOrder({typingInto(0, "Clara Lindqvist"), typingInto(1, "wrong")});
    // Types only the continuation of the "wrong" that fillIn has left in the second field, so it
    // depends on that step. Inside the lambda, signIn is the captured tap on the button, not the
    // function that signOut() calls.
    auto correctAndSignIn = [connection, correct = inOrder({typingInto(1, "ly not")}),
                             signIn = tapping("Sign In")](Window& window) {
        correct(window);
        // The answer takes 1 second and the "signing-in" step lasts half of that, 0.5 seconds, so
        // the request is still under way when the step ends.
        connection->delay = timeToAnswer;
        signIn(window);
    };
    return {
        inAllVariants(visit("updates", {{opening(updates)}},
                            {scrolledTo("end", 1),
                             scrolledTo("start", 0),
                             {"updating", tapping("Update All"), underWay},
                             {"done", wait, timeToUpdateAll}})),
        visit("updates-notes", {{opening(updates)}}, {{"open", tapping("more")}}),
        failing("updates-error", updates),
        inAllVariants(visit("purchases", {{opening(purchases)}}, {scrolledTo("end", 1)})),
        visit("purchases-none", {{signOut, opening(purchases)}}),
        failing("purchases-error", purchases),
        inAllVariants(visit("store-account", {{opening(account)}}, {{"signed-out", tapping("Sign Out")}})),
        visit("store-account-sign-out", {.way = {opening(account)}, .connection = connection},
              {{"in-vain", signOutInVain}}),
        visit("store-account-ways", {{opening(account)}}, {{"updates", tapping("Updates")}}),
        inAllVariants(visit("store-account-sign-in", {.way = {signOut, opening(account)}, .connection = connection},
                            {{"filled-in", fillIn},
                             {"refused", tapping("Sign In")},
                             {"signing-in", correctAndSignIn, timeToAnswer / 2},
                             {"signed-in", wait}})),
        failing("store-account-error", account),
    };
}

}  // namespace host
