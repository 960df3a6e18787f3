/*
 * Plays media that exist only as facts in the shared MediaCatalogue, so that loading, stalls,
 * faults and ends come at known times. The tests store facts under an address, build an asset,
 * item or player from it, and then move time on by running the main queue. In the first test,
 * observers of player, item and layer write timed lines into one record, which is compared as a
 * whole, so that order counts as much as content. The other tests count callbacks and read
 * positions. Facts are stored before the asset that uses them is made.
 */
#include "platform/base/NotificationCenter.h"
#include "platform/base/Text.h"
#include "platform/media/AudioOutput.h"
#include "platform/media/MediaCatalogue.h"
#include "platform/media/PlayerLayer.h"
#include "tests/support/ClockedTest.h"

namespace ui {

using Record = std::vector<std::string>;

const Url clip = *Url::parse("file:///clip.webm");

// Records the reports of a player, its item and its layer, each with its time.
class SimulatedPlayerTest : public ClockedTest {
protected:
    // The catalogue is shared by the whole process, so facts left in it would reach the tests that
    // run later.
    ~SimulatedPlayerTest() override { MediaCatalogue::shared().clear(); }

    // The time has one decimal, so a stall 1.2 seconds after the start of the clock is noted as
    // "1.2 empty".
    void note(const std::string& report) { record.push_back(fixedText(MainQueue::clock()->time(), 1) + " " + report); }
    // Returns the reports so far and leaves the record empty, so that each case is compared with
    // its own reports only.
    Record told() { return std::exchange(record, {}); }

    void watch(const Observable<bool>& value, const std::string& name) {
        // The closure outlives this call and therefore holds a copy of the name. Observing doesn't
        // report the present value: the expected records begin with the rate, not with "not
        // shown".
        observations.push_back(value.observe([=, this](bool is) { note((is ? "" : "not ") + name); }));
    }

    // Attaches all observers before the item becomes the player's, so that the earliest reports
    // aren't missed. The order of these lines matters: setCurrentItem() must stay last.
    void hold(const Ref<PlayerItem>& item) {
        watch(item->likelyToKeepUp(), "likely to keep up");
        watch(item->bufferEmpty(), "empty");
        observations.push_back(item->status().observe(
            [this](PlayerItem::Status status) { note(status == PlayerItem::Status::ready ? "ready" : "failed"); }));
        for (std::string name : {PlayerItem::didPlayToEnd, PlayerItem::didStall, PlayerItem::failedToPlayToEnd,
                                 PlayerItem::newErrorLogEntry}) {
            observations.push_back(
                NotificationCenter::main().observeFrom(item, name, [=, this](const Notification&) { note(name); }));
        }
        player->setCurrentItem(item);
    }

