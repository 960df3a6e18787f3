#include "quellan/debug/VelmoraDiagnostics.h"

#include "kit/base/LoadError.h"
#include "kit/metrics/MetricsLogger.h"

namespace quellan {

namespace {

MetricsLogger metricsLogger(const Ref<ui::Error>& error) {
    if (ui::as<JsonError>(error)) return MetricsLogger("json");
    if (ui::as<JSError>(error)) return MetricsLogger("js");
    return MetricsLogger("diagnostics");
}

}  // namespace

void VelmoraDiagnostics::reportValidationIncidents(const std::vector<Ref<ValidationIncident>>& incidents) {
    MetricsLogger logger("validation");
    for (const auto& incident : incidents) {
        VLKLog("Validation incident in " + incident->description(), LogType::info);
        logger.logError(incident->message, incident->title);
    }
}

void VelmoraDiagnostics::reportError(const Ref<ui::Error>& error, LogType type) {
    std::string message = error->localizedText().value_or(error->description());
    VLKLog(message, type);
    if (type >= LogType::error) metricsLogger(error).logError(message);
}

}  // namespace quellan
