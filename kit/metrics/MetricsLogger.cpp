/*
 * Packs a message into an event and dispatches it on the main queue, where recorders expect their
 * calls.
 */
#include "kit/metrics/MetricsLogger.h"

#include "kit/metrics/MetricsEventDispatcher.h"
#include "kit/providers/CurrentStore.h"
#include "platform/base/MainQueue.h"

namespace velmora {

void MetricsLogger::log(std::string_view level, std::string_view text, ui::Value::List arguments) const {
    MetricsEvent event{{{"eventType", "log"},
                        {"topic", topic_},
                        {"level", level},
                        {"text", text},
                        {"arguments", std::move(arguments)}}};
    // The store is looked up when the task runs, so the event goes to the store that is current
    // then.
    ui::MainQueue::post([event = std::move(event)] { MetricsEventDispatcher(currentStore()).dispatch(event, {}); });
}

}  // namespace velmora
