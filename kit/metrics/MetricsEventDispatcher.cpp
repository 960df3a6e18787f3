/*
 * Completes events with shared fields and hands them to the store's recorder. The current activity
 * is one static map, which becomeCurrent() replaces as a whole.
 */
#include "kit/metrics/MetricsEventDispatcher.h"

#include <cmath>

#include "kit/metrics/MetricsRecorder.h"

namespace velmora {

static MetricsFields& fieldsOfActivity() {
    static MetricsFields fields = {{"pageContext", "launch"}};  // until the first becomeCurrent()
    return fields;
}

MetricsActivity::MetricsActivity(std::string_view pageContext) : fields_{{"pageContext", pageContext}} {}

void MetricsActivity::becomeCurrent() const { fieldsOfActivity() = fields_; }

Promise<bool> MetricsEventDispatcher::dispatch(const MetricsEvent& event, const MetricsBase& base) const {
    auto recorder = store_->metricsRecorder();
    if (!recorder) return false;

    MetricsFields fields = event.fields;
    // Merging keeps the keys that exist, so the event wins over the base, and the base over the
    // activity. It also takes entries out of its argument, hence the copies.
    for (MetricsFields more : {base.fields, fieldsOfActivity()}) fields.merge(more);
    fields.emplace("eventType", "other");
    // Whole milliseconds, unless the event brings its own time: 1.2345 seconds become 1234.
    fields.emplace("eventTime", std::floor(ui::Date::now().secondsSince1970 * 1000));
    recorder->record(fields);
    return true;
}

void PendingAppLaunch::didFinishLaunch(const MetricsEventDispatcher& dispatcher) {
    static bool isPosted = false;
    if (std::exchange(isPosted, true)) return;
    dispatcher.dispatch({{{"eventType", "launch"}}}, {});
}

}  // namespace velmora
