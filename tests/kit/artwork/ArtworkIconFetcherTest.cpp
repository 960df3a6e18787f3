/*
 * Fetches icons for a key and notes what the two handlers receive: first the icons already cached,
 * then those loaded by the store. Each icon comes with its place in the requested list, so the
 * notes show gaps and repetitions. The store answers only when a test tells it to, and handlers
 * run in a later turn of the main queue.
 */
#include "kit/artwork/ArtworkIconFetcher.h"

#include "kit/models/Artwork.h"
#include "tests/support/ClockedTest.h"
#include "tests/support/ManualStore.h"

namespace velmora {
namespace {

class ArtworkIconFetcherTest : public ui::ClockedTest {
protected:
    void fetch(const std::vector<int>& numbers, const Ref<ui::Object>& key) {
        std::vector<TolmId> ids;
        for (int number : numbers) ids.emplace_back(number);
        auto note = [this](std::string name) {
            return [this, name](const ArtworkIconFetcher::Icons& icons) {
                notes += name;
                for (const auto& [icon, place] : icons) notes += " " + icon->urlTemplate + "@" + std::to_string(place);
                notes += "; ";
            };
        };
        fetcher->fetch(ids, key, note("cached"), note("loaded"));
    }
    void answer(const std::vector<int>& numbers, size_t request = -1) {
        std::map<TolmId, Ref<Artwork>> icons;
        for (int number : numbers) {
            icons[TolmId(number)] = make<Artwork>();
            icons[TolmId(number)]->urlTemplate = std::to_string(number);
        }
        store->answer(icons, request);
    }
    // Lets the waiting handlers run, then returns their notes and clears them for the next step.
    std::string notesAfterTurn() {
        ui::MainQueue::runFor(0);
        return std::exchange(notes, {});
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ArtworkIconFetcher> fetcher = make<ArtworkIconFetcher>(store);
    const Ref<ui::Object> cell = make<ui::Object>();
    std::string notes;
};

TEST_F(ArtworkIconFetcherTest, CachedIconsAreDeliveredFirstAndTheOthersOnceLoaded) {
    fetch({1, 2}, cell);
    answer({1, 2});
    EXPECT_EQ(notesAfterTurn(), "loaded 1@0 2@1; ");
    // Icon 2 is cached and keeps place 1. Icon 3 was asked for twice and fills places 0 and 3,
    // while 4 gets no answer and is left out.
    fetch({3, 2, 4, 3}, cell);
    EXPECT_EQ(notes, "");
    EXPECT_EQ(notesAfterTurn(), "cached 2@1; ");
    answer({3});
    EXPECT_EQ(notesAfterTurn(), "loaded 3@0 3@3; ");
    fetch({1}, cell);
    EXPECT_EQ(notesAfterTurn(), "cached 1@0; loaded; ");
    fetch({5}, cell);
    store->fail();
    EXPECT_EQ(notesAfterTurn(), "loaded; ");
}

TEST_F(ArtworkIconFetcherTest, ACancelledFetchCallsNoHandler) {
    fetch({1}, cell);
    // A second fetch with the same key replaces the first, so the answer to request 0 is not
    // delivered.
    fetch({2}, cell);
    answer({1}, 0);
    EXPECT_EQ(notesAfterTurn(), "");
    fetch({1}, cell);
    fetcher->forget(cell);
    EXPECT_EQ(notesAfterTurn(), "");
    // The key is released at the end of this statement, which cancels the fetch.
    fetch({3}, make<ui::Object>());
    answer({3});
    EXPECT_EQ(notesAfterTurn(), "");
}

}  // namespace
}  // namespace velmora
