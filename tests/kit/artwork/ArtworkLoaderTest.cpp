/*
 * Loads artwork through a store that answers only on demand, so a test decides when and in which
 * order images arrive. Image views that record their changes show whether an image was set or
 * animated, and completions write to the notes. The store's list of requests reveals what was
 * cached, shared, queued or held back. The last part leaves the loader aside and checks how an
 * image is cropped and scaled to the wanted size.
 */
#include "kit/artwork/ArtworkLoader.h"

#include "kit/artwork/ArtworkCache.h"
#include "kit/artwork/ArtworkFilling.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/base/Application.h"
#include "tests/support/ClockedTest.h"
#include "tests/support/ManualStore.h"
#include "tests/support/RecordingImageView.h"

namespace velmora {
namespace {

using enum ResourceLoadReason;
using Notes = std::vector<std::string>;

// The size is in points and the scale is 2, so the default of 10 means 20 by 20 pixels.
ArtworkLoaderConfig config(const std::string& name, double size = 10) {
    return {.urlTemplate = name, .size = {size, size}, .scale = 2};
}

Ref<ui::Image> picture(int width, int height) { return make<ui::Image>(make<ui::Bitmap>(width, height)); }

class ArtworkLoaderTest : public ui::ClockedTest {
protected:
    void settle() { ui::MainQueue::runFor(0); }
    // The number counts the requests to the store from 0, in the order in which they were made.
    // Each answer has 20 by 20 pixels, which is reported as 10x10 points or, for a request of size
    // 20, as 20x20.
    void answer(size_t number) {
        store->answer(picture(20, 20), number);
        settle();
    }
    ArtworkLoader::Completion note(const std::string& name) {
        return [this, name](const Ref<ui::Image>& image, const Ref<ui::Error>& error) {
            notes.push_back(name + (image ? " image" : "") + (error ? " error" : ""));
        };
    }