    Record record;
    // Keeps the observers alive. In the first test, the first element belongs to the layer and
    // stays, while those after it belong to the item of the current case.
    std::vector<Subscription> observations;
    const Ref<Player> player = make<Player>();
    const Ref<PlayerLayer> layer = make<PlayerLayer>();
};

TEST_F(SimulatedPlayerTest, ReportsEachStepInOrder) {
    struct Case {
        std::string name;
        MediaFacts facts;
        Record reports;
    };
    // An item is ready after its loadTime, or after 0.1 seconds if none is given. In the second
    // case, it is ready at 0.2, reaches the stall at position 1 at 1.2, loads for another 0.2
    // until 1.4 and plays the remaining second until 2.4. The errors of the third case are logged
    // at positions 0 and 1 but cost no time, so it ends at 2.1 like the first.
    const Case cases[] = {
        {"to the end",
         {.duration = 2, .size = {16, 9}},
         {"0.0 rate 1.0", "0.1 ready", "0.1 likely to keep up", "0.1 shown", "2.1 reached", "2.1 rate 0.0",
          "2.1 PlayerItem.didPlayToEnd"}},
        {"sound waits for data",
         {.duration = 2, .stalls = {1}, .loadTime = 0.2},
         {"0.0 rate 1.0", "0.2 ready", "0.2 likely to keep up", "1.2 empty", "1.2 not likely to keep up",
          "1.2 PlayerItem.didStall", "1.4 not empty", "1.4 likely to keep up", "2.4 reached", "2.4 rate 0.0",
          "2.4 PlayerItem.didPlayToEnd"}},
        {"a fault that passes",
         {.duration = 2, .errors = {0, 1}},
         {"0.0 rate 1.0", "0.1 ready", "0.1 likely to keep up", "0.1 PlayerItem.newErrorLogEntry",
          "1.1 PlayerItem.newErrorLogEntry", "2.1 reached", "2.1 rate 0.0", "2.1 PlayerItem.didPlayToEnd"}},
        {"no video",
         {.isPlayable = false},
         {"0.0 rate 1.0", "0.1 failed", "0.1 rate 0.0", "0.1 PlayerItem.failedToPlayToEnd",
          "0.1 PlayerItem.newErrorLogEntry"}},
    };
    layer->setPlayer(player);
    watch(layer->readyForDisplay(), "shown");
    auto rate = player->rate().observe([this](double rate) { note("rate " + shortestText(rate)); });
    // Position 2 is also the duration of the playable cases. It must be reported before the rate
    // drops and the end is announced.
    auto reaching = player->observeReaching(2, [this] { note("reached"); });
    // A position that is not a number can't be reached, so there is no subscription.
    EXPECT_FALSE(player->observeReaching(std::numeric_limits<double>::quiet_NaN(), [] {}));

    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        // A new clock lets the times of each case start from 0.0 again.
        MainQueue::setClock(make<ManualClock>());
        MediaCatalogue::shared().set(clip, each.facts);
        hold(make<PlayerItem>(make<UrlAsset>(clip)));
        player->play();
        // The longest case ends at 2.4. The remaining time would reveal reports that come too late
        // or twice.
        MainQueue::runFor(5);
        EXPECT_EQ(told(), each.reports);
        EXPECT_EQ(player->error() != nullptr, !each.facts.isPlayable);

        player->setCurrentItem(nullptr);
        EXPECT_FALSE(layer->readyForDisplay().get());
        EXPECT_FALSE(player->error());
        // Drops the observers of the old item but keeps the first one, which watches the layer for
        // all cases.
        observations.resize(1);
        // Discards what the removal of the item reported, such as the picture no longer being
        // shown.
        told();
    }
}

TEST_F(SimulatedPlayerTest, SeeksAtOnceAndRetainsItsPosition) {
    MediaCatalogue::shared().set(clip, {.duration = 10, .size = {9, 16}});
    auto item = make<PlayerItem>(make<UrlAsset>(clip));
    bool hasLanded = false;
    // A seek before loading changes the position at once, but its completion waits until the item
    // has been loaded by a player.
    item->seek(4, [&] { hasLanded = true; });
    EXPECT_EQ(item->currentTime(), 4);
    EXPECT_FALSE(hasLanded);
    EXPECT_TRUE(std::isnan(item->duration()));

    std::vector<double> times;
    auto observation = player->observeTime([&](double time) { times.push_back(time); });
    player->setCurrentItem(item);
    player->play();
    // Loading takes 0.1 seconds, which leaves one second of playback: from 4 to 5, with about 60
    // calls of the time observer.
    MainQueue::runFor(1.1);
    EXPECT_TRUE(hasLanded);
    EXPECT_EQ(item->duration(), 10);
    EXPECT_NEAR(item->currentTime(), 5, 1e-6);
    EXPECT_NEAR(times.size(), 60, 2);

    // Playing from 6.5 to 7.5 passes 7 once, and the seek to exactly 7 counts as the second time.
    // The seek from there to 8 doesn't count.
    int reached = 0;
    auto reaching = player->observeReaching(7, [&] { ++reached; });
    player->seek(6.5);
    MainQueue::runFor(1);
    player->seek(7);
    EXPECT_EQ(item->currentTime(), 7);
    MainQueue::runFor(1);
    player->seek(8);
    player->pause();
    MainQueue::runFor(1);
    EXPECT_EQ(reached, 2);
    EXPECT_EQ(item->currentTime(), 8);

    // A position after the end becomes the duration, 10, where playback stops at once.
    player->seek(100);
    player->play();
    MainQueue::runFor(0.1);
    EXPECT_EQ(player->rate().get(), 0);
    EXPECT_EQ(item->currentTime(), 10);

    // The position belongs to the item, so it outlasts the separation from the player.
    player->seek(3);
    player->setCurrentItem(nullptr);
    EXPECT_EQ(item->currentTime(), 3);
}

