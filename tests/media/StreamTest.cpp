/*
 * Plays a sample clip from temporary files through the real media pipeline and checks pictures,
 * seeks, ends and errors. The tests write all or part of the clip, or other bytes, into a folder
 * of their own and build assets or players from its address. They then run the main queue until a
 * condition holds, because callbacks arrive there at times that can't be foreseen. Expectations
 * therefore concern order, counts and positions, with tolerances where playback goes on.
 */
#include <fstream>

#include "platform/base/Bundle.h"
#include "platform/base/NotificationCenter.h"
#include "platform/media/PlayerLayer.h"
#include "tests/support/ClockedTest.h"

// Records full stack traces. Otherwise the leak suppressions in tests/support/main.cpp don't match the memory that
// GStreamer's libraries allocate while they are loaded.
extern "C" const char* __asan_default_options() { return "fast_unwind_on_malloc=0"; }

namespace ui {
namespace {

namespace fs = std::filesystem;

// Plays real files in real time. Tests must not expect anything within a certain time, since the machine may be busy.
class StreamTest : public testing::Test {
protected:
    ~StreamTest() override {
        MainQueue::clear();
        fs::remove_all(folder);
    }

    // Runs the main queue in short steps until the condition holds, and returns at once if it
    // already does. FAIL() leaves only this function, so after a timeout the calling test goes on
    // with its next line.
    static void waitUntil(const std::function<bool()>& isDone) {
        constexpr double longest = 60, step = 0.02;
        for (double end = MainQueue::clock()->time() + longest; !isDone();) {
            if (MainQueue::clock()->time() > end) FAIL() << "Not done within a minute";
            MainQueue::runFor(step);
        }
    }

    Url url(const std::string& name) const { return *Url::parse("file://" + (folder / name).string()); }

    Url write(const std::string& name, const std::string& bytes) const {
        fs::create_directories(folder);
        // The stream is a temporary object that is closed at the end of this statement, so the
        // file is complete before anyone gets its address.
        std::ofstream(folder / name, std::ios::binary) << bytes;
        return url(name);
    }

    // The bytes of a sample video, or the first part of them.
    static std::string clip(double part = 1) {
        fs::path file = Bundle::sharedFolder() / "host/catalogue/clips/scenes/recording-the-dark.webm";
        // The size is rounded down to whole bytes. With a part of 0.5, the string has room for the
        // first half of the file, and read() stops there.
        std::string bytes(size_t(double(fs::file_size(file)) * part), 0);
        std::ifstream(file, std::ios::binary).read(bytes.data(), std::streamsize(bytes.size()));
        return bytes;
    }

    // Returns once loading is over, whether or not it succeeded. Callers have to check the asset's
    // status themselves.
    static Ref<UrlAsset> loaded(const Url& url) {
        auto asset = make<UrlAsset>(url);
        bool isLoaded = false;
        asset->load([&] { isLoaded = true; });
        waitUntil([&] { return isLoaded; });
        return asset;
    }

