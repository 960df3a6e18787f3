#include "quellan/debug/VelmoraDiagnostics.h"

#include "kit/base/LoadError.h"
#include "kit/providers/HostStore.h"
#include "tests/support/ClockedTest.h"
#include "tests/support/HandSettledStore.h"

namespace quellan {
namespace {

using Lines = std::vector<std::string>;

struct VelmoraDiagnosticsTest : ui::ClockedTest {
    VelmoraDiagnosticsTest() { useHostStore(store); }
    ~VelmoraDiagnosticsTest() override { useHostStore(nullptr); }

    Lines records() const {
        ui::MainQueue::runFor(0);
        Lines records;
        for (const MetricsFields& event : store->recorder->events()) {
            records.push_back(*event.at("topic").text() + ": " + *event.at("text").text());
            for (const ui::Value& argument : event.at("arguments").list()) records.back() += ", " + *argument.text();
        }
        return records;
    }

    const Ref<HandSettledStore> store = make<HandSettledStore>();
    const Ref<VelmoraDiagnostics> diagnostics = make<VelmoraDiagnostics>();
};

TEST_F(VelmoraDiagnosticsTest, LogsAndRecordsEveryIncident) {
    auto incident = [](std::string title, std::string message) {
        auto incident = make<ValidationIncident>();
        incident->title = std::move(title);
        incident->message = std::move(message);
        return incident;
    };
    auto first = incident("Shelf", "No items"), second = incident("Card", "No media");
    ui::OutputCapture output;
    diagnostics->reportValidationIncidents({});
    diagnostics->reportValidationIncidents({first, second});
    EXPECT_EQ(output.logged(), (Lines{"Info: Validation incident in " + first->description(),
                                      "Info: Validation incident in " + second->description()}));
    EXPECT_EQ(records(), (Lines{"validation: No items, Shelf", "validation: No media, Card"}));
}

TEST_F(VelmoraDiagnosticsTest, RecordsOnlySeriousErrors) {
    ui::OutputCapture output;
    diagnostics->reportError(make<JsonError>("unexpected comma"), LogType::fault);
    diagnostics->reportError(make<JSError>("no such function"), LogType::error);
    diagnostics->reportError(make<ui::Error>("404", "This page is gone."), LogType::error);
    diagnostics->reportError(make<ui::Error>("retried"), LogType::debug);
    EXPECT_EQ(output.logged(), (Lines{"Fault: unexpected comma", "Error: no such function", "Error: This page is gone.",
                                      "Debug: retried"}));
    EXPECT_EQ(records(), (Lines{"json: unexpected comma", "js: no such function", "diagnostics: This page is gone."}));
}

}  // namespace
}  // namespace quellan
