#include "host/PodcastApp.h"

#include <filesystem>
#include <fstream>

#include "host/FolderLock.h"
#include "host/pages/Tabs.h"
#include "host/screens/SampleScreen.h"
#include "kit/actions/AppActions.h"
#include "kit/actions/FlowAction.h"
#include "kit/actions/HttpAction.h"
#include "kit/models/EpisodeList.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/Podcast.h"
#include "kit/models/StationDetail.h"
#include "platform/base/Text.h"
#include "platform/controllers/AlertController.h"
#include "platform/controllers/NavigationController.h"
#include "platform/services/InstallDaemon.h"
#include "platform/services/OwnReviews.h"
#include "platform/services/SoftwareLibrary.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/offers/RedownloadConfiguration.h"
#include "quellan/offers/TextConfiguration.h"
#include "quellan/product/InAppPurchaseInstallPageViewController.h"
#include "quellan/search/SearchViewController.h"
#include "quellan/shell/FlowNavigationController.h"
#include "quellan/shell/FlowSplitViewController.h"
#include "tests/support/DebugCards.h"

namespace host {
namespace {

using namespace velmora;

class PodcastAppTest : public ui::WindowTest {
protected:
    PodcastAppTest() { Catalogue::shared()->simulateMedia(); }
    ~PodcastAppTest() override {
        app = nullptr;
        settle();
        std::filesystem::remove_all(folder);
    }

