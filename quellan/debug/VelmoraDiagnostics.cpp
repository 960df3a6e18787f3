/*
 * Reports problems in the store's data in three ways: in the log, as metrics and as cards on the
 * screen. The two report functions log and record at once, on the caller's thread, and post the
 * card to the main queue. A card for a validation incident carries a closure that opens an alert
 * when tapped, while a card for an error has no action.
 */
#include "quellan/debug/VelmoraDiagnostics.h"

#include "kit/base/LoadError.h"
#include "kit/metrics/MetricsLogger.h"
#include "platform/base/MainQueue.h"
#include "platform/controllers/AlertController.h"
#include "platform/services/Pasteboard.h"
#include "platform/views/Window.h"
#include "quellan/debug/DebugNotificationCenter.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/FlowDestination.h"

namespace quellan {

namespace {

using Style = DebugNotificationCenter::Style;

constexpr double timeOnScreen = 3;

// Chooses the logger by the error's class; whatever is neither a JSON nor a JS error counts as
// "diagnostics".
MetricsLogger metricsLogger(const Ref<ui::Error>& error) {
    if (ui::as<JsonError>(error)) return MetricsLogger("json");
    if (ui::as<JSError>(error)) return MetricsLogger("js");
    return MetricsLogger("diagnostics");
}

// Uses the flow controller, which can also present the alert over a presented page.
void showIncidentInfoAlert(const Ref<ValidationIncident>& incident) {
    auto window = ui::Window::key();
    auto root = window ? window->rootViewController() : nullptr;
    // Looked up at the time of the tap, since the window may have changed since the report. The
    // result is null without a window or root controller, or if neither the responder chain nor
    // the app has a flow controller.
    auto flow = root ? nearestFlowController(*root) : nullptr;
    if (!flow) return VLKLog("Could not display incident info alert, no key window", LogType::debug);

    auto alert = make<ui::AlertController>(incident->title, incident->message, ui::AlertStyle::alert);
    // The closure shares ownership of the incident, so its details can still be copied after the
    // reporter has released it.
    auto copy = [incident](ui::AlertAction&) { ui::Pasteboard::general().setText(incident->details); };
    alert->addAction(make<ui::AlertAction>("Copy", ui::AlertActionStyle::standard, copy));
    alert->addAction(make<ui::AlertAction>("OK"));
    flow->show({FlowDestination::ViewController{alert}}, FlowPresentationHints::standard);
}

void postIncidentNotification(const Ref<ValidationIncident>& incident) {
    DebugNotificationCenter::shared().post(incident->message, Style::warning, timeOnScreen,
                                           [incident] { showIncidentInfoAlert(incident); });
}

void postErrorNotification(const std::string& message, LogType type) {
    // Relies on the order of LogType: `error` and whatever follows it are shown as errors, lower
    // types as warnings.
    Style style = type >= LogType::error ? Style::error : Style::warning;
    DebugNotificationCenter::shared().post(message, style, timeOnScreen);
}

}  // namespace

void VelmoraDiagnostics::reportValidationIncidents(const std::vector<Ref<ValidationIncident>>& incidents) {
    MetricsLogger logger("validation");
    for (const auto& incident : incidents) {
        VLKLog("Validation incident in " + incident->description(), LogType::info);
        logger.logError(incident->message, incident->title);
        // Captured by value, because the caller's vector may be gone when the main queue runs
        // this.
        ui::MainQueue::post([incident] { postIncidentNotification(incident); });
    }
}

void VelmoraDiagnostics::reportError(const Ref<ui::Error>& error, LogType type) {
    std::string message = error->localizedText().value_or(error->description());
    VLKLog(message, type);
    // Lower types are logged and shown, but not recorded as metrics.
    if (type >= LogType::error) metricsLogger(error).logError(message);
    ui::MainQueue::post([message, type] { postErrorNotification(message, type); });
}

}  // namespace quellan
