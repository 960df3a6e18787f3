/*
 * Checks which metrics events reach the store's recorder and what fields they carry. Events go in
 * through the dispatcher, a logger or the page render tracker, and a manual store records them for
 * inspection. Its requests fail when a test says so, which lets the render tests decide when an
 * image stops loading. The clock is fixed, so event times can be compared exactly.
 */
#include "kit/metrics/MetricsEventDispatcher.h"
#include "kit/metrics/MetricsLogger.h"
#include "kit/metrics/PendingPageRender.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "tests/support/ClockedTest.h"
#include "tests/support/ManualStore.h"
#include "tests/support/RecordingImageView.h"

namespace velmora {
namespace {

class MetricsTest : public ui::ClockedTest {
protected:
    MetricsTest() { clock->setDate({1000}); }

    // The store has to be declared before the dispatcher, whose initializer uses it, as members
    // are initialized in order of declaration.
    const Ref<ManualStore> store = make<ManualStore>();
    const MetricsEventDispatcher dispatcher{store};
};

TEST_F(MetricsTest, EveryEventHasATypeAPageContextAndATime) {
    dispatcher.dispatch(PageMetricsEvent(nullptr, "app:/today"), {});
    MetricsActivity("browse").becomeCurrent();
    // Two sets of fields are merged here, and the event's own value wins over the base value for
    // the same key: "kind" is "own", while "more" comes from the base. Neither set has an event
    // type, so the dispatcher has to supply one.
    dispatcher.dispatch({{{"kind", "own"}}}, {{{"kind", "base"}, {"more", 1}}});
    dispatcher.dispatch(ClickMetricsEvent::tab("library", 2), {});
    auto& events = store->recorder->events();
    ASSERT_EQ(events.size(), 3u);
    for (const auto& event : events) {
        EXPECT_TRUE(event.at("eventType").text());
        EXPECT_TRUE(event.at("pageContext").text());
        // The clock stands at 1000 seconds, and events give their time in milliseconds.
        EXPECT_EQ(event.at("eventTime").number(), 1'000'000);
    }
    EXPECT_EQ(events[1].at("kind").text(), "own");
    EXPECT_EQ(events[1].at("more").number(), 1);
    EXPECT_EQ(events[1].at("pageContext").text(), "browse");
}

TEST_F(MetricsTest, TheLaunchEventIsSentOnce) {
    PendingAppLaunch::didFinishLaunch(dispatcher);
    PendingAppLaunch::didFinishLaunch(dispatcher);
    EXPECT_EQ(store->recorder->events().size(), 1u);
}

TEST_F(MetricsTest, ALoggerRecordsFromAnyThread) {
    // The logger below isn't given a store, so it has to find the current one, which is set here.
    auto wrapper = makeCurrent(store);
    ui::WorkerQueue::global()->async([] { MetricsLogger("json").logError("broken", "field", 7); });
    ui::MainQueue::runFor(0);
    ASSERT_EQ(store->recorder->events().size(), 1u);
    const MetricsFields& event = store->recorder->events()[0];
    EXPECT_EQ(event.at("eventType").text(), "log");
    EXPECT_EQ(event.at("topic").text(), "json");
    // Whatever follows the message is kept as a list in the given order, with text and number
    // types preserved.
    EXPECT_EQ(event.at("arguments"), (ui::Value::List{"field", 7}));
}

// Connects a page render tracker to an artwork loader, so that the tracker can tell when images
// are still loading. Both use the recording store of the base class, which is constructed before
// them.
class PendingPageRenderTest : public MetricsTest {
protected:
    PendingPageRenderTest() { render->observe(loader); }

    // Simulates a layout pass, in which new cells request their images.
    void layOut() {
        // The layout is reported as done before the image is requested. With the appear time set,
        // the page looks complete for that moment, so the tracker must not send its event right
        // inside this call.
        render->setLayoutPending(false);
        loader->fetchArtwork({.urlTemplate = "a", .size = {10, 10}}, ResourceLoadReason::display, view);
    }
    size_t eventsAfterATurn() {
        ui::MainQueue::runFor(0);
        return store->recorder->events().size();
    }

    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<RecordingImageView> view = make<RecordingImageView>();
    const Ref<PendingPageRender> render = make<PendingPageRender>(store);
};

TEST_F(PendingPageRenderTest, OneEventIsSentWhenThePageIsComplete) {
    render->setAppearTime(1000);
    // Having appeared isn't enough while no layout pass has finished.
    EXPECT_EQ(eventsAfterATurn(), 0u);
    layOut();
    EXPECT_EQ(eventsAfterATurn(), 0u);
    // A failed image counts as finished too. Otherwise one broken image would hold back the event
    // for good.
    store->fail();
    EXPECT_EQ(eventsAfterATurn(), 1u);
    EXPECT_EQ(store->recorder->events()[0].at("eventType").text(), "pageRender");
    // Another layout pass after the event must not produce a second one.
    render->setLayoutPending(true);
    render->setLayoutPending(false);
    EXPECT_EQ(eventsAfterATurn(), 1u);
}

TEST_F(PendingPageRenderTest, NoEventIsSentIfTheUserLeavesBefore) {
    render->setAppearTime(1000);
    layOut();
    // The page disappears while its image is still loading. When the load ends afterwards, the
    // render is no longer reported.
    render->setDisappearTime(1001);
    store->fail();
    EXPECT_EQ(eventsAfterATurn(), 0u);
}

}  // namespace
}  // namespace velmora
