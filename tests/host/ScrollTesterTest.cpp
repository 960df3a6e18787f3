/*
 * Opens a whole app in a test window and checks how a scroll test run on its pages ends. run()
 * reduces each outcome to one string, either a frame count or the failure text, so tests can
 * compare both in the same way. Elapsed time is read from the fixture's clock.
 */
#include "host/ScrollTester.h"

#include "host/PodcastApp.h"
#include "host/pages/Tabs.h"
#include "platform/controllers/NavigationController.h"
#include "tests/support/WindowTest.h"

namespace host {
namespace {

using namespace velmora;
using Options = ui::Value::Map;
using quellan::PerformanceTestCase;

struct ScrollTesterTest : ui::WindowTest {
    ScrollTesterTest() { app->openIn(*window); }

    // The number of frames, or the reason why the test has failed.
    std::string run(const Options& options) {
        size_t frames = tester->run(PerformanceTestCase::from("A", options).value()).size();
        return frames > 0 ? std::to_string(frames) : tester->failure();
    }

    // The tester is built from app->tabs(), so app has to be declared first.
    const Ref<PodcastApp> app = make<PodcastApp>(make<Connection>());
    const Ref<ScrollTester> tester = make<ScrollTester>(app->tabs());
};

TEST_F(ScrollTesterTest, FourKindsOfPagesAreScrolled) {
    const std::string charts = Catalogue::url("charts").text(), podcast = Catalogue::url("podcast/owl-hours").text();
    struct Case {
        Options options;
        double seconds;  // until scrolling starts
    };
    for (const auto& [options, seconds] :
         {Case{{{"tab", "browse"}}, 3}, Case{{{"tab", "library"}}, 3},
          Case{{{"tab", "search"}, {"searchTerm", "the"}}, 3}, Case{{{"tab", "browse"}, {"pushToUrl", charts}}, 7}}) {
        SCOPED_TRACE(ui::Value(options).json());
        double start = clock->time();
        // atoi() turns a failure text into 0, which the next expectation rejects.
        int frames = std::atoi(run(options).c_str());
        EXPECT_GT(frames, 10);
        // For example, 60 frames on the library tab should take 3 + 60 / 60 = 4 seconds, give or
        // take 0.1.
        EXPECT_NEAR(clock->time() - start, seconds + frames / 60.0, 0.1);
    }
    EXPECT_EQ(run({{"tab", "browse"}, {"pushToUrl", podcast}}), "This page has no scroll test");
}

TEST_F(ScrollTesterTest, OptionsSetTheDistanceAndTheRepetitions) {
    auto frames = [&](const char* delta, const char* iterations) {
        return std::atoi(run({{"tab", "library"}, {"scrollDelta", delta}, {"scrollIterations", iterations}}).c_str());
    };
    int once = frames("20", "1");
    EXPECT_EQ(frames("20", "3"), 3 * once);
    // Twice the distance per frame needs half the frames; the tolerance absorbs rounding.
    EXPECT_NEAR(frames("40", "1"), once / 2, 2);
}

TEST_F(ScrollTesterTest, FailedTestsHaveAReason) {
    EXPECT_EQ(run({{"tab", "search"}}), "Collection view missing");
    EXPECT_EQ(run({{"tab", "transient"}}), "This page has no scroll test");

    // This must be queued before run(), which returns only when the test has ended. At 5 seconds
    // the pushed page is replaced before scrolling would start, which took 7 seconds for the
    // charts page above.
    ui::MainQueue::after(5, [&] {
        auto* tab = dynamic_cast<ui::NavigationController*>(app->tabs().selectedViewController());
        tab->setViewControllers({make<ui::ViewController>()});
    });
    EXPECT_EQ(run({{"tab", "browse"}, {"pushToUrl", Catalogue::url("page/long-evenings").text()}}),
              "The test was interrupted");
}

}  // namespace
}  // namespace host