    // The process number keeps test processes that run at the same time out of each other's files.
    const fs::path folder = fs::temp_directory_path() / ("media-" + std::to_string(getpid()));
};

TEST_F(StreamTest, AVideoPlaysSeeksAndEnds) {
    auto asset = loaded(write("clip.webm", clip()));
    EXPECT_TRUE(asset->isPlayable());
    EXPECT_NEAR(asset->duration(), 3, 0.1);

    auto player = make<Player>();
    auto layer = make<PlayerLayer>();
    layer->setPlayer(player);
    auto item = make<PlayerItem>(asset);
    int pictures = 0, ends = 0, reached = 0;
    auto picture = player->picture().observe([&](const Ref<Image>&) { ++pictures; });
    auto end = NotificationCenter::main().observeFrom(item, PlayerItem::didPlayToEnd, [&](const Notification&) {
        // The rate must already be 0 when the end is announced, so that an observer can start the
        // player again.
        EXPECT_EQ(player->rate().get(), 0);
        ++ends;
    });
    auto reaching = player->observeReaching(asset->duration(), [&] { ++reached; });

    // The item has no player yet. The seek must be kept until it is loaded, so that the first
    // picture shown is the one at 1 second.
    item->seek(1);
    player->setCurrentItem(item);
    waitUntil([&] { return layer->readyForDisplay().get(); });
    EXPECT_EQ(item->status().get(), PlayerItem::Status::ready);
    EXPECT_NEAR(item->currentTime(), 1, 0.1);
    EXPECT_EQ(layer->contents()->size(), Size(1152, 720));

    player->play();
    // Pictures have been counted since before playback, so only an increase shows that the player
    // is running.
    int before = pictures;
    waitUntil([&] { return pictures > before; });
    EXPECT_GT(item->currentTime(), 0.9);
    player->seek(2.5);
    player->play();  // on a slow machine, the video may have ended by now
    EXPECT_EQ(item->currentTime(), 2.5);
    // The count is copied when the closure is made. An end that came before this line doesn't
    // satisfy the wait; it takes a new one.
    waitUntil([&, former = ends] { return ends > former; });
    EXPECT_EQ(reached, ends);
    EXPECT_EQ(item->currentTime(), item->duration());

    player->seek(0);
    player->play();
    waitUntil([&] { return item->currentTime() > 0.1; });
    EXPECT_LT(item->currentTime(), 3);

    int former = ends;
    // While playback is held, a seek to the end doesn't count as an end and the rate remains 1.
    // The end is announced only after the hold is released.
    auto stillness = player->holdPlayback();
    player->seek(item->duration());
    MainQueue::runFor(0.5);
    EXPECT_EQ(ends, former);
    EXPECT_EQ(player->rate().get(), 1);
    stillness.reset();
    waitUntil([&] { return ends > former; });
}

// A drag along the seek bar seeks at each movement.
TEST_F(StreamTest, QuickSeeksAreCombined) {
    auto player = make<Player>(write("clip.webm", clip()));
    auto item = player->currentItem();
    int pictures = 0, ends = 0;
    auto picture = player->picture().observe([&](const Ref<Image>&) { ++pictures; });
    auto end =
        NotificationCenter::main().observeFrom(item, PlayerItem::didPlayToEnd, [&](const Notification&) { ++ends; });
    player->play();
    waitUntil([&] { return pictures > 1; });
    constexpr int steps = 30;
    // Seeks from 0 to 2 in 31 steps, about 0.01 seconds apart; step 15 goes to 1.0. The position
    // must follow each seek at once, even if the pictures can't keep up.
    for (int step = 0; step <= steps; ++step) {
        double place = 2.0 * step / steps;
        player->seek(place);
        EXPECT_EQ(item->currentTime(), place);
        MainQueue::runFor(0.01);
    }
    int before = pictures;
    waitUntil([&] { return ends > 0; });
    EXPECT_GT(pictures, before);
    // Leaves time for a second announcement of the end, which would show that an earlier seek had
    // an effect after the last one.
    MainQueue::runFor(0.2);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(item->currentTime(), item->duration());
}

TEST_F(StreamTest, ATruncatedFileEndsWithItsData) {
    auto player = make<Player>(write("cut.webm", clip(0.5)));
    player->play();
    // Half of the data ends before the full 3 seconds. This counts as a normal stop, without an
    // error, at a position between the start and 2.9.
    waitUntil([&] { return player->rate().get() == 0; });
    EXPECT_FALSE(player->error());
    EXPECT_GT(player->currentItem()->currentTime(), 0);
    EXPECT_LT(player->currentItem()->currentTime(), 2.9);
}

TEST_F(StreamTest, AFileThatIsNoVideoCannotBePlayed) {
    struct Case {
        Url url;
        UrlAsset::KeyStatus status;
    };
    // A file that can be read but holds no video has a known answer, so its key is loaded and the
    // answer is no. For an absent file, the key itself fails. Playing leads to the same kind of
    // failure in both cases.
    for (const auto& [url, status] : {Case{write("letter.webm", "Dear reader"), UrlAsset::KeyStatus::loaded},
                                      Case{url("nothing.webm"), UrlAsset::KeyStatus::failed}}) {
        SCOPED_TRACE(url.text());
        auto asset = loaded(url);
        EXPECT_EQ(asset->status(UrlAsset::playableKey), status);
        EXPECT_FALSE(asset->isPlayable());

        // The capture starts after the asset was loaded, so it holds only what the player logs:
        // its error, exactly once.
        OutputCapture output;
        auto player = make<Player>(url);
        player->play();
        waitUntil([&] { return player->error() != nullptr; });
        EXPECT_EQ(output.logged(), std::vector{player->error()->description()});
        EXPECT_EQ(player->rate().get(), 0);
        EXPECT_EQ(player->currentItem()->status().get(), PlayerItem::Status::failed);
        EXPECT_EQ(player->currentItem()->errorLog().size(), 1u);
    }
}

}  // namespace
}  // namespace ui
