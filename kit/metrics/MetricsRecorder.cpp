/*
 * Forwards each event to all added recorders, in the order they were added.
 */
#include "kit/metrics/MetricsRecorder.h"

namespace velmora {

CompoundMetricsRecorder::CompoundMetricsRecorder(std::vector<Ref<MetricsRecorder>> recorders)
    : recorders_(std::move(recorders)) {}

void CompoundMetricsRecorder::add(Ref<MetricsRecorder> recorder) { recorders_.push_back(std::move(recorder)); }

void CompoundMetricsRecorder::record(const MetricsFields& event) {
    // A recorder must not call add() on this object from here, since that can invalidate the
    // loop's iterators.
    for (const auto& recorder : recorders_) recorder->record(event);
}

}  // namespace velmora
