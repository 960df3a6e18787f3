#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "kit/base/Object.h"
#include "platform/base/Error.h"
#include "platform/base/Value.h"

namespace velmora {

using MetricsFields = ui::Value::Map;

// Something that happened and is worth counting.
struct MetricsEvent {
    enum class PageLifecycleInvocationPoint { appear, disappear };

    MetricsFields fields;

    bool operator==(const MetricsEvent&) const = default;
};

// The user chose something that has no action of its own.
struct ClickMetricsEvent : MetricsEvent {
    static ClickMetricsEvent tab(std::string_view name, int index);
    static ClickMetricsEvent makeErrorRetryEvent();
};

// A page was shown, or could not be.
struct PageMetricsEvent : MetricsEvent {
    PageMetricsEvent(const Ref<ui::Error>& error, const std::optional<std::string>& pageUrl);

    std::optional<std::string> pageUrl() const;
};

struct MetricsPage {
    std::optional<PageMetricsEvent> pageEvent;
};

}  // namespace velmora
