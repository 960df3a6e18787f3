/*
 * Uses the whole app as a person would: opens addresses, taps labels found in the window and then
 * checks the pages, the library and the simulated device. Changes are followed by settle() or
 * MainQueue::runFor(), since answers, animations and saving need the main queue to run. A second
 * start() within a test stands for a restart, which shows what has been saved. The helper offer()
 * reads the state of purchases and installations from the offer button of an app.
 */
#include "tests/host/PodcastAppTest.h"

#include <fstream>

#include "host/FolderLock.h"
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
#include "tests/support/DebugCards.h"

namespace host {
namespace {

using namespace velmora;

TEST_F(PodcastAppTest, TheLibraryIsSaved) {
    start();
    app->episodes()->playEpisode(SampleLibrary::uuid("episode/paper-comet/1"));
    ui::MainQueue::runFor(65.5);
    library().addPodcast(nullptr, TolmId("paper-comet"));
    library().save(episode("paper-comet/1"), true);
    std::string station =
        library().addStation({.title = "Under a Blanket", .podcasts = {episode("owl-hours/1").podcast}});
    // Lets pending work finish, so that the restart finds the changes in the saved library.
    settle();

    start();
    auto held = library().held(episode("paper-comet/1"));
    EXPECT_NEAR(held.elapsed, 65.5, 0.1);
    EXPECT_TRUE(held.isSaved && held.isInLibrary);
    // A show added last has to be last after the restart as well.
    EXPECT_EQ(library().heldShows().back().podcast, episode("paper-comet/1").podcast);
    ASSERT_TRUE(library().heldStation(station));
    EXPECT_EQ(library().heldStation(station)->title, "Under a Blanket");

    // Returns a copy of the list, so the loop below can delete stations without changing what it
    // iterates over.
    auto stations = [&] {
        std::vector<Ref<StationDetail>> found;
        library().stations().then([&](const auto& stations) { found = stations; });
        settle();
        return found;
    };
    for (const auto& station : stations()) library().deleteStation(station->uuid);
    settle();
    start();
    // A library whose stations were all deleted must stay that way and not receive the sample
    // stations again.
    EXPECT_TRUE(stations().empty());
}

// What the app's offer button shows: its text, "cloud" or "on its way".
std::string offer(const std::string& app) {
    auto lockup = make<Lockup>();
    Storefront(Catalogue::shared()).fill(*lockup, "app/" + app);
    // A new button for each call, so the result reflects the device at this moment and not an
    // earlier configuration.
    auto button = make<quellan::OfferButton>();
    button->apply(lockup->offerDisplayProperties, lockup->buttonAction);
    if (auto text = ui::as<quellan::TextConfiguration>(button->configuration())) return text->text;
    return ui::as<quellan::RedownloadConfiguration>(button->configuration()) ? "cloud" : "on its way";
}

TEST_F(PodcastAppTest, TheDeviceIsTheSameAtEachStart) {
    const std::string unbought = "grumpy-vegetables", installed = "tempo-and-tea", others = "nocturne-footpaths";
    // The first round buys, installs, removes and signs out. The second one has to find the same
    // device nonetheless, because this start() gets no file to keep it in.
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
        // Dropping the jobs ends the download but not the purchase, so the app can be loaded again
        // without paying.
        ui::InstallDaemon::shared().setJobs({});
        settle();
        EXPECT_EQ(offer(unbought), "cloud") << "it is paid for";
        request.start([](bool, const auto&) {});
        ui::MainQueue::runFor(1);
        // Five seconds in all are enough for the installation, whereas one second above still
        // showed it on its way.
        ui::MainQueue::runFor(4);
        EXPECT_EQ(offer(unbought), "Open");
        // Removed apps stay with the account: both can be downloaded again, the one just bought as
        // well as the one that came with the device.
        ui::SoftwareLibrary::shared().remove(app.bundleId());
        ui::SoftwareLibrary::shared().remove("example.quellan.snail-regatta");
        settle();
        EXPECT_EQ(offer(unbought), "cloud");
        EXPECT_EQ(offer("snail-regatta"), "cloud");

        // Signs out. What was bought has its price again, but an installed app can still be
        // opened.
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
    // A tap on the lockup opens a page. The purchase itself hangs on the button alone.
    EXPECT_TRUE(ui::as<FlowAction>(purchase.clickAction));
    EXPECT_TRUE(ui::as<InAppPurchaseAction>(purchase.buttonAction));

    app->open(Catalogue::url("purchase/snail-regatta/turbo"));
    ui::MainQueue::runFor(3);
    // The page is presented inside a navigation controller of its own. Both casts are asserted, as
    // a null pointer would otherwise be used below.
    auto* stack = dynamic_cast<ui::NavigationController*>(app->tabs().presentedViewController());
    ASSERT_TRUE(stack);
    auto* page = dynamic_cast<quellan::InAppPurchaseInstallPageViewController*>(stack->topViewController());
    ASSERT_TRUE(page);
    tap(*page->offerView()->offerButton());
    ui::MainQueue::runFor(3);
    // Tapping the price leads to an alert that stands in for the app completing the sale.
    EXPECT_TRUE(ui::as<ui::AlertController>(app->tabs().presentedViewController()));
    EXPECT_TRUE(label(*window, "This is where Snail Regatta would sell it."));
}

TEST_F(PodcastAppTest, ChangesOfTheDeviceAreSaved) {
    // Makes a new object for the same file with each call, as a new process would, so values can
    // only come back through the file.
    auto device = [&] { return make<ui::UserDefaults>(folder / "device.json"); };
    auto& reviews = ui::OwnReviews::shared();
    const ui::Url review = Catalogue::url("write-review/snail-regatta");
    start(device());
    const App& bought = *Catalogue::shared()->find<App>("app/grumpy-vegetables");
    const App& updated = *Catalogue::shared()->find<App>("app/snail-regatta");
    // One request with two items: the first app is new to the account, the second is installed
    // already and gets updated.
    ui::VLDPurchaseRequest{{{.itemID = bought.number, .bundleID = bought.bundleId()},
                            {.itemID = updated.number, .bundleID = updated.bundleId()}}}
        .start([](bool, const auto&) {});
    ui::MainQueue::runFor(5);
    // One of the removed apps was bought here, the other came with the device. Both removals have
    // to survive the restarts.
    ui::SoftwareLibrary::shared().remove(bought.bundleId());
    ui::SoftwareLibrary::shared().remove("example.quellan.tempo-and-tea");
    app->open(Catalogue::url("app/snail-regatta"));
    ui::MainQueue::runFor(2);
    // Rates the app through the request that the stars on its page would send. A rating alone
    // gives a review with an empty title and text.
    HttpAction stars;
    stars.request = {.method = "POST", .url = Catalogue::url("rate/snail-regatta"), .body = R"({"stars":"4"})"};
    stars.start(ui::WorkerQueue::global());
    ui::MainQueue::runFor(1);
    ASSERT_EQ(reviews.review(review), (ui::Review{4, "", ""}));
    const ui::Review written{4, "Slow", "As it should be"};
    reviews.setReview(review, written);

    // The first pass restarts while signed in. It signs out at its end, so the second pass starts
    // without an account.
    for (bool isSignedIn : {true, false}) {
        // The app has to be gone before the review is cleared, or the clearing would be saved too.
        // The review can then only return from the file.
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
    // Taken after the app was bought and removed while signed out. It is the offer that an account
    // without this purchase has to see.
    const std::string price = offer(unclaimed.name);
    const ui::Url unclaimedReview = Catalogue::url("write-review/tidepool-tactics");
    reviews.setReview(unclaimedReview, written);
    app = nullptr;
    // Cleared after the app is gone, as above, so that the restart has to restore it.
    reviews.setReview(unclaimedReview, {});
    start(device());
    EXPECT_EQ(reviews.review(unclaimedReview), written);
    // The order matters. The first account to sign in receives the unclaimed purchase and sees
    // "cloud". The second still sees the price, but finds the review that was written under its
    // own name.
    for (const char* name : {"Ada", "Clara Lindqvist"}) {
        signIn(SampleDevice::accountOf(name));
        settle();
        EXPECT_EQ(offer(unclaimed.name), name == std::string("Ada") ? "cloud" : price);
        EXPECT_EQ(reviews.review(review), name == std::string("Ada") ? std::nullopt : std::optional(written));
    }
}

TEST_F(PodcastAppTest, AnAlertSaysOnceThatChangesCannotBeSaved) {
    // A plain file in place of the folder makes it impossible to create the library's files there.
    std::ofstream(folder) << "no folder";
    ui::OutputCapture output;
    start();
    const std::string title = "Changes Cannot Be Saved";
    // The second pass reverts the change of the first, so there is something new to save, which
    // fails again but must not bring up another alert.
    for (bool isFirst : {true, false}) {
        library().save(episode("paper-comet/1"), isFirst);
        ui::MainQueue::runFor(7);
        EXPECT_EQ(bool(label(*window, title)), isFirst);
        // Closes the alert, which the second pass would otherwise find still open.
        if (isFirst) tap(*label(*window, "OK"));
        ui::MainQueue::runFor(1);
    }
}

TEST_F(PodcastAppTest, OneProcessLocksTheFiles) {
    // An optional, so that the lock can be released before the end of the test.
    auto first = std::make_optional<FolderLock>(folder);
    EXPECT_FALSE(first->isLockedByOtherProcess());
    // The temporary lock finds the folder taken although it belongs to the same process, so two
    // locks in one process stand for two processes.
    EXPECT_TRUE(FolderLock(folder).isLockedByOtherProcess());
    first.reset();
    EXPECT_FALSE(FolderLock(folder).isLockedByOtherProcess());
}

TEST_F(PodcastAppTest, AStationKeepsItsNameWhileTheFieldIsEmpty) {
    start();
    const std::string uuid = SampleLibrary::uuid("station/on-the-way");
    // Forty is more than the ten characters of "On the Way", so the field is certainly empty
    // afterwards.
    auto clear = [] {
        for (int i = 0; i < 40; ++i) ui::Window::deleteBackward();
    };
    auto openSettings = [&] {
        app->open(Catalogue::url("station-settings/on-the-way"));
        ui::MainQueue::runFor(2);
        // The text field has no label of its own to tap. It lies 40 points below the heading
        // "Name".
        tap({300, middle(*label(*window, "Name")).y + 40});
    };
    openSettings();
    clear();
    // Changes the station while its name is empty. The old title has to stay.
    tap(*label(*window, "Owl Hours"));
    ui::MainQueue::runFor(1);
    EXPECT_EQ(library().heldStation(uuid)->title, "On the Way");

    // While the user is typing, a subscription is added. Then the user scrolls down to the podcasts.
    openSettings();
    clear();
    // The name is typed in three parts, with a list update and a scroll between them. " On ", "the
    // " and "Bus" have to arrive in order and become "On the Bus", without the space at the start.
    ui::Window::insertText(" On ");
    library().addPodcast(nullptr, TolmId("paper-comet"));
    ui::MainQueue::runFor(1);
    ui::Window::insertText("the ");
    // Scrolls the name field out of view while it keeps the keyboard input.
    ui::Window::scrollWheel({180, 400}, {0, -5000});
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(label(*window, "Paper Comet"));
    EXPECT_FALSE(label(*window, "Only Unplayed"));
    // Typing has to bring the field back, which shows in the option "Only Unplayed" being visible
    // again.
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
    // The spaces around the title must not be saved.
    ui::Window::insertText("  At the Stove ");
    tap(*label(*window, "Create"));
    ui::MainQueue::runFor(1);
    // The first station that the user creates gets this address.
    auto created = library().heldStation(SampleLibrary::uuid("station/own-1"));
    ASSERT_TRUE(created);
    EXPECT_EQ(created->title, "At the Stove");
}

TEST_F(PodcastAppTest, TheFormOfANewStationClosesAfterTheWindowHasGrown) {
    auto& columns = startInLibrary();
    quellan::perform(columns, library().actionTo("new-station"), nullptr);
    ui::MainQueue::runFor(1);
    // The form was opened in the smaller window and has to survive the change of layout. Its
    // button must still create the station and then close it.
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    ui::MainQueue::runFor(1);
    tap(*label(*window, "Create"));
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(library().heldStation(SampleLibrary::uuid("station/own-1")));
    EXPECT_FALSE(label(*window, "Create"));
}

// The results appear below the pointer. They ignore the second click of a double click, but no later click.
TEST_F(PodcastAppTest, ADoubleClickSearchesWithoutSelectingAResult) {
    // Switches to the search tab and returns its header. The casts to references throw if another
    // page is on top, which ends the test at this point.
    auto search = [this]() -> quellan::SearchHeaderView& {
        tap(*label(app->tabs().tabBar(), "Search"));
        ui::MainQueue::runFor(1);
        auto& stack = dynamic_cast<ui::NavigationController&>(*app->tabs().selectedViewController());
        auto& page = dynamic_cast<quellan::SearchViewController&>(*stack.topViewController());
        return page.baseSearchContainer()->searchHeaderView();
    };
    // Typing one letter makes suggestions appear, which the first click of the test then lands on.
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
    // Each entry names the text to click and the function that brings it onto the screen: a
    // suggested search, a completion while typing, or a link on a show's page.
    const std::pair<const char*, std::function<void()>> searches[] = {
        {"moon", search}, {"why is the moon following us?", type}, {"Pocket Evidence", openPodcast}};
    for (const auto& [text, open] : searches) {
        // 0.2 seconds make a double click, whose second click must be ignored. After 0.5 seconds
        // it is a click of its own and selects what now lies below the pointer.
        for (double pause : {0.2, 0.5}) {
            // Starts afresh, so that an episode chosen in the previous pass does not count.
            start();
            open();
            // The place is kept, because the text is replaced by results after the first click.
            ui::Point mouse = middle(*label(*window, text));
            tap(mouse);
            ui::MainQueue::runFor(pause);
            tap(mouse);
            ui::MainQueue::runFor(1);
            // A chosen result shows in one of two ways: an episode is loaded, or the search has
            // switched to the library. search() taps its tab, but is called here only if no
            // episode is loaded.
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
    // The page has to notice the new date within a minute, without being opened again.
    ui::MainQueue::runFor(60);
    EXPECT_FALSE(label(*window, "Played today"));
    EXPECT_TRUE(label(*window, "Played yesterday"));
}

TEST_F(PodcastAppTest, TheAccountOpensPurchasesAndUpdates) {
    start();
    // The first pair is written out because the type of the list is deduced from it.
    for (auto [row, title] : {std::pair("Purchased", "This Year"), {"Updates", "Update All"}}) {
        quellan::perform(*app->tabs().selectedViewController(), make<FlowAction>(FlowPage::account), nullptr);
        ui::MainQueue::runFor(2);
        tap(*label(*window, row));
        ui::MainQueue::runFor(2);
        EXPECT_TRUE(label(*window, title)) << row;
    }
}

TEST_F(PodcastAppTest, AShowIsSubscribedToOnItsOwnPage) {
    start();
    const std::string uuid = SampleLibrary::uuid("podcast/spleen-and-company");
    // The library's identifier of a show also serves as the address of its page.
    app->open(Catalogue::url(uuid));
    ui::MainQueue::runFor(2);
    tap(*label(*window, "SUBSCRIBE"));
    ui::MainQueue::runFor(1);
    PodcastState subscribed{PodcastState::InLibrary{uuid, true}};
    // The state that the buttons follow has to change with the library.
    EXPECT_EQ(library().podcastStateController()->stateMachine(uuid)->currentState(), subscribed);
}

TEST_F(PodcastAppTest, AShowIsDeletedAfterTheUserHasConfirmed) {
    start();
    const Podcast& podcast = *library().heldShows().front().podcast;
    // Compares addresses, so it recognises the show itself and not one that resembles it.
    auto isHeld = [&] {
        auto& shows = library().heldShows();
        return std::ranges::find(shows, &podcast, &SampleLibrary::Show::podcast) != shows.end();
    };
    std::vector<std::string> notes;
    // Cancel has to come first, as the show is gone after Delete.
    for (const char* answer : {"Cancel", "Delete"}) {
        // Cancelling rejects the promise with an error that counts as logged already and is noted
        // as "kept". Another error would be noted as "failed" and break the comparison below.
        library()
            .deleteShow(SampleLibrary::uuid(podcast.address()))
            .then([&](const Done&) { notes.push_back("deleted"); },
                  [&](const Ref<ui::Error>& error) { notes.push_back(error->isLogged() ? "kept" : "failed"); });
        ui::MainQueue::runFor(1);
        // Nothing may be removed while the question is still open.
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
        // Two taps in a row, the menu entry and then the answer to its question, each after a
        // second for the sheet to appear.
        for (const char* button : {"Remove from Library", answer}) {
            ui::MainQueue::runFor(1);
            tap(*label(*window, button));
        }
        // Short enough to see the message before it disappears by itself.
        ui::MainQueue::runFor(0.5);
        EXPECT_EQ(bool(label(*ui::Window::all().back(), "Not Removed")), answer == std::string("Delete"));
    }
    ui::MainQueue::runFor(2);  // until the error message has disappeared
}

TEST_F(PodcastAppTest, EpisodesDeletedFromTheSavedOnesStayInTheLibrary) {
    start();
    const Episode &swiped = episode("owl-hours/6"), &selected = episode("last-boat-to-ostrelle/6");
    const auto before = library().held(swiped);
    // The later checks mean something only if the sample episode starts out saved, downloaded and
    // partly played.
    ASSERT_TRUE(before.isSaved && before.isDownloaded && before.elapsed > 0);
    app->open(Catalogue::url("library/savedEpisodes"));
    ui::MainQueue::runFor(2);
    ui::Point right{300, middle(*label(*window, swiped.title)).y};
    // Swipes the row 150 points to the left, which uncovers its Delete button.
    drag(right, right - ui::Point{150, 0});
    // The first Delete belongs to the swiped row. The other three taps remove the second episode
    // through the selection mode. The strings are spelt out because the elements of the list need
    // one type.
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
        // The buttons follow this state, so it has to agree with the library and no longer hold a
        // value.
        EXPECT_FALSE(states->stateMachine(SampleLibrary::uuid(episode->address()))->currentState());
    }
    // Only the mark is removed: the download and the position stay.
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
    // The episode in the middle belongs to the show that is about to be removed. The player has to
    // pass from the first straight to the third.
    player.play({&owls.episodes[0], &trains.episodes[0], &owls.episodes[1]});
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(label(*window, "Eleven Stops to the Sea"));

    library().removeShow(trains);
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(label(*window, "Eleven Stops to the Sea"));
    // The show must also vanish from stations that the user did not touch.
    EXPECT_EQ(library().heldStation(station)->podcasts, std::vector{&owls});
    player.skip(owls.episodes[0].duration());
    EXPECT_EQ(player.episode(), &owls.episodes[1]);

    player.play({&trains.episodes[0]});  // from the store, without a subscription
    // Gives the show an episode for each list: one in progress and one played recently. Neither
    // may appear, as the show is not in the library.
    library().markPlayed(trains.episodes[1], true);
    ui::MainQueue::runFor(1);
    for (auto kind : {EpisodeListType::Library::inProgress, EpisodeListType::Library::recentlyPlayed}) {
        library().episodes(EpisodeListType{kind}).then([&](const Ref<EpisodeList>& list) {
            // Other episodes have to be listed, or the loop would check nothing.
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
    // 3909 seconds are 1:05:09. Together with the remaining 1:58:51 this makes 3:04:00, the full
    // length of the episode.
    player.skip(3909);
    app->episodes()->presentNowPlaying();
    ui::MainQueue::runFor(0.5);
    EXPECT_TRUE(label(*window, "1:05:09"));
    EXPECT_TRUE(label(*window, "−1:58:51"));

    // 400 days always reach back into an earlier year, so the text has to name it.
    EXPECT_TRUE(dayText(400).ends_with(ui::dateText(dateBefore(400), "yyyy")));

    auto wide = Storefront(Catalogue::shared(), Storefront::Pictures::withImages).artwork("scenes/harbour");
    // Makes sure that the picture is not square, since the check below would otherwise prove
    // little.
    EXPECT_GT(wide->width, wide->height);
    wide->imageProvider({50, 50}, [](const Ref<ui::Image>& cover) { EXPECT_EQ(cover->size(), ui::Size(50, 50)); });
}

TEST_F(PodcastAppTest, TheStationAndItsSettingsCloseWhenItIsDeleted) {
    start();
    auto& stack = dynamic_cast<ui::NavigationController&>(*app->tabs().selectedViewController());
    // With the root page, the station and its settings make three pages on the stack.
    for (const char* page : {"station/on-the-way", "station-settings/on-the-way"}) {
        quellan::perform(stack, library().actionTo(page), nullptr);
        ui::MainQueue::runFor(1);
    }
    EXPECT_EQ(stack.viewControllers().size(), 3u);
    ui::ScrollView& list = *stack.topViewController()->contentScrollView();
    // The button for deleting is at the end of the list and has to be scrolled into view before it
    // can be tapped.
    list.setContentOffset({0, list.offsetRange().maxY()});
    settle();
    for (const char* button : {"Delete Station", "Delete"}) {
        tap(*label(*window, button));
        ui::MainQueue::runFor(1);
    }
    // Both pages of the deleted station have closed, and only the root is left.
    EXPECT_EQ(stack.viewControllers().size(), 1u);
    EXPECT_FALSE(library().heldStation(SampleLibrary::uuid("station/on-the-way")));

    // The settings are either on top or covered by another page when the station disappears.
    for (bool isCovered : {false, true}) {
        // Both passes get the address "own-1", because the station of the first pass is deleted
        // before the second begins.
        const std::string station = library().addStation({.title = "Washing Up"});
        quellan::perform(stack, library().actionTo("station-settings/own-1"), nullptr);
        ui::MainQueue::runFor(1);
        if (isCovered) stack.push(make<ui::ViewController>(), false);
        library().deleteStation(station);  // as if deleted on another page
        ui::MainQueue::runFor(1);
        // Covered settings close once they are visible again: of three pages, the pop leaves two,
        // and the settings then leave one.
        if (isCovered) stack.pop(true);
        ui::MainQueue::runFor(1);
        EXPECT_EQ(stack.viewControllers().size(), 1u) << isCovered;
    }
}

TEST_F(PodcastAppTest, AnUnknownAddressShowsAnErrorAndTheUserCanGoBack) {
    start();
    app->open(*ui::Url::parse("x-vl3-internal:/podcast/no-such-podcast"));
    ui::MainQueue::runFor(2);
    auto& stack = dynamic_cast<ui::NavigationController&>(*app->tabs().selectedViewController());
    // The error has a page of its own on the stack, so there is a way back.
    EXPECT_EQ(stack.viewControllers().size(), 2u);
    EXPECT_TRUE(label(*window, "Couldn’t Load This Page"));
    // The back button bears the title of the page below.
    tap(*label(stack.navigationBar(), "Browse"));
    ui::MainQueue::runFor(2);
    EXPECT_EQ(stack.viewControllers().size(), 1u);
    EXPECT_FALSE(label(*window, "Couldn’t Load This Page"));
}

TEST_F(PodcastAppTest, TheDebugPageOpensByGestureAndByAddress) {
    const quellan::DebugCards cards;
    start();
    // Drags from the right edge towards the middle and tells whether a page was presented.
    auto dragFromEdge = [&] {
        drag({374, 300}, {150, 300});
        ui::MainQueue::runFor(1);
        return app->tabs().presentedViewController() != nullptr;
    };
    // The gesture does nothing until the setting below is switched on.
    EXPECT_FALSE(dragFromEdge());
    ui::UserDefaults::standard().set(quellan::DebugSettings::Keys::debugGestureEnabled, true);
    EXPECT_TRUE(dragFromEdge());
    // Closes the page, so that the next check finds the one opened by the address and not this
    // one.
    tap(*label(*window, "Done"));
    ui::MainQueue::runFor(1);

    app->open(*ui::Url::parse("x-vl3-internal://debug"));
    ui::MainQueue::runFor(1);
    auto* stack = dynamic_cast<ui::NavigationController*>(app->tabs().presentedViewController());
    // Each row of the page is paired with a text that appears on the page it opens.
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