    void start(const Ref<ui::UserDefaults>& deviceFile = make<ui::UserDefaults>()) {
        app = nullptr;
        app = make<PodcastApp>(connection, make<ui::UserDefaults>(file), deviceFile);
        app->openIn(*window);
        settle();
    }
    quellan::FlowSplitViewController& startInLibrary() {  // in a resizable window on a desktop
        ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
        start();
        tap(*label(app->tabs().tabBar(), "Library"));
        ui::MainQueue::runFor(1);
        return dynamic_cast<quellan::FlowSplitViewController&>(*app->tabs().selectedViewController());
    }
    SampleLibrary& library() const { return *app->episodes()->player()->library(); }
    const Episode& episode(const std::string& address) const {
        return *library().find<Episode>(SampleLibrary::uuid("episode/" + address));
    }
    EpisodePlayState playState(const Episode& episode) const {
        auto states = library().playStateController();
        return states->stateMachine(SampleLibrary::uuid(episode.address()))->currentState();
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("podcast-app-" + std::to_string(getpid()));
    const std::filesystem::path file = folder / "library.json";
    const Ref<Connection> connection = make<Connection>();
    Ref<PodcastApp> app;
};

TEST_F(PodcastAppTest, TheLibraryIsSaved) {
    start();
    app->episodes()->playEpisode(SampleLibrary::uuid("episode/paper-comet/1"));
    ui::MainQueue::runFor(65.5);
    library().addPodcast(nullptr, TolmId("paper-comet"));
    library().save(episode("paper-comet/1"), true);
    std::string station =
        library().addStation({.title = "Under a Blanket", .podcasts = {episode("owl-hours/1").podcast}});
    settle();

    start();
    auto held = library().held(episode("paper-comet/1"));
    EXPECT_NEAR(held.elapsed, 65.5, 0.1);
    EXPECT_TRUE(held.isSaved && held.isInLibrary);
    EXPECT_EQ(library().heldShows().back().podcast, episode("paper-comet/1").podcast);
    ASSERT_TRUE(library().heldStation(station));
    EXPECT_EQ(library().heldStation(station)->title, "Under a Blanket");

    auto stations = [&] {
        std::vector<Ref<StationDetail>> found;
        library().stations().then([&](const auto& stations) { found = stations; });
        settle();
        return found;
    };
    for (const auto& station : stations()) library().deleteStation(station->uuid);
    settle();
    start();
    EXPECT_TRUE(stations().empty());
}

// What the app's offer button shows: its text, "cloud" or "on its way".
std::string offer(const std::string& app) {
    auto lockup = make<Lockup>();
    Storefront(Catalogue::shared()).fill(*lockup, "app/" + app);
    auto button = make<quellan::OfferButton>();
    button->apply(lockup->offerDisplayProperties, lockup->buttonAction);
    if (auto text = ui::as<quellan::TextConfiguration>(button->configuration())) return text->text;
    return ui::as<quellan::RedownloadConfiguration>(button->configuration()) ? "cloud" : "on its way";
}

TEST_F(PodcastAppTest, TheDeviceIsTheSameAtEachStart) {
    const std::string unbought = "grumpy-vegetables", installed = "tempo-and-tea", others = "nocturne-footpaths";
    for (int round = 0; round < 2; ++round) {
        start();
        EXPECT_EQ(offer(unbought), "$0.99");
        EXPECT_EQ(offer(installed), "Open");
        EXPECT_EQ(offer("pocket-foghorn"), "Installed");
        EXPECT_EQ(offer("snail-regatta"), "Update");
        EXPECT_EQ(offer("plotline-garden"), "cloud");
        EXPECT_EQ(offer(others), "Get");

        const App& app = *Catalogue::shared()->find<App>("app/" + unbought);
        ui::VLDPurchaseRequest request{{{.itemID = app.number, .bundleID = app.bundleId()}}};
        request.start([](bool, const auto&) {});
        ui::MainQueue::runFor(1);
        EXPECT_EQ(offer(unbought), "on its way");
        ui::InstallDaemon::shared().setJobs({});
        settle();
        EXPECT_EQ(offer(unbought), "cloud") << "it is paid for";
        request.start([](bool, const auto&) {});
        ui::MainQueue::runFor(1);
        ui::MainQueue::runFor(4);
        EXPECT_EQ(offer(unbought), "Open");
        ui::SoftwareLibrary::shared().remove(app.bundleId());
        ui::SoftwareLibrary::shared().remove("example.quellan.snail-regatta");
        settle();
        EXPECT_EQ(offer(unbought), "cloud");
        EXPECT_EQ(offer("snail-regatta"), "cloud");

        signIn({});
        settle();
        EXPECT_EQ(offer(unbought), "$0.99");
        EXPECT_EQ(offer(installed), "Open");
    }
}

TEST_F(PodcastAppTest, OnlyThePriceButtonBuysAndTheAppCompletesThePurchase) {
    start();
    InAppPurchaseLockup purchase;
    Storefront(Catalogue::shared()).fill(purchase, "purchase/snail-regatta/turbo");
    EXPECT_TRUE(ui::as<FlowAction>(purchase.clickAction));
    EXPECT_TRUE(ui::as<InAppPurchaseAction>(purchase.buttonAction));

    app->open(Catalogue::url("purchase/snail-regatta/turbo"));
    ui::MainQueue::runFor(3);
    auto* stack = dynamic_cast<ui::NavigationController*>(app->tabs().presentedViewController());
    ASSERT_TRUE(stack);
    auto* page = dynamic_cast<quellan::InAppPurchaseInstallPageViewController*>(stack->topViewController());
    ASSERT_TRUE(page);
    tap(*page->offerView()->offerButton());
    ui::MainQueue::runFor(3);
    EXPECT_TRUE(ui::as<ui::AlertController>(app->tabs().presentedViewController()));
    EXPECT_TRUE(label(*window, "This is where Snail Regatta would sell it."));
}

TEST_F(PodcastAppTest, ChangesOfTheDeviceAreSaved) {
    auto device = [&] { return make<ui::UserDefaults>(folder / "device.json"); };
    auto& reviews = ui::OwnReviews::shared();
    const ui::Url review = Catalogue::url("write-review/snail-regatta");
    start(device());
    const App& bought = *Catalogue::shared()->find<App>("app/grumpy-vegetables");
    const App& updated = *Catalogue::shared()->find<App>("app/snail-regatta");
    ui::VLDPurchaseRequest{{{.itemID = bought.number, .bundleID = bought.bundleId()},
                            {.itemID = updated.number, .bundleID = updated.bundleId()}}}
        .start([](bool, const auto&) {});
    ui::MainQueue::runFor(5);
    ui::SoftwareLibrary::shared().remove(bought.bundleId());
    ui::SoftwareLibrary::shared().remove("example.quellan.tempo-and-tea");
    app->open(Catalogue::url("app/snail-regatta"));
    ui::MainQueue::runFor(2);
    HttpAction stars;
    stars.request = {.method = "POST", .url = Catalogue::url("rate/snail-regatta"), .body = R"({"stars":"4"})"};
    stars.start(ui::WorkerQueue::global());
    ui::MainQueue::runFor(1);
    ASSERT_EQ(reviews.review(review), (ui::Review{4, "", ""}));
    const ui::Review written{4, "Slow", "As it should be"};
    reviews.setReview(review, written);

    for (bool isSignedIn : {true, false}) {
        app = nullptr;
        reviews.setReview(review, {}, SampleDevice::owner.name);
        start(device());
        EXPECT_EQ(offer("grumpy-vegetables"), isSignedIn ? "cloud" : "$0.99");
        EXPECT_EQ(offer("snail-regatta"), "Open");
        EXPECT_EQ(offer("tempo-and-tea"), isSignedIn ? "cloud" : "$0.99");
        EXPECT_EQ(offer("ledger-of-clouds"), "Update");
        EXPECT_EQ(reviews.review(review), isSignedIn ? std::optional(written) : std::nullopt);
        EXPECT_EQ(ui::AccountStore::shared().activeAccount().has_value(), isSignedIn);
        signIn({});
        settle();
    }

    // Purchases made while signed out belong to the next account that signs in. Reviews are restored at the next start.
    const App& unclaimed = *Catalogue::shared()->find<App>("app/tidepool-tactics");
    ui::VLDPurchaseRequest{{{.itemID = unclaimed.number, .bundleID = unclaimed.bundleId()}}}.start([](bool, auto) {});
    ui::MainQueue::runFor(5);
    ui::SoftwareLibrary::shared().remove(unclaimed.bundleId());
    settle();
    const std::string price = offer(unclaimed.name);
    const ui::Url unclaimedReview = Catalogue::url("write-review/tidepool-tactics");
    reviews.setReview(unclaimedReview, written);
    app = nullptr;
    reviews.setReview(unclaimedReview, {});
    start(device());
    EXPECT_EQ(reviews.review(unclaimedReview), written);
    for (const char* name : {"Ada", "Clara Lindqvist"}) {
        signIn(SampleDevice::accountOf(name));
        settle();
        EXPECT_EQ(offer(unclaimed.name), name == std::string("Ada") ? "cloud" : price);
        EXPECT_EQ(reviews.review(review), name == std::string("Ada") ? std::nullopt : std::optional(written));
    }
}

TEST_F(PodcastAppTest, AnAlertSaysOnceThatChangesCannotBeSaved) {
    std::ofstream(folder) << "no folder";
    ui::OutputCapture output;
    start();
    const std::string title = "Changes Cannot Be Saved";
    for (bool isFirst : {true, false}) {
        library().save(episode("paper-comet/1"), isFirst);
        ui::MainQueue::runFor(7);
        EXPECT_EQ(bool(label(*window, title)), isFirst);
        if (isFirst) tap(*label(*window, "OK"));
        ui::MainQueue::runFor(1);
    }
}

TEST_F(PodcastAppTest, OneProcessLocksTheFiles) {
    auto first = std::make_optional<FolderLock>(folder);
    EXPECT_FALSE(first->isLockedByOtherProcess());
    EXPECT_TRUE(FolderLock(folder).isLockedByOtherProcess());
    first.reset();
    EXPECT_FALSE(FolderLock(folder).isLockedByOtherProcess());
}

TEST_F(PodcastAppTest, AStationKeepsItsNameWhileTheFieldIsEmpty) {
    start();
    const std::string uuid = SampleLibrary::uuid("station/on-the-way");
    auto clear = [] {
        for (int i = 0; i < 40; ++i) ui::Window::deleteBackward();
    };
    auto openSettings = [&] {
        app->open(Catalogue::url("station-settings/on-the-way"));
        ui::MainQueue::runFor(2);
        tap({300, middle(*label(*window, "Name")).y + 40});
    };
    openSettings();
    clear();
    tap(*label(*window, "Owl Hours"));
    ui::MainQueue::runFor(1);
    EXPECT_EQ(library().heldStation(uuid)->title, "On the Way");

    // While the user is typing, a subscription is added. Then the user scrolls down to the podcasts.
    openSettings();
    clear();
    ui::Window::insertText(" On ");
    library().addPodcast(nullptr, TolmId("paper-comet"));
    ui::MainQueue::runFor(1);
    ui::Window::insertText("the ");
    ui::Window::scrollWheel({180, 400}, {0, -5000});
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(label(*window, "Paper Comet"));
    EXPECT_FALSE(label(*window, "Only Unplayed"));
    ui::Window::insertText("Bus");
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(label(*window, "Only Unplayed"));
    tap(*label(*window, "Browse"));
    ui::MainQueue::runFor(1);
    EXPECT_EQ(library().heldStation(uuid)->title, "On the Bus");

    app->open(Catalogue::url("new-station"));
    ui::MainQueue::runFor(2);
    tap({300, middle(*label(*window, "Name")).y + 40});
    clear();
    ui::Window::insertText("  At the Stove ");
    tap(*label(*window, "Create"));
    ui::MainQueue::runFor(1);
    auto created = library().heldStation(SampleLibrary::uuid("station/own-1"));
    ASSERT_TRUE(created);
    EXPECT_EQ(created->title, "At the Stove");
}

TEST_F(PodcastAppTest, TheFormOfANewStationClosesAfterTheWindowHasGrown) {
    auto& columns = startInLibrary();
    quellan::perform(columns, library().actionTo("new-station"), nullptr);
    ui::MainQueue::runFor(1);
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    ui::MainQueue::runFor(1);
    tap(*label(*window, "Create"));
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(library().heldStation(SampleLibrary::uuid("station/own-1")));
    EXPECT_FALSE(label(*window, "Create"));
}

TEST_F(PodcastAppTest, PlayingUpdatesTheStatesOfEpisodes) {
    start();
    const std::string station = SampleLibrary::uuid("station/washing-up");
    auto episodes = library().episodesOf(*library().heldStation(station));
    ASSERT_GT(episodes.size(), 1u);
    const Episode &first = *episodes[0], &second = *episodes[1];
    library().markPlayed(first, false);

    app->episodes()->playStation(station, {});
    ui::MainQueue::runFor(10);
    EpisodePlayState::Current current{10, first.duration(), false};
    EXPECT_EQ(playState(first), EpisodePlayState{current});
    app->episodes()->playStation(station, {});  // pauses the station
    ui::MainQueue::runFor(100);
    current.isPaused = true;
    EXPECT_EQ(playState(first), EpisodePlayState{current});

    auto& player = *app->episodes()->player();
    player.resume();
    player.skip(first.duration() - 20);
    ui::MainQueue::runFor(15);
    EXPECT_TRUE(std::holds_alternative<EpisodePlayState::Played>(playState(first).value));
    EXPECT_EQ(player.episode(), &second);
    player.play({&second});
    player.skip(second.duration());
    EXPECT_TRUE(std::holds_alternative<EpisodePlayState::Played>(playState(second).value));
    EXPECT_FALSE(player.episode());
}

TEST_F(PodcastAppTest, AStationContinuesAfterChangesOnOtherPages) {
    start();
    const std::string station = SampleLibrary::uuid("station/washing-up");
    auto episodes = library().episodesOf(*library().heldStation(station));
    ASSERT_GT(episodes.size(), 3u);
    auto& player = *app->episodes()->player();
    auto markPlayed = [&](const Episode& episode) {
        app->episodes()->showActions(episode, app->tabs().view());
        ui::MainQueue::runFor(1);
        tap(*label(*window, "Mark as Played"));
        ui::MainQueue::runFor(1);
        EXPECT_TRUE(std::holds_alternative<EpisodePlayState::Played>(playState(episode).value));
    };
    app->episodes()->playStation(station, {});
    ui::MainQueue::runFor(1);
    for (bool isPlaying : {false, true}) {  // the button on the episode's page calls playEpisode()
        app->episodes()->playEpisode(SampleLibrary::uuid(episodes[0]->address()));
        EXPECT_EQ(player.isPlaying(), isPlaying);
    }
    library().deleteEpisode(SampleLibrary::uuid(episodes[1]->address()));
    markPlayed(*episodes[0]);
    EXPECT_EQ(player.episode(), episodes[2]);
    EXPECT_TRUE(player.isPlaying());
    player.pause();
    markPlayed(*episodes[2]);
    EXPECT_FALSE(player.episode());

    // A station that starts with its last episode replaces the queue.
    const Episode& last = *episodes.back();
    player.play({&last, episodes[3]});
    player.pause();
    app->episodes()->playStation(station, SampleLibrary::uuid(last.address()));
    player.finish();
    EXPECT_FALSE(player.episode());
}

TEST_F(PodcastAppTest, AStationSkipsEpisodesThatItNoLongerContains) {
    start();
    const std::string uuid = SampleLibrary::uuid("station/washing-up");
    const auto station = *library().heldStation(uuid);
    const auto episodes = library().episodesOf(station);
    auto& player = *app->episodes()->player();
    auto untick = [&](const std::vector<const Podcast*>& podcasts) {
        auto changed = station;
        for (const Podcast* podcast : podcasts) std::erase(changed.podcasts, podcast);
        library().changeStation(changed);
    };

    app->episodes()->playStation(uuid, {});
    library().markPlayed(*episodes.at(1), true);
    player.finish();
    EXPECT_EQ(player.episode(), episodes.at(2));

    const Podcast* unticked = episodes.at(3)->podcast;
    auto left = std::find_if(episodes.begin() + 3, episodes.end(),
                             [&](const Episode* episode) { return episode->podcast != unticked; });
    ASSERT_NE(left, episodes.end());
    untick({unticked});
    player.finish();
    EXPECT_EQ(player.episode(), *left);

    untick(station.podcasts);
    EXPECT_TRUE(player.isPlaying());
    player.finish();
    EXPECT_FALSE(player.episode());

    untick({});
    app->episodes()->playStation(uuid, {});
    library().deleteStation(uuid);
    settle();
    player.finish();
    EXPECT_FALSE(player.episode());
}

// The user replays the episode on its details page, which was opened from the station.
TEST_F(PodcastAppTest, AStationContinuesAfterAReplayedEpisode) {
    start();
    const std::string station = SampleLibrary::uuid("station/washing-up");
    const Episode& last = *library().episodesOf(*library().heldStation(station)).back();
    auto play = [&] {
        app->episodes()->playStation(station, SampleLibrary::uuid(last.address()));
        ui::MainQueue::runFor(1);
    };
    auto& player = *app->episodes()->player();
    play();
    player.finish();
    EXPECT_FALSE(player.episode());

    const Episode* first = library().episodesOf(*library().heldStation(station)).front();
    for (bool isPlaying : {true, false, true}) {
        play();
        EXPECT_EQ(player.isPlaying(), isPlaying);
    }
    player.finish();
    EXPECT_EQ(player.episode(), first);
}

TEST_F(PodcastAppTest, ADoubleClickStartsAnEpisodeAndUpdatesListsOnce) {
    start();
    const Episode& begun = episode("owl-hours/1");
    const std::string uuid = SampleLibrary::uuid(begun.address());
    auto& player = *app->episodes()->player();
    auto isInProgress = [&] {
        bool isListed = false;
        library().episodes(EpisodeListType{EpisodeListType::Library::inProgress}).then([&](const auto& list) {
            for (const auto& lockup : list->sections[0].episodes) isListed |= lockup->episodeUuid == uuid;
        });
        settle();
        return isListed;
    };
    int changes = 0;
    library().observeChanges(app, [&](LibraryChange) { ++changes; });
    EXPECT_FALSE(isInProgress());

    app->episodes()->playEpisode(uuid);
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(isInProgress());
    ui::MainQueue::runFor(0.4);
    app->episodes()->playEpisode(uuid);
    ui::MainQueue::runFor(5);
    EXPECT_TRUE(player.isPlaying());
    EXPECT_EQ(changes, 1);

    player.skip(30);
    app->episodes()->playEpisode(uuid);
    EXPECT_FALSE(player.isPlaying());
}

// The results appear below the pointer. They ignore the second click of a double click, but no later click.
TEST_F(PodcastAppTest, ADoubleClickSearchesWithoutSelectingAResult) {
    auto search = [this]() -> quellan::SearchHeaderView& {
        tap(*label(app->tabs().tabBar(), "Search"));
        ui::MainQueue::runFor(1);
        auto& stack = dynamic_cast<ui::NavigationController&>(*app->tabs().selectedViewController());
        auto& page = dynamic_cast<quellan::SearchViewController&>(*stack.topViewController());
        return page.baseSearchContainer()->searchHeaderView();
    };
    auto type = [&] {
        auto& field = search().searchBar();
        tap(field);
        field.insertText("m");
        ui::MainQueue::runFor(1);
    };
    auto openPodcast = [&] {
        app->open(Catalogue::url("podcast/a-very-small-heist"));
        ui::MainQueue::runFor(2);
    };
    const std::pair<const char*, std::function<void()>> searches[] = {
        {"moon", search}, {"why is the moon following us?", type}, {"Pocket Evidence", openPodcast}};
    for (const auto& [text, open] : searches) {
        for (double pause : {0.2, 0.5}) {
            start();
            open();
            ui::Point mouse = middle(*label(*window, text));
            tap(mouse);
            ui::MainQueue::runFor(pause);
            tap(mouse);
            ui::MainQueue::runFor(1);
            bool hasChosen =
                app->episodes()->player()->episode() || search().source() == quellan::SearchSource::library;
            EXPECT_EQ(hasChosen, pause == 0.5) << text;
        }
    }
}

TEST_F(PodcastAppTest, OpenPagesAreUpdatedOnANewDay) {
    start();
    app->open(Catalogue::url("library/recentlyPlayedEpisodes"));
    ui::MainQueue::runFor(2);
    EXPECT_TRUE(label(*window, "Played today"));
    clock->setDate({clock->date().secondsSince1970 + 24 * 60 * 60});  // the device has slept, without running timers
    ui::MainQueue::runFor(60);
    EXPECT_FALSE(label(*window, "Played today"));
    EXPECT_TRUE(label(*window, "Played yesterday"));
}

TEST_F(PodcastAppTest, TheAccountOpensPurchasesAndUpdates) {
    start();
    for (auto [row, title] : {std::pair("Purchased", "This Year"), {"Updates", "Update All"}}) {
        quellan::perform(*app->tabs().selectedViewController(), make<FlowAction>(FlowPage::account), nullptr);
        ui::MainQueue::runFor(2);
        tap(*label(*window, row));
        ui::MainQueue::runFor(2);
        EXPECT_TRUE(label(*window, title)) << row;
    }
}

TEST_F(PodcastAppTest, ThePlayerBarReceivesTapsUntilItHasDisappeared) {
    start();
    auto& player = *app->episodes()->player();
    player.play({&episode("owl-hours/1")});
    ui::MainQueue::runFor(1);
    ui::Point bar{180, app->tabs().tabBar().frame().y - 20};
    auto isPageTapped = [&] {
        return window->hitTest(bar)->isDescendantOf(app->tabs().selectedViewController()->view());
    };
    EXPECT_FALSE(isPageTapped());
    player.stop();
    ui::MainQueue::runFor(0.5);
    EXPECT_FALSE(isPageTapped());
    ui::MainQueue::runFor(0.5);
    EXPECT_TRUE(isPageTapped());
}

// The player's button covers an episode of the page below.
TEST_F(PodcastAppTest, ASecondTapOnTheClosingPlayerIsIgnored) {
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    startInLibrary();
    auto& player = *app->episodes()->player();
    const Episode& last = episode("owl-hours/1");
    player.play({&last});
    player.skip(last.duration() - 20);
    app->episodes()->presentNowPlaying();
    ui::MainQueue::runFor(1);
    ui::Point ahead = placeOf("Ahead 30 Seconds");
    tap(ahead);
    EXPECT_FALSE(player.episode());
    auto isPageTapped = [&] {
        ui::View* tapped = window->hitTest(ahead);
        return tapped && tapped->isDescendantOf(app->tabs().selectedViewController()->view());
    };
    for (int i = 0; i < 6; ++i) {
        ui::MainQueue::runFor(0.1);
        EXPECT_FALSE(isPageTapped()) << i;
    }
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(isPageTapped());
}

TEST_F(PodcastAppTest, PagesOpenedFromThePlayerAppearBesideTheMenu) {
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    auto& columns = startInLibrary();
    app->episodes()->player()->play({&episode("owl-hours/1")});
    auto row = make<ui::View>();  // removed while its menu is open
    auto openMenu = [&] {
        app->tabs().view().addSubview(row);
        app->episodes()->showAllActions(episode("owl-hours/1"), *row);
    };
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"Owl Hours", [&] { app->episodes()->presentNowPlaying(); }}, {"Episode Details", openMenu}};
    size_t pages = columns.secondaryNavigationController().viewControllers().size();
    for (const auto& [button, open] : ways) {
        open();
        ui::MainQueue::runFor(1);
        row->removeFromSuperview();
        auto page = app->tabs().presentedViewController();
        tap(*label(page->view(), button));
        ui::MainQueue::runFor(2);
        EXPECT_EQ(columns.secondaryNavigationController().viewControllers().size(), ++pages) << button;
        EXPECT_EQ(columns.primaryNavigationController().viewControllers().size(), 1u) << button;
    }
}

TEST_F(PodcastAppTest, AShowIsSubscribedToOnItsOwnPage) {
    start();
    const std::string uuid = SampleLibrary::uuid("podcast/spleen-and-company");
    app->open(Catalogue::url(uuid));
    ui::MainQueue::runFor(2);
    tap(*label(*window, "SUBSCRIBE"));
    ui::MainQueue::runFor(1);
    PodcastState subscribed{PodcastState::InLibrary{uuid, true}};
    EXPECT_EQ(library().podcastStateController()->stateMachine(uuid)->currentState(), subscribed);
}

TEST_F(PodcastAppTest, AShowIsDeletedAfterTheUserHasConfirmed) {
    start();
    const Podcast& podcast = *library().heldShows().front().podcast;
    auto isHeld = [&] {
        auto& shows = library().heldShows();
        return std::ranges::find(shows, &podcast, &SampleLibrary::Show::podcast) != shows.end();
    };
    std::vector<std::string> notes;
    for (const char* answer : {"Cancel", "Delete"}) {
        library()
            .deleteShow(SampleLibrary::uuid(podcast.address()))
            .then([&](const Done&) { notes.push_back("deleted"); },
                  [&](const Ref<ui::Error>& error) { notes.push_back(error->isLogged() ? "kept" : "failed"); });
        ui::MainQueue::runFor(1);
        EXPECT_TRUE(isHeld());
        tap(*label(*window, answer));
        ui::MainQueue::runFor(1);
    }
    EXPECT_FALSE(isHeld());
    EXPECT_EQ(notes, (std::vector<std::string>{"kept", "deleted"}));

    // Deletion from the podcast's menu while the library cannot be reached. After Cancel, there is no error message.
    connection->failure = LoadError::Kind::failed;
    auto offer = make<PodcastOffer>();
    offer->tolmId = TolmId("owl-hours");
    for (const char* answer : {"Cancel", "Delete"}) {
        app->episodes()->showContextActions(app->tabs(), app->tabs().view(), offer);
        for (const char* button : {"Remove from Library", answer}) {
            ui::MainQueue::runFor(1);
            tap(*label(*window, button));
        }
        ui::MainQueue::runFor(0.5);
        EXPECT_EQ(bool(label(*ui::Window::all().back(), "Not Removed")), answer == std::string("Delete"));
    }
    ui::MainQueue::runFor(2);  // until the error message has disappeared
}

TEST_F(PodcastAppTest, ADeletedEpisodeIsNeitherUnplayedNorPlayedNext) {
    start();
    const std::string station = SampleLibrary::uuid("station/washing-up");
    auto episodes = library().episodesOf(*library().heldStation(station));
    const Episode& deleted = *episodes.at(1);
    const std::string uuid = SampleLibrary::uuid(deleted.address());
    library().deleteEpisode(uuid);
    library()
        .episodes(EpisodeListType{EpisodeListType::PodcastUnplayed{SampleLibrary::uuid(deleted.podcast->address())}})
        .then([&](const Ref<EpisodeList>& list) {
            EXPECT_FALSE(list->sections.front().episodes.empty());
            for (const auto& lockup : list->sections.front().episodes) EXPECT_NE(lockup->episodeUuid, uuid);
        });
    settle();

    app->episodes()->playStation(station, {});
    app->episodes()->player()->skip(episodes[0]->duration());
    EXPECT_EQ(app->episodes()->player()->episode(), episodes.at(2));
}

TEST_F(PodcastAppTest, EpisodesDeletedFromTheSavedOnesStayInTheLibrary) {
    start();
    const Episode &swiped = episode("owl-hours/6"), &selected = episode("last-boat-to-ostrelle/6");
    const auto before = library().held(swiped);
    ASSERT_TRUE(before.isSaved && before.isDownloaded && before.elapsed > 0);
    app->open(Catalogue::url("library/savedEpisodes"));
    ui::MainQueue::runFor(2);
    ui::Point right{300, middle(*label(*window, swiped.title)).y};
    drag(right, right - ui::Point{150, 0});
    for (const std::string& text :
         {std::string("Delete"), std::string("Edit"), selected.title, std::string("Delete Selected")}) {
        ui::MainQueue::runFor(1);
        tap(*label(*window, text));
    }
    ui::MainQueue::runFor(1);
    for (const Episode* episode : {&swiped, &selected}) {
        EXPECT_FALSE(label(*window, episode->title));
        auto held = library().held(*episode);
        EXPECT_TRUE(held.isInLibrary && !held.isSaved);
        auto states = library().episodeSavedStateController();
        EXPECT_FALSE(states->stateMachine(SampleLibrary::uuid(episode->address()))->currentState());
    }
    EXPECT_TRUE(library().held(swiped).isDownloaded);
    EXPECT_EQ(library().held(swiped).elapsed, before.elapsed);
}

TEST_F(PodcastAppTest, ADeletedShowIsNowhereInTheLibrary) {
    start();
    const std::string station = SampleLibrary::uuid("station/falling-asleep");
    auto& stack = dynamic_cast<ui::NavigationController&>(*app->tabs().selectedViewController());
    quellan::perform(stack, library().actionTo("station/falling-asleep"), nullptr);
    const Podcast &owls = *episode("owl-hours/1").podcast, &trains = *episode("slow-train-window-seat/1").podcast;
    auto& player = *app->episodes()->player();
    player.play({&owls.episodes[0], &trains.episodes[0], &owls.episodes[1]});
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(label(*window, "Eleven Stops to the Sea"));

    library().removeShow(trains);
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(label(*window, "Eleven Stops to the Sea"));
    EXPECT_EQ(library().heldStation(station)->podcasts, std::vector{&owls});
    player.skip(owls.episodes[0].duration());
    EXPECT_EQ(player.episode(), &owls.episodes[1]);

    player.play({&trains.episodes[0]});  // from the store, without a subscription
    library().markPlayed(trains.episodes[1], true);
    ui::MainQueue::runFor(1);
    for (auto kind : {EpisodeListType::Library::inProgress, EpisodeListType::Library::recentlyPlayed}) {
        library().episodes(EpisodeListType{kind}).then([&](const Ref<EpisodeList>& list) {
            EXPECT_FALSE(list->sections.front().episodes.empty());
            for (const auto& lockup : list->sections.front().episodes)
                EXPECT_NE(lockup->subtitles->front(), trains.title);
        });
        settle();
    }
}

TEST_F(PodcastAppTest, HoursYearsAndCoversOfAnyShapeAreShown) {
    start();
    auto& player = *app->episodes()->player();
    player.play({&episode("very-full-account/2")});  // lasts three hours
    player.skip(3909);
    app->episodes()->presentNowPlaying();
    ui::MainQueue::runFor(0.5);
    EXPECT_TRUE(label(*window, "1:05:09"));
    EXPECT_TRUE(label(*window, "−1:58:51"));

    EXPECT_TRUE(dayText(400).ends_with(ui::dateText(dateBefore(400), "yyyy")));

    auto wide = Storefront(Catalogue::shared(), Storefront::Pictures::withImages).artwork("scenes/harbour");
    EXPECT_GT(wide->width, wide->height);
    wide->imageProvider({50, 50}, [](const Ref<ui::Image>& cover) { EXPECT_EQ(cover->size(), ui::Size(50, 50)); });
}

TEST_F(PodcastAppTest, TheStationAndItsSettingsCloseWhenItIsDeleted) {
    start();
    auto& stack = dynamic_cast<ui::NavigationController&>(*app->tabs().selectedViewController());
    for (const char* page : {"station/on-the-way", "station-settings/on-the-way"}) {
        quellan::perform(stack, library().actionTo(page), nullptr);
        ui::MainQueue::runFor(1);
    }
    EXPECT_EQ(stack.viewControllers().size(), 3u);
    ui::ScrollView& list = *stack.topViewController()->contentScrollView();
    list.setContentOffset({0, list.offsetRange().maxY()});
    settle();
    for (const char* button : {"Delete Station", "Delete"}) {
        tap(*label(*window, button));
        ui::MainQueue::runFor(1);
    }
    EXPECT_EQ(stack.viewControllers().size(), 1u);
    EXPECT_FALSE(library().heldStation(SampleLibrary::uuid("station/on-the-way")));

    for (bool isCovered : {false, true}) {
        const std::string station = library().addStation({.title = "Washing Up"});
        quellan::perform(stack, library().actionTo("station-settings/own-1"), nullptr);
        ui::MainQueue::runFor(1);
        if (isCovered) stack.push(make<ui::ViewController>(), false);
        library().deleteStation(station);  // as if deleted on another page
        ui::MainQueue::runFor(1);
        if (isCovered) stack.pop(true);
        ui::MainQueue::runFor(1);
        EXPECT_EQ(stack.viewControllers().size(), 1u) << isCovered;
    }
}

TEST_F(PodcastAppTest, ThePlayerNotifiesOncePerSecond) {
    start();
    auto& player = *app->episodes()->player();
    for (double position : {0.0, 0.3, 0.3000004, 0.3000006, 12.9999996, 14.999}) {
        player.stop();
        player.play({&episode("owl-hours/1")});
        player.skip(position - player.elapsed());
        int seconds = 0;
        auto subscription = player.observe([&] { ++seconds; });
        ui::MainQueue::runFor(20);
        EXPECT_NEAR(seconds, 20, 1) << position;
        EXPECT_NEAR(player.elapsed(), position + 20, 0.001);
    }
}

// Applies to a new player, and to a player that has already played the episode.
TEST_F(PodcastAppTest, AnEpisodeAtItsEndStartsAgain) {
    auto player = [this]() -> Player& { return *app->episodes()->player(); };
    start();
    const Episode& left = episode("owl-hours/6");
    player().play({&left});
    player().pause();
    player().skip(left.duration());
    EXPECT_EQ(player().elapsed(), left.duration());
    for (bool isNew : {true, false}) {
        if (isNew) start();
        player().play({&left});
        ui::MainQueue::runFor(5);
        EXPECT_TRUE(player().isPlaying());
        EXPECT_NEAR(player().elapsed(), 5, 0.001);
        player().pause();
        player().skip(left.duration());
    }

    start();
    Episode withoutLength = episode("owl-hours/5");
    withoutLength.minutes = 0;
    player().play({&withoutLength, &left});
    EXPECT_EQ(player().episode(), &left);
    app = nullptr;
    settle();  // the library must be saved before withoutLength is destroyed
}

TEST_F(PodcastAppTest, AVideoWithSoundPausesTheEpisode) {
    start();
    auto& player = *app->episodes()->player();
    player.play({&episode("owl-hours/1")});
    double start = player.elapsed();
    auto video = make<ui::Player>(Catalogue::shared()->clip("scenes/harbour"));
    video->setMuted(true);
    video->play();
    ui::MainQueue::runFor(100);  // the sound repeats several times
    EXPECT_TRUE(player.isPlaying());

    video->seek(0);
    video->play();
    video->setMuted(false);
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(player.isPlaying());
    EXPECT_NEAR(player.elapsed() - start, 100, 0.001);
    EXPECT_EQ(video->rate().get(), 1);
    player.resume();
    EXPECT_EQ(video->rate().get(), 0);
    EXPECT_TRUE(player.isPlaying());
}

TEST_F(PodcastAppTest, AnUnknownAddressShowsAnErrorAndTheUserCanGoBack) {
    start();
    app->open(*ui::Url::parse("x-vl3-internal:/podcast/no-such-podcast"));
    ui::MainQueue::runFor(2);
    auto& stack = dynamic_cast<ui::NavigationController&>(*app->tabs().selectedViewController());
    EXPECT_EQ(stack.viewControllers().size(), 2u);
    EXPECT_TRUE(label(*window, "Couldn’t Load This Page"));
    tap(*label(stack.navigationBar(), "Browse"));
    ui::MainQueue::runFor(2);
    EXPECT_EQ(stack.viewControllers().size(), 1u);
    EXPECT_FALSE(label(*window, "Couldn’t Load This Page"));
}

TEST_F(PodcastAppTest, TheDebugPageOpensByGestureAndByAddress) {
    const quellan::DebugCards cards;
    start();
    auto dragFromEdge = [&] {
        drag({374, 300}, {150, 300});
        ui::MainQueue::runFor(1);
        return app->tabs().presentedViewController() != nullptr;
    };
    EXPECT_FALSE(dragFromEdge());
    ui::UserDefaults::standard().set(quellan::DebugSettings::Keys::debugGestureEnabled, true);
    EXPECT_TRUE(dragFromEdge());
    tap(*label(*window, "Done"));
    ui::MainQueue::runFor(1);

    app->open(*ui::Url::parse("x-vl3-internal://debug"));
    ui::MainQueue::runFor(1);
    auto* stack = dynamic_cast<ui::NavigationController*>(app->tabs().presentedViewController());
    const std::pair<const char*, const char*> rows[] = {{"Top Charts for US", "Top Charts"},
                                                        {"Page", "Every Kind of Shelf"}};
    for (auto [row, title] : rows) {
        tap(*label(*window, row));
        ui::MainQueue::runFor(2);
        EXPECT_TRUE(label(*window, title)) << row;
        tap(*label(stack->navigationBar(), "Debug"));  // the back button
        ui::MainQueue::runFor(1);
    }
}

}  // namespace
}  // namespace host