TEST_F(SimulatedPlayerTest, ALoopRestartsInTheTurnInWhichItEnds) {
    MediaCatalogue::shared().set(clip, {.duration = 1});
    auto item = make<PlayerItem>(make<UrlAsset>(clip));
    int rounds = 0;
    // The observer seeks and plays while the end is still being announced. The rounds end at 1.1,
    // 2.1 and 3.1, so the position at 3.6 is 0.5. If a restart cost a turn or another loading, the
    // position would fall behind.
    auto end = NotificationCenter::main().observeFrom(item, PlayerItem::didPlayToEnd, [&](const Notification&) {
        ++rounds;
        player->seek(0);
        player->play();
    });
    player->setCurrentItem(item);
    player->play();
    MainQueue::runFor(3.6);
    EXPECT_EQ(rounds, 3);
    EXPECT_NEAR(item->currentTime(), 0.5, 1e-6);
}

TEST_F(SimulatedPlayerTest, OnlyOnePlayerIsAudible) {
    MediaCatalogue::shared().set(clip, {.duration = 10});
    auto first = make<Player>(clip), second = make<Player>(clip), muted = make<Player>(clip);
    muted->setMuted(true);
    first->play();
    muted->play();
    EXPECT_EQ(first->rate().get(), 1);
    // An unmuted player that starts stops the other audible one. A muted player neither stops
    // others nor is stopped, until it is unmuted while playing: then it takes over like one that
    // starts.
    second->play();
    EXPECT_EQ(first->rate().get(), 0);
    EXPECT_EQ(muted->rate().get(), 1);
    muted->setMuted(false);
    EXPECT_EQ(second->rate().get(), 0);
}

TEST_F(SimulatedPlayerTest, ObserversMayUseAPlayerThatTakesOverAnItem) {
    MediaCatalogue::shared().set(clip, {.duration = 10});
    auto other = make<Player>(clip);
    other->play();
    player->setCurrentItem(make<PlayerItem>(make<UrlAsset>(clip)));
    // Taking the item away stops the other player, so this observer calls the new owner in the
    // middle of its setCurrentItem(). The item must arrive there all the same.
    auto observation = other->rate().observe([this](double) { player->setMuted(true); });
    Ref<PlayerItem> item = other->currentItem();
    player->setCurrentItem(item);
    EXPECT_TRUE(player->isMuted());
    EXPECT_EQ(player->currentItem(), item);
    EXPECT_FALSE(other->currentItem());
}

TEST_F(SimulatedPlayerTest, AnAssetCallsItsCompletionsUnlessItIsReleased) {
    const Url missing = *Url::parse("file:///missing.webm");
    MediaCatalogue::shared().set(clip, {.duration = 3, .failedKeys = {"duration"}});
    auto asset = make<UrlAsset>(clip), unlisted = make<UrlAsset>(missing), dropped = make<UrlAsset>(clip);
    int answers = 0;
    // The asset that is loaded twice answers twice and the unlisted one once, which makes 3. The
    // list holds references of its own, but only until the loop ends, so the assignment below
    // really releases the last asset.
    for (const auto& each : {asset, asset, unlisted, dropped}) each->load([&] { ++answers; });
    EXPECT_EQ(asset->status("playable"), UrlAsset::KeyStatus::loading);
    dropped = nullptr;
    MainQueue::runFor(1);
    EXPECT_EQ(answers, 3);

    // Keys succeed or fail separately: without its duration, the asset is still playable, and the
    // duration is not a number.
    EXPECT_EQ(asset->status("duration"), UrlAsset::KeyStatus::failed);
    EXPECT_EQ(asset->status("playable"), UrlAsset::KeyStatus::loaded);
    EXPECT_TRUE(asset->error("duration"));
    EXPECT_TRUE(asset->isPlayable());
    EXPECT_TRUE(std::isnan(asset->duration()));
    EXPECT_EQ(unlisted->status("playable"), UrlAsset::KeyStatus::failed);
    EXPECT_FALSE(unlisted->isPlayable());

    // An asset that is already loaded also answers in a later turn, never within load(), so
    // callers can rely on one order.
    asset->load([&] { ++answers; });
    EXPECT_EQ(answers, 3);
    MainQueue::runFor(0);
    EXPECT_EQ(answers, 4);
}

TEST_F(SimulatedPlayerTest, ChangesOfTheVolumeArePosted) {
    std::vector<double> volumes;
    auto change = NotificationCenter::main().observe(AudioOutput::didChange, [&](const Notification& notification) {
        volumes.push_back(*notification.value<double>("volume"));
    });
    // The repeated 0.5 is no change and isn't posted, and -1 is raised to 0. Four assignments thus
    // give three notifications.
    for (double volume : {0.5, 0.5, -1.0, 1.0}) AudioOutput::setVolume(volume);
    EXPECT_EQ(volumes, (std::vector<double>{0.5, 0, 1}));
}

}  // namespace ui
