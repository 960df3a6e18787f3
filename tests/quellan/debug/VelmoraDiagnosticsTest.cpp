/*
 * Reports validation incidents and errors and follows them to the three places where they can
 * appear: the log, the store's metrics recorder and the debug cards. Logging happens for each
 * report, recording depends on its severity, and cards depend on the setting for debug
 * notifications. Reports may come from a worker queue, so the tests run the main queue before they
 * look at records or cards. The last test goes on from a card to the alert with an incident's
 * details.
 */
#include "quellan/debug/VelmoraDiagnostics.h"

#include "kit/base/LoadError.h"
#include "platform/services/Pasteboard.h"
#include "tests/support/AppTest.h"
#include "tests/support/DebugCards.h"

namespace quellan {
namespace {

using Lines = std::vector<std::string>;

struct VelmoraDiagnosticsTest : AppTest {
    static Ref<ValidationIncident> incident(std::string title, std::string message) {
        auto incident = make<ValidationIncident>();
        incident->title = std::move(title);
        incident->message = std::move(message);
        return incident;
    }

    // Writes each recorded event as one line of topic, text and arguments, such as "validation: No
    // items, Shelf". The empty run lets blocks that are already queued record their events first.
    Lines records() const {
        ui::MainQueue::runFor(0);
        Lines records;
        for (const MetricsFields& event : store->recorder->events()) {
            records.push_back(*event.at("topic").text() + ": " + *event.at("text").text());
            for (const ui::Value& argument : event.at("arguments").list()) records.back() += ", " + *argument.text();
        }
        return records;
    }

    // Members are made in this order, so the test's store is the current one before the
    // diagnostics exist, and remains so until they are gone.
    const Ref<StoreDataProviderProtocol> wrapper = makeCurrent(store);
    const DebugCards cards;
    const Ref<VelmoraDiagnostics> diagnostics = make<VelmoraDiagnostics>();
};

TEST_F(VelmoraDiagnosticsTest, EveryIncidentIsLoggedAndRecorded) {
    auto first = incident("Shelf", "No items"), second = incident("Card", "No media");
    ui::OutputCapture output;
    // A report without incidents must leave no trace; the output below holds only the two lines of
    // the next call.
    diagnostics->reportValidationIncidents({});
    diagnostics->reportValidationIncidents({first, second});
    EXPECT_EQ(output.logged(), (Lines{"Info: Validation incident in " + first->description(),
                                      "Info: Validation incident in " + second->description()}));
    EXPECT_EQ(records(), (Lines{"validation: No items, Shelf", "validation: No media, Card"}));
}

TEST_F(VelmoraDiagnosticsTest, OnlySeriousErrorsAreRecorded) {
    ui::OutputCapture output;
    // The class of an error decides its topic: "json", "js", or "diagnostics" for all others. The
    // log type decides whether it is recorded: fault and error are, debug is only logged.
    diagnostics->reportError(make<JsonError>("unexpected comma"), LogType::fault);
    diagnostics->reportError(make<JSError>("no such function"), LogType::error);
    diagnostics->reportError(make<ui::Error>("404", "This page is gone."), LogType::error);
    diagnostics->reportError(make<ui::Error>("retried"), LogType::debug);
    EXPECT_EQ(output.logged(), (Lines{"Fault: unexpected comma", "Error: no such function", "Error: This page is gone.",
                                      "Debug: retried"}));
    EXPECT_EQ(records(), (Lines{"json: unexpected comma", "js: no such function", "diagnostics: This page is gone."}));
}

TEST_F(VelmoraDiagnosticsTest, EachIncidentAndErrorHasACard) {
    auto report = [&] {
        diagnostics->reportValidationIncidents({incident("Shelf", "No items")});
        diagnostics->reportError(make<ui::Error>("retried"), LogType::info);
        // Cards belong to the main queue, so a report from a worker has to find its way there. It
        // arrives during the run below, after the other two, and its card is the last.
        ui::WorkerQueue::global()->async([this] { diagnostics->reportError(make<JSError>("gone"), LogType::error); });
        ui::MainQueue::runFor(0.1);
    };
    // What is reported while notifications are off isn't kept for later: after they are enabled,
    // only the second round has cards.
    report();
    EXPECT_FALSE(cards.window());
    DebugSettings().setDebugNotificationsEnabled(true);
    report();
    EXPECT_EQ(cards.texts(), (Lines{"No items", "retried", "gone"}));
}

TEST_F(VelmoraDiagnosticsTest, DetailsOfAnIncidentOpenOverPresentedPages) {
    DebugSettings().setDebugNotificationsEnabled(true);
    start();
    auto page = make<ui::ViewController>();
    // The alert must open over the app's tabs in the first round and over a presented page in the
    // second.
    for (bool isPresented : {false, true}) {
        if (isPresented) tabs->present(page, false);
        auto missing = incident("Browse", "No items");
        // The details differ between the rounds, so the pasteboard can't pass with the text of the
        // round before.
        missing->details = isPresented ? "the second shelf" : "the first shelf";
        diagnostics->reportValidationIncidents({missing});
        ui::MainQueue::runFor(1);
        tap(*cards.labels().at(0));
        ui::MainQueue::runFor(1);
        ASSERT_TRUE(label(*window, "Browse") && label(*window, "No items"));
        tap(*label(*window, "Copy"));
        ui::MainQueue::runFor(1);
        EXPECT_FALSE(label(*window, "No items"));
        EXPECT_EQ(ui::Pasteboard::general().text(), missing->details);
        // Closing the alert must not take the page below with it.
        EXPECT_EQ(tabs->presentedViewController(), isPresented ? page.get() : nullptr);
    }
}

}  // namespace
}  // namespace quellan
