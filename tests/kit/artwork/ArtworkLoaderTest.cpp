#include "kit/artwork/ArtworkLoader.h"

#include "kit/artwork/ArtworkFilling.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/base/Application.h"
#include "tests/support/ClockedTest.h"
#include "tests/support/HandSettledStore.h"
#include "tests/support/RecordingImageView.h"

namespace velmora {
namespace {

using enum ResourceLoadReason;
using Notes = std::vector<std::string>;

ArtworkLoaderConfig config(const std::string& name, double size = 10) {
    return {.urlTemplate = name, .size = {size, size}, .scale = 2};
}

Ref<ui::Image> picture(int width, int height) { return make<ui::Image>(make<ui::Bitmap>(width, height)); }

class ArtworkLoaderTest : public ui::ClockedTest {
protected:
    void settle() { ui::MainQueue::runFor(0); }
    void answer(size_t number) {
        store->answer(picture(20, 20), number);
        settle();
    }
    ArtworkLoader::Completion note(const std::string& name) {
        return [this, name](const Ref<ui::Image>& image, const Ref<ui::Error>& error) {
            notes.push_back(name + (image ? " image" : "") + (error ? " error" : ""));
        };
    }

    const Ref<HandSettledStore> store = make<HandSettledStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<RecordingImageView> view = make<RecordingImageView>();
    Notes notes;
};

TEST_F(ArtworkLoaderTest, FillsAViewLaterWithAnimationAndAtOnceWithout) {
    loader->fetchArtwork(config("a"), display, view);
    loader->fetchArtwork(config("a"), display, view);  // as every layout pass does
    EXPECT_EQ(view->notes, Notes());
    answer(0);
    loader->fetchArtwork(config("a"), display, view);
    EXPECT_EQ(view->notes, Notes{"animate 10x10"});
    EXPECT_EQ(view->image(), loader->imageAtHand(config("a")));

    auto other = make<RecordingImageView>();
    loader->fetchArtwork(config("a"), display, other);
    EXPECT_EQ(other->notes, Notes{"set 10x10"});
    EXPECT_EQ(store->asked, Notes{"image a 10x10"});
}

TEST_F(ArtworkLoaderTest, WhatIsForgottenOrReplacedNeverLands) {
    loader->fetchArtwork(config("a"), display, view);
    loader->fetchArtwork(config("b"), display, view);
    answer(0);
    EXPECT_EQ(view->notes, Notes());
    loader->forgetFetch(view);
    loader->forgetFetch(view);
    answer(1);
    EXPECT_EQ(view->notes, Notes());

    loader->fetchArtwork(config("c"), display, view);
    loader->fetchArtwork(config("d", 0), display, view);  // the row is another's now, and has no room yet
    answer(2);
    EXPECT_EQ(view->notes, Notes());

    loader->fetchArtwork(config("e"), display, note("replaced"), view);
    loader->fetchArtwork(config("e"), display, note("newer"), view);
    loader->fetchArtwork(config("a"), display, note("without key"));
    loader->fetchArtwork(config("a"), display, note("without key"));
    loader->fetchArtwork(config("a"), display, note("at hand, but forgotten"), store);
    loader->forgetFetch(store);
    EXPECT_EQ(notes, Notes());
    answer(3);
    EXPECT_EQ(notes, (Notes{"without key image", "without key image", "newer image"}));
}

TEST_F(ArtworkLoaderTest, ANewViewAtTheAddressOfAnOldOneIsAnother) {
    auto passing = make<RecordingImageView>();
    loader->fetchArtwork(config("a"), display, passing);
    loader->fetchArtwork(config("a"), display, note("outlives its key"), make<RecordingImageView>());
    passing = make<RecordingImageView>();
    answer(0);
    EXPECT_EQ(passing->notes, Notes());
    EXPECT_EQ(notes, Notes{"outlives its key image"});
}

}  // namespace
}  // namespace velmora
