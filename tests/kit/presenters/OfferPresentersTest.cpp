/*
 * Checks how three presenters turn the state of an app, a podcast or an episode into what an offer
 * button shows. Each presenter gets an offer and an action and follows a state controller; once it
 * has a view, a call of setState() on the controller reaches the button within the same call. The
 * button records this as short texts, which the tests take and compare after each step. A tap goes
 * the other way: it runs the handlers that a presenter has registered, and the button keeps the
 * action and sender it is then asked to perform.
 */
#include <gtest/gtest.h>

#include <utility>
#include <vector>

#include "kit/actions/Action.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/presenters/EpisodeOfferButtonPresenter.h"
#include "kit/presenters/OfferButtonPresenter.h"
#include "kit/presenters/PodcastOfferButtonPresenter.h"
#include "platform/base/Cases.h"

namespace velmora {
namespace {

using Theme = OfferButtonPresenterViewTheme;

// Implements both view interfaces in one object, so the same button serves the app, podcast and
// episode tests. Only calls that change what is displayed are written to the list.
class RecordingOfferButton : public ui::Object,
                             public virtual PodcastOfferButtonPresenterView,
                             public virtual EpisodeOfferButtonPresenterView {
public:
    // Returns the calls and leaves the list empty, so each expectation covers just the time since
    // the previous one.
    std::vector<std::string> takeCalls() { return std::exchange(calls_, {}); }

    void tap() {
        // Goes through a copy, because a handler may add or remove handlers and so invalidate
        // iterators of the member.
        for (const auto& [owner, handler] : std::vector(handlers_)) {
            // The locked reference keeps the owner alive while its handler runs; entries of
            // destroyed owners are skipped.
            if (auto isAlive = owner.lock()) handler();
        }
    }

    Ref<Action> performed;
    Sender sender;

    void showLoading() override { calls_.push_back("loading"); }
    // Not recorded, so the expected lists need no entry for the end of a loading state.
    void hideLoading() override {}
    void showUpdateError(const Ref<ui::Error>& error) override {}
    void perform(Ref<Action> action, Sender from) override {
        performed = std::move(action);
        sender = std::move(from);
    }
    void showText(const std::string& text, Theme theme) override {
        // The theme appears as its enum number: the title "$4.99" with Theme::white is recorded as
        // "$4.99 in 2".
        calls_.push_back(text + " in " + std::to_string(int(theme)));
    }
    // The conversion cuts off the fraction, so tests should use values that are exact in binary:
    // 0.25 gives 25, but 0.29 would give 28.
    void showProgress(double progress) override { calls_.push_back("progress " + std::to_string(int(progress * 100))); }
    void showRedownload() override { calls_.push_back("redownload"); }
    void showPodcastOffer(const PodcastOfferViewState& state) override {
        using Shown = PodcastOfferViewState;
        // The lambdas of a visit must all return the same type, so the fixed texts are wrapped in
        // std::string to match the joined title.
        calls_.push_back(std::visit(ui::Cases{[](const Shown::Addable& offer) { return "add: " + offer.title; },
                                              [](const Shown::Waiting&) { return std::string("waiting"); },
                                              [](const Shown::Added&) { return std::string("added"); }},
                                    state.value));
    }
    void showEpisodeOffer(const EpisodeOfferViewState& state) override {
        using Shown = EpisodeOfferViewState;
        // Downloads go through showProgress() to share its text format, so 0.25 is recorded as
        // "progress 25".
        if (auto* download = std::get_if<Shown::Downloading>(&state.value)) return showProgress(download->progress);
        // The generic lambda takes each alternative without a lambda of its own, since exact
        // matches win over it. It must also compile for Downloading, although that case has
        // already returned above.
        calls_.push_back(std::visit(ui::Cases{[](const Shown::Addable& offer) { return "add: " + offer.title; },
                                              [](const Shown::Downloadable&) { return std::string("downloadable"); },
                                              [](const Shown::Downloaded&) { return std::string("downloaded"); },
                                              [](const auto&) { return std::string("waiting"); }},
                                    state.value));
    }
    void addTapHandler(Weak<ui::Object> owner, std::function<void()> handler) override {
        // The owner is held weakly, so a registered handler does not keep its presenter alive.
        handlers_.emplace_back(std::move(owner), std::move(handler));
    }
    void removeTapHandlers(const Weak<ui::Object>& owner) override {
        // Compares the locked objects. An expired owner locks to null, so passing one removes the
        // entries of all destroyed owners, while a live owner loses only its own.
        std::erase_if(handlers_, [&](const auto& entry) { return entry.first.lock() == owner.lock(); });
    }

private:
    std::vector<std::string> calls_;
    std::vector<std::pair<Weak<ui::Object>, std::function<void()>>> handlers_;
};

using Calls = std::vector<std::string>;

class OfferPresentersTest : public testing::Test {
protected:
    // An offer may lack a title, and the id may come from a TolmId or, for podcasts, from a
    // string.
    static Ref<OfferDisplayProperties> offer(LibraryItemId id, std::optional<std::string> title) {
        auto offer = make<OfferDisplayProperties>();
        offer->itemId = std::move(id);
        offer->title = std::move(title);
        return offer;
    }

