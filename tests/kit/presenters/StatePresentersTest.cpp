/*
 * Checks small presenters that turn a stored state into a label, and the builder that joins
 * caption texts. A presenter reports the current state as soon as it gets its view, then follows
 * changes for its own key until it is released. The label records what it is told, so both the
 * number of updates and their order can be compared.
 */
#include <gtest/gtest.h>

#include "kit/models/LibraryLockups.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/presenters/EpisodeCaptionPresenter.h"
#include "kit/presenters/LockupLibraryStatusPresenter.h"

namespace velmora {
namespace {

// Acts as the view for both presenters; a missing text is recorded as "none" to keep it visible in
// the list.
struct RecordingLabel : ui::Object, EpisodeSavedStatePresenterView, LockupLibraryStatusPresenterView {
    void setEpisodeSaved(bool isSaved) override { calls.push_back(isSaved ? "saved" : "not saved"); }
    void setInLibrary(const std::optional<std::string>& text) override { calls.push_back(text.value_or("none")); }

    std::vector<std::string> calls;
};

using Calls = std::vector<std::string>;

TEST(StatePresentersTest, AnEpisodeIsMarkedAsSoonAsItIsSaved) {
    auto states = make<EpisodeSavedStateController>();
    auto label = make<RecordingLabel>();
    auto presenter = make<EpisodeCaptionPresenter>("episode", states);
    presenter->setView(label);
    states->setState("other", true);
    states->setState("episode", true);
    // Setting the view gives "not saved" at once. The change to "other" adds nothing, as it
    // concerns a different episode.
    EXPECT_EQ(label->calls, (Calls{"not saved", "saved"}));

    // Releasing the presenter must end its updates, so the next change leaves the two recorded
    // calls as they are.
    presenter = nullptr;
    states->setState("episode", false);
    EXPECT_EQ(label->calls.size(), 2);
}

TEST(StatePresentersTest, ACaptionJoinsAllTextsThatAreNotEmpty) {
    // One builder starts with a text and one without. Having no text gives no caption at all, and
    // the separator appears only between two texts.
    EpisodeCaptionBuilder builder("March 3"), empty(std::nullopt);
    EXPECT_EQ(empty.build(), std::nullopt);
    builder.add("Saved");
    empty.add("Saved");
    EXPECT_EQ(builder.build(), "MARCH 3 · SAVED");
    EXPECT_EQ(empty.build(), "SAVED");
}

TEST(StatePresentersTest, ALockupShowsWhetherItsPodcastIsSubscribed) {
    auto states = make<PodcastStateController>();
    auto show = make<LibraryShowLockup>();
    show->podcastUuid = "show";
    auto ofStore = make<Lockup>(), app = make<Lockup>();
    // Both lockups get the same itemId and differ in kind alone, so a different title can only
    // come from the kind.
    for (auto [lockup, kind] : {std::pair(ofStore, OfferKind::podcast), {app, OfferKind::app}}) {
        lockup->offerDisplayProperties = make<OfferDisplayProperties>();
        lockup->offerDisplayProperties->kind = kind;
        lockup->offerDisplayProperties->itemId = "show";
    }

    auto label = make<RecordingLabel>();
    auto presenter = make<LockupLibraryStatusPresenter>(*show, states);
    presenter->setView(label);
    states->setState("show", {PodcastState::InLibrary{"show", false}});
    states->setState("show", {PodcastState::InLibrary{"show", true}});
    // The first "none" comes from setView and the second from a podcast that is in the library but
    // not subscribed.
    EXPECT_EQ(label->calls, (Calls{"none", "none", "Subscribed"}));
    EXPECT_EQ(LockupLibraryStatusPresenter::libraryStatusTitle(*ofStore, states), "Subscribed");
    EXPECT_EQ(LockupLibraryStatusPresenter::libraryStatusTitle(*app, states), std::nullopt);
}

}  // namespace
}  // namespace velmora
