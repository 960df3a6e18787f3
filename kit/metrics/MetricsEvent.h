#pragma once

#include "platform/base/Value.h"

namespace velmora {

using MetricsFields = ui::Value::Map;

// Something that happened and is worth counting.
struct MetricsEvent {
    MetricsFields fields;

    bool operator==(const MetricsEvent&) const = default;
};

}  // namespace velmora