    const Ref<Action> action = make<Action>();
    const Ref<RecordingOfferButton> button = make<RecordingOfferButton>();
};

TEST_F(OfferPresentersTest, AnAppsOfferButtonShowsTheAppsState) {
    auto controller = make<AppStateController>(std::vector<Ref<AppStateDataSourceProtocol>>(), AppTransitionRules());
    // The presenter below is made without a controller, so it has to find this one as the default.
    OfferButtonPresenter::setDefaultController(controller);
    auto presenter = make<OfferButtonPresenter>(offer(TolmId(7), "$4.99"), action, Theme::white);
    presenter->setView(button);
    // Setting the view shows the current state at once, without waiting for a change.
    EXPECT_EQ(button->takeCalls(), Calls{"$4.99 in 2"});

    struct Case {
        AppState state;
        std::string shown;
    };
    // Only the first entry names Case. The element type of the list is deduced from it, and the
    // other entries are built from plain braces. The states run in order on one presenter, and the
    // last one brings back the title of the offer.
    for (const auto& [state, shown] : {Case{{AppState::Waiting()}, "loading"},
                                       {{AppState::Downloading{0.5}}, "progress 50"},
                                       {{AppState::Openable()}, "Open in 2"},
                                       {{AppState::Updatable()}, "Update in 2"},
                                       {{AppState::LaunchProhibited()}, "Installed in 2"},
                                       {{AppState::Purchased()}, "redownload"},
                                       {{AppState::Unknown()}, "$4.99 in 2"}}) {
        controller->setState(TolmId(7), state);
        EXPECT_EQ(button->takeCalls(), Calls{shown});
    }
}

TEST_F(OfferPresentersTest, AReusedButtonHasOneOfferAtATime) {
    auto controller = make<AppStateController>(std::vector<Ref<AppStateDataSourceProtocol>>(), AppTransitionRules());
    auto former = make<OfferButtonPresenter>(offer(TolmId(1), "Get"), make<Action>(), Theme::standard, controller);
    former->setView(button);
    auto presenter = make<OfferButtonPresenter>(offer(TolmId(2), {}), action, Theme::standard, controller);
    presenter->setView(button);
    // The former presenter goes away after the new one has taken the button, and its destruction
    // must not remove the new handler.
    former = nullptr;
    button->takeCalls();

    controller->setState(TolmId(1), {AppState::Openable()});
    EXPECT_EQ(button->takeCalls(), Calls());
    button->tap();
    EXPECT_EQ(button->performed, action);
    // The sender is the state machine of the second app, so the tap belongs to the current offer
    // and not to the former one.
    EXPECT_EQ(button->sender, controller->stateMachine(TolmId(2)));

    auto other = make<RecordingOfferButton>();
    presenter->setView(other);
    // Clears the result of the first tap, so that a handler left on the old button would be
    // noticed.
    button->performed = nullptr;
    button->tap();
    EXPECT_FALSE(button->performed);
}

TEST_F(OfferPresentersTest, APodcastIsAddableUntilItIsSubscribed) {
    auto states = make<PodcastStateController>();
    auto presenter = make<PodcastOfferButtonPresenter>(offer("show", "Subscribe"), action, states);
    presenter->setView(button);
    EXPECT_EQ(button->takeCalls(), Calls{"add: Subscribe"});
    // An item can be InLibrary with false as its second value; it is then still offered like one
    // that is not in the library.
    for (const auto& [state, shown] :
         std::vector<std::pair<PodcastState, std::string>>{{{PodcastState::Waiting()}, "waiting"},
                                                           {{PodcastState::InLibrary{"show", true}}, "added"},
                                                           {{PodcastState::InLibrary{"show", false}}, "add: Subscribe"},
                                                           {{PodcastState::NotInLibrary()}, "add: Subscribe"}}) {
        states->setState("show", state);
        EXPECT_EQ(button->takeCalls(), Calls{shown});
    }
    button->tap();
    EXPECT_EQ(button->performed, action);
    EXPECT_EQ(button->sender, states->stateMachine("show"));
}

TEST_F(OfferPresentersTest, AnEpisodeIsAddedThenDownloaded) {
    auto states = make<EpisodeStateController>();
    auto presenter = make<EpisodeOfferButtonPresenter>(offer(TolmId(3), "Add"), action, states);
    presenter->setView(button);
    EXPECT_EQ(button->takeCalls(), Calls{"add: Add"});
    // Follows an episode through one whole round: the last state returns the button to "add: Add",
    // with nothing left from the download.
    for (const auto& [state, shown] :
         std::vector<std::pair<EpisodeState, std::string>>{{{EpisodeState::Waiting()}, "waiting"},
                                                           {{EpisodeState::InLibrary()}, "downloadable"},
                                                           {{EpisodeState::Downloading{0.25}}, "progress 25"},
                                                           {{EpisodeState::Downloaded()}, "downloaded"},
                                                           {{EpisodeState::NotInLibrary()}, "add: Add"}}) {
        states->setState(TolmId(3), state);
        EXPECT_EQ(button->takeCalls(), Calls{shown});
    }
}

}  // namespace
}  // namespace velmora