    const Ref<ManualStore> store = make<ManualStore>();
    // Built from the store, which must therefore be declared before it.
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<RecordingImageView> view = make<RecordingImageView>();
    Notes notes;
};

TEST_F(ArtworkLoaderTest, AViewGetsALoadedImageAnimatedAndACachedOneAtOnce) {
    loader->fetchArtwork(config("a"), display, view);
    loader->fetchArtwork(config("a"), display, view);  // repeated in every layout pass
    EXPECT_EQ(view->notes, Notes());
    answer(0);
    // The view already shows this image, so nothing is noted beyond the one animation.
    loader->fetchArtwork(config("a"), display, view);
    EXPECT_EQ(view->notes, Notes{"animate 10x10"});
    EXPECT_EQ(view->image(), loader->cachedImage(config("a")));

    auto other = make<RecordingImageView>();
    // The image is cached now, so another view gets it within the call, without an animation and
    // without a second request.
    loader->fetchArtwork(config("a"), display, other);
    EXPECT_EQ(other->notes, Notes{"set 10x10"});
    EXPECT_EQ(store->asked, Notes{"image a 10x10"});
}

TEST_F(ArtworkLoaderTest, ACancelledOrReplacedFetchHasNoEffect) {
    loader->fetchArtwork(config("a"), display, view);
    // The view is the key of the fetch, and a key has one fetch at a time. The answer for "a" must
    // not reach a view that now waits for "b".
    loader->fetchArtwork(config("b"), display, view);
    answer(0);
    EXPECT_EQ(view->notes, Notes());
    loader->forgetFetch(view);
    // Forgetting a key that has no fetch left does nothing.
    loader->forgetFetch(view);
    answer(1);
    EXPECT_EQ(view->notes, Notes());

    loader->fetchArtwork(config("c"), display, view);
    loader->fetchArtwork(config("d", 0), display, view);  // the reused cell has no size yet
    answer(2);
    EXPECT_EQ(view->notes, Notes());

    // Fetches with the same key replace each other even for the same image, while those without a
    // key all get their answer.
    loader->fetchArtwork(config("e"), display, note("replaced"), view);
    loader->fetchArtwork(config("e"), display, note("newer"), view);
    loader->fetchArtwork(config("a"), display, note("without key"));
    loader->fetchArtwork(config("a"), display, note("without key"));
    // The store merely serves as a key here. Completions wait for the next turn even if the image
    // is cached, so this one can still be cancelled; "a" was cached although its fetch had been
    // replaced.
    loader->fetchArtwork(config("a"), display, note("cached, but cancelled"), store);
    loader->forgetFetch(store);
    EXPECT_EQ(notes, Notes());
    // Answers "e". The turn that follows also delivers the cached "a", whose completions come
    // first.
    answer(3);
    EXPECT_EQ(notes, (Notes{"without key image", "without key image", "newer image"}));
}

TEST_F(ArtworkLoaderTest, ANewViewAtTheMemoryAddressOfAnOldOneDoesNotGetItsImage) {
    auto passing = make<RecordingImageView>();
    loader->fetchArtwork(config("a"), display, passing);
    // The key is gone as soon as the statement ends, but a completion is called all the same. Only
    // a view that no longer exists gets nothing.
    loader->fetchArtwork(config("a"), display, note("outlives its key"), make<RecordingImageView>());
    // The new view may get the address of the old one, so a loader that compared bare addresses
    // would give it the image of "a".
    passing = make<RecordingImageView>();
    answer(0);
    EXPECT_EQ(passing->notes, Notes());
    EXPECT_EQ(notes, Notes{"outlives its key image"});
}

TEST_F(ArtworkLoaderTest, OnlyFourPrefetchesRunAndImagesToDisplayPrecedeThem) {
    std::vector<ArtworkLoaderConfig> configs;
    for (const char* name : {"a", "b", "c", "d", "e", "f", "g"}) configs.push_back(config(name));
    loader->prefetchArtwork(configs);
    // The same list again adds nothing: "a" to "d" are already running and the others are queued.
    loader->prefetchArtwork(configs);
    EXPECT_EQ(store->asked.size(), 4u);
    EXPECT_FALSE(loader->isLoadingForDisplay().get());

    // Takes "g" out of the queue and loads it at once, beyond the limit of four, as the next line
    // does with "x". That makes six requests.
    loader->fetchArtwork(config("g"), display, view);
    loader->fetchArtwork(config("x"), display, note("x"));
    EXPECT_TRUE(loader->isLoadingForDisplay().get());
    EXPECT_EQ(store->asked.size(), 6u);
    EXPECT_EQ(store->asked[4], "image g 10x10");
    // Both images to display are done, but the four prefetches still run, so no other may start.
    answer(4);
    answer(5);
    EXPECT_FALSE(loader->isLoadingForDisplay().get());
    EXPECT_EQ(store->asked.size(), 6u);

    // A failure frees a place just as an answer does. The two free places go to "e" and "f"; "g"
    // is not asked for again.
    store->fail(LoadError::Kind::offline, 0);
    answer(1);
    EXPECT_EQ(store->asked.size(), 8u);
    EXPECT_EQ(store->asked[7], "image f 10x10");
}

TEST_F(ArtworkLoaderTest, OnlyAHundredPrefetchesAreQueued) {
    auto prefetch = [&](const std::string& name, int count) {
        std::vector<ArtworkLoaderConfig> row;
        for (int i = 0; i < count; ++i) row.push_back(config(name + std::to_string(i)));
        loader->prefetchArtwork(row);
    };
    prefetch("a", 10000);  // only the first hundred are loaded: four at once, the others are queued
    // Takes a4 out of the queue, which leaves a5 to a99, 95 entries.
    loader->fetchArtwork(config("a4"), display, view);
    // Ten more would make 105 queued, so the five oldest, a5 to a9, are dropped. The store is
    // asked for a0 to a4, a10 to a99 and b0 to b9: 5 + 90 + 10 = 105.
    prefetch("b", 10);  // replaces the oldest queued prefetches
    // The size is read anew in each round, because every answer may start further requests.
    for (size_t number = 0; number < store->asked.size(); ++number) answer(number);
    EXPECT_EQ(store->asked.size(), 105u);
    EXPECT_EQ(store->asked[5], "image a10 10x10");
    EXPECT_EQ(store->asked.back(), "image b9 10x10");
}

TEST_F(ArtworkLoaderTest, AnImageForTwoPagesIsRequestedOnce) {
    // Each page has its own loader on top of a common one, which joins requests for the same
    // image.
    auto page = make<ArtworkLoader>(loader), pageAbove = make<ArtworkLoader>(loader);
    page->fetchArtwork(config("a"), display, note("left"));
    pageAbove->fetchArtwork(config("a"), display, view);
    // The page that goes away gets an error for its open fetch. The request itself goes on, since
    // the page above still needs it.
    page = nullptr;
    answer(0);
    EXPECT_EQ(store->asked, Notes{"image a 10x10"});
    EXPECT_EQ(notes, Notes{"left error"});
    EXPECT_EQ(view->notes, Notes{"animate 10x10"});
}

TEST_F(ArtworkLoaderTest, PagesOffScreenStartNoLoads) {
    auto page = make<ArtworkLoader>(loader), pageAbove = make<ArtworkLoader>(loader);
    page->fetchArtwork(config("a"), display, view);
    page->setOccluded(true);
    // Both fetches are held back while the page is covered. The image "b" is requested all the
    // same, because the page above asks for it.
    page->fetchArtwork(config("b"), display, note("b"));
    page->fetchArtwork(config("c"), display, note("c"));
    pageAbove->fetchArtwork(config("b"), display, note("above"));
    EXPECT_EQ(store->asked, (Notes{"image a 10x10", "image b 10x10"}));
    // Was requested before the page was covered, so it is still delivered to the view.
    answer(0);
    answer(1);
    EXPECT_EQ(view->notes, Notes{"animate 10x10"});
    EXPECT_EQ(notes, Notes{"above image"});

    // Requests "c" at once. The image "b" was loaded for the other page in the meantime and needs
    // no request, only a turn of the queue.
    page->setOccluded(false);
    EXPECT_EQ(store->asked.back(), "image c 10x10");
    settle();
    EXPECT_EQ(notes, (Notes{"above image", "b image"}));

    page->setOccluded(true);
    page->fetchArtwork(config("d"), display, note("left"));
    // The image "c" was already under way when the page was covered again, so it arrives. For "d"
    // nothing was requested, and its completion gets an error when the page goes away.
    answer(2);
    page = nullptr;
    settle();
    EXPECT_EQ(notes, (Notes{"above image", "b image", "c image", "left error"}));
}

TEST_F(ArtworkLoaderTest, AnotherSizeOfTheArtworkIsShownWhileLoading) {
    loader->fetchArtwork(config("a", 10), display, view);
    answer(0);
    loader->fetchArtwork(config("a", 20), display, view);
    EXPECT_EQ(view->notes, Notes{"animate 10x10"});  // the small image is not set again
    auto other = make<RecordingImageView>(), patient = make<RecordingImageView>();
    loader->fetchArtwork(config("a", 20), display, other);
    loader->fetchArtwork(config("a", 20), display, patient, false);
    loader->fetchArtwork(config("a", 20), display, note("right size"));
    auto wide = config("a", 20);
    wide.size.width = 40;
    loader->fetchArtwork(wide, display, make<RecordingImageView>());
    settle();
    EXPECT_EQ(notes, Notes());
    answer(1);
    EXPECT_EQ(other->notes, (Notes{"set 10x10", "animate 20x20"}));
    EXPECT_EQ(patient->notes, Notes{"animate 20x20"});
    EXPECT_EQ(notes, Notes{"right size image"});
}

TEST_F(ArtworkLoaderTest, AFailureDoesNotChangeTheViewAndEachReasonIsLoggedOnce) {
    ui::OutputCapture output;
    view->setImage(picture(1, 1));
    view->notes.clear();
    loader->fetchArtwork(config("a"), display, view);
    loader->fetchArtwork(config("a"), display, note("a"));
    loader->fetchArtwork(config("b"), display, note("b"));
    store->fail(LoadError::Kind::offline, 0);
    // An answer without an image counts as a failure.
    store->answer(Ref<ui::Image>(), 1);
    settle();
    loader->fetchArtwork(config("a"), display, view);  // not requested again in every layout pass
    EXPECT_EQ(store->asked.size(), 2u);
    // Clears the memory of the failure, so the next fetch for this view asks the store again.
    loader->forgetFetch(view);
    loader->fetchArtwork(config("a"), display, view);
    EXPECT_EQ(store->asked.size(), 3u);
    EXPECT_EQ(view->notes, Notes());

    // Zero, negative, unlimited, infinite and NaN. None of them reaches the store; each completion
    // gets an error, five in all, and the view stays as it is.
    for (double size : {0.0, -1.0, ui::unlimited, 1 / 0.0, 0 / 0.0}) {
        loader->fetchArtwork(config("a", size), display, view);
        loader->fetchArtwork(config("a", size), display, note("no size"));
    }
    loader->fetchArtwork(config(""), display, view);  // without a name, the image could not be cached
    settle();
    EXPECT_EQ(store->asked.size(), 3u);
    EXPECT_EQ(notes, (Notes{"a error", "b error", "no size error", "no size error", "no size error", "no size error",
                            "no size error"}));

    // The second failure of "a" is not logged again, as the two lines expected below show.
    store->fail(LoadError::Kind::offline, 2);
    loader->fetchArtwork(config("c"), display, view);
    store->fail(LoadError::Kind::notFound, 3);  // not logged, since not every item has an image
    settle();
    EXPECT_EQ(output.logged(), (Notes{"Error: Could not load the image a, reason: Load error: offline",
                                      "Error: Could not load the image b, reason: Load error: empty (no image)"}));
}

TEST_F(ArtworkLoaderTest, FailedImagesAreRequestedAgainWhenThePageOrTheNetworkIsBack) {
    auto failed = [&](size_t number) {
        store->fail(LoadError::Kind::offline, number);
        settle();
    };
    loader->fetchArtwork(config("a"), display, view);
    loader->fetchArtwork(config("b"), display, note("told"));
    failed(0);
    failed(1);
    loader->setOccluded(false);  // no-op: the loader was not occluded
    EXPECT_EQ(store->asked.size(), 2u);
    // Coming back on screen repeats the fetch of the view, whose image is still missing. The
    // completion for "b" was already told of the error and is not tried again, so one request is
    // added and not two.
    loader->setOccluded(true);
    loader->setOccluded(false);
    EXPECT_EQ(store->asked.size(), 3u);
    failed(2);

    // A report that the network is away must not start a request; the later one that it is back
    // repeats the failed fetch.
    NetworkObserver::report(false, false, true);
    settle();
    EXPECT_EQ(store->asked.size(), 3u);
    NetworkObserver::report(true, false, true);
    settle();
    EXPECT_EQ(store->asked.size(), 4u);
    answer(3);
    EXPECT_EQ(view->notes, Notes{"animate 10x10"});
    EXPECT_EQ(store->asked.back(), "image a 10x10");
}

TEST_F(ArtworkLoaderTest, TheDefaultConfigurationUsesTheCurrentStore) {
    auto wrapper = makeCurrent(store);
    // Names no store, so the loader has to find the one made current above. The answer reaching
    // the view proves that it did.
    auto ownLoader = make<ArtworkLoader>(ClientConfiguration());
    ownLoader->fetchArtwork(config("a"), display, view);
    answer(0);
    EXPECT_EQ(view->notes, Notes{"animate 10x10"});
}

TEST_F(ArtworkLoaderTest, AnImageProviderIsUsedInsteadOfTheStore) {
    ui::OutputCapture output;
    auto drawn = config("drawn");
    // Calls its completion twice. The first result counts, so the second, which is null, must not
    // turn into an error. Two pixels for each point match the scale of 2.
    drawn.imageProvider = [](ui::Size size, auto completion) {
        completion(picture(int(size.width * 2), int(size.height * 2)));
        completion(nullptr);
    };
    loader->fetchArtwork(drawn, display, view);
    loader->fetchArtwork(drawn, display, note("drawn"));
    // The provider answered within the call, so the image is set and not animated, like a cached
    // one.
    EXPECT_EQ(view->notes, Notes{"set 10x10"});
    drawn.urlTemplate = "none";
    // A provider without an image gives an error to the completion but no line in the log.
    drawn.imageProvider = [](ui::Size size, auto completion) { completion(nullptr); };
    loader->fetchArtwork(drawn, display, view);
    loader->fetchArtwork(drawn, display, note("none"));
    settle();
    EXPECT_EQ(notes, (Notes{"drawn image", "none error"}));
    EXPECT_EQ(output.logged(), Notes());

    drawn.urlTemplate = "";
    loader->fetchArtwork(drawn, display, view);
    EXPECT_EQ(output.logged().size(), 1u) << "the urlTemplate is missing";
    EXPECT_EQ(store->asked, Notes());
}

TEST_F(ArtworkLoaderTest, UnusedImagesAreReleasedWhenMemoryIsLowOrTheCacheIsFull) {
    for (const char* name : {"a", "b"}) loader->fetchArtwork(config(name), display, note(name));
    answer(0);
    answer(1);
    loader->fetchArtwork(config("b"), display, view);
    notes.clear();
    // The view still shows "b", which keeps that image in the cache; nobody uses "a" any more.
    ui::Application::reportLowMemory();
    EXPECT_FALSE(loader->cachedImage(config("a")));
    EXPECT_TRUE(loader->cachedImage(config("b")));

    // Room for three images of 10 by 10 pixels with four bytes each.
    auto cache = make<ArtworkCache>(3 * 400);
    for (const char* name : {"a", "b", "c"}) cache->insert(config(name), picture(10, 10));
    // Reading "a" also marks it as recently used. When "d" needs room, "b" is therefore the oldest
    // and has to go.
    EXPECT_TRUE(cache->image(config("a")));
    cache->insert(config("d"), picture(10, 10));
    EXPECT_FALSE(cache->image(config("b")));
    EXPECT_TRUE(cache->image(config("a")));
    EXPECT_TRUE(cache->image(config("d")));
}

// An image of this size: red above blue.
Ref<ui::Image> redAboveBlue(int width, int height) {
    auto bitmap = make<ui::Bitmap>(width, height, ui::Bitmap::Format::opaque);
    // Pixels are written as alpha, red, green, blue, one byte each. With an odd height, the middle
    // row is blue.
    for (int y = 0; y < height; ++y) std::fill_n(bitmap->row(y), width, y < height / 2 ? 0xFFFF0000 : 0xFF0000FF);
    bitmap->pixelsChanged();
    return make<ui::Image>(bitmap);
}

TEST(ArtworkFillingTest, ImagesFillTheSizeWithoutDistortion) {
    constexpr ui::Color red{1, 0, 0, 1}, blue{0, 0, 1, 1};
    struct Case {
        ui::ContentMode crop;
        int width, height;
        ui::Color top, bottom;
    };
    // The target has 20 by 20 pixels. An image of 40 by 80 shrinks to 20 by 40, so cropping at the
    // top leaves only red. One of 80 by 40 shrinks to 40 by 20 and loses only its sides, so both
    // colours remain. The long thin images would grow to 300000 by 20 or 20 by 600000 pixels if
    // they were scaled whole before the crop.
    for (auto [crop, width, height, top, bottom] : {Case{ui::ContentMode::top, 40, 80, red, red},
                                                    {ui::ContentMode::bottom, 40, 80, blue, blue},
                                                    {ui::ContentMode::aspectFit, 40, 80, red, blue},
                                                    {ui::ContentMode::top, 80, 40, red, blue},
                                                    {ui::ContentMode::scaleToFill, 4, 2, red, blue},
                                                    {ui::ContentMode::scaleToFill, 30000, 2, red, blue},
                                                    {ui::ContentMode::top, 1, 30000, red, red}}) {
        auto wanted = config("a", 10);
        wanted.crop = crop;
        auto image = filled(*redAboveBlue(width, height), wanted);
        EXPECT_EQ(image->size(), wanted.size);
        EXPECT_EQ(image->scale(), 2);
        EXPECT_EQ(image->bitmap()->width(), 20);
        // Rows 2 and 17 lie well away from row 10, where the colours meet and may blend.
        EXPECT_EQ(image->bitmap()->color(10, 2), top) << width << "x" << height;
        EXPECT_EQ(image->bitmap()->color(10, 17), bottom) << width << "x" << height;
    }
}

}  // namespace
}  // namespace velmora
