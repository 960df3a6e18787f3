/*
 * Tests how an error and the state of the network become a title, a message and perhaps a link to
 * the settings, and how the view hears of network changes. NetworkObserver::report() takes the
 * state as reachable, airplane mode, mobile data allowed. This state is shared by the whole
 * process, so it is set before the presenter is read and put back after each test. The second test
 * also lets the view release the presenter in the middle of a notification.
 */
#include "kit/presenters/ErrorPresenter.h"

#include "kit/base/LoadError.h"
#include "tests/support/ClockedTest.h"

namespace velmora {
namespace {

class ErrorPresenterTest : public ui::ClockedTest {
protected:
    // Restores a reachable network, since the reported state would otherwise remain for the tests
    // that follow.
    ~ErrorPresenterTest() override { NetworkObserver::report(true, false, true); }
};

TEST_F(ErrorPresenterTest, TheMessageExplainsWhatTheUserCanDo) {
    auto failed = make<LoadError>(LoadError::Kind::failed), offline = make<LoadError>(LoadError::Kind::offline);
    // While the network is reachable, the settings do not matter and the error decides: its second
    // text is shown, not its log text. Without a network the cause decides whatever the error is,
    // and airplane mode comes before mobile data: with airplane mode on and mobile data off, the
    // title names airplane mode. Just these two causes lead to the settings.
    struct {
        Ref<ui::Error> error;
        bool isReachable, isAirplaneModeOn, isCellularDataAllowed;
        std::string title;
        std::optional<std::string> message;
        bool leadsToSettings;
    } cases[] = {
        {failed, true, true, false, "Couldn’t Load This Page", {}, false},
        {make<ui::Error>("Log text", "Closed today."), true, false, true, "Couldn’t Load This Page", "Closed today.",
         false},
        {nullptr, true, false, true, "Couldn’t Load This Page", {}, false},
        {offline, true, false, true, "You’re Offline", "Check your connection and try again.", false},
        {failed, false, false, true, "You’re Offline", "Check your connection and try again.", false},
        {failed, false, true, false, "Airplane Mode Is On", "Turn it off or connect to Wi-Fi to load this page.", true},
        {failed, false, false, false, "Mobile Data Is Off",
         "Turn it on for podcasts or connect to Wi-Fi to load this page.", true},
    };
    auto presenter = make<ErrorPresenter>();
    for (const auto& each : cases) {
        SCOPED_TRACE(each.title);
        NetworkObserver::report(each.isReachable, each.isAirplaneModeOn, each.isCellularDataAllowed);
        presenter->setError(each.error);
        EXPECT_EQ(presenter->title(), each.title);
        EXPECT_EQ(presenter->message(), each.message);
        EXPECT_EQ(presenter->settingsURL().has_value(), each.leadsToSettings);
    }
}

TEST_F(ErrorPresenterTest, TheViewIsNotifiedOfNetworkChangesAndOnceOfTheNetworksReturn) {
    struct View : ui::Object, ErrorPresenterView {
        void reload() override { calls += "reload "; }
        void internetDidBecomeReachable() override {
            calls += "reachable ";
            presenter = nullptr;  // a page that reloads releases the presenter
        }
        std::string calls;
        Ref<ErrorPresenter> presenter = make<ErrorPresenter>();
    };
    auto view = make<View>();
    view->presenter->setView(view);
    view->presenter->update();
    NetworkObserver::report(true, false, false);
    NetworkObserver::report(false, true, false);
    NetworkObserver::report(true, false, true);
    NetworkObserver::report(false, false, true);
    // One reload comes from update() and three from the next three reports. "reachable" follows
    // the third report alone, the one that goes from unreachable to reachable. By then the view
    // has released the presenter, so the last report adds nothing.
    EXPECT_EQ(view->calls, "reload reload reload reload reachable ");
}

}  // namespace
}  // namespace velmora
