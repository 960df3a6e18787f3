#pragma once

#include <vector>

#include "kit/base/Object.h"
#include "kit/metrics/MetricsEvent.h"

namespace velmora {

// Receives the app's metrics events, on the main thread.
class MetricsRecorder {
public:
    virtual ~MetricsRecorder() = default;

    virtual void record(const MetricsFields& event) = 0;
};

// Passes each event to several recorders.
class CompoundMetricsRecorder : public ui::Object, public virtual MetricsRecorder {
public:
    explicit CompoundMetricsRecorder(std::vector<Ref<MetricsRecorder>> recorders = {});

    void add(Ref<MetricsRecorder> recorder);
    void record(const MetricsFields& event) override;

private:
    std::vector<Ref<MetricsRecorder>> recorders_;
};

// Stores the events for inspection.
class InMemoryMetricsRecorder : public ui::Object, public virtual MetricsRecorder {
public:
    const std::vector<MetricsFields>& events() const { return events_; }

    void record(const MetricsFields& event) override { events_.push_back(event); }

private:
    std::vector<MetricsFields> events_;
};

}  // namespace velmora
