#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "kit/base/Object.h"
#include "platform/base/Error.h"
#include "platform/base/Value.h"

namespace velmora {

using MetricsFields = ui::Value::Map;

// An event for the app's usage statistics.
struct MetricsEvent {
    enum class PageLifecycleInvocationPoint { appear, disappear };

    MetricsFields fields;

    bool operator==(const MetricsEvent&) const = default;
};

// The user tapped a control that has no Action.
struct ClickMetricsEvent : MetricsEvent {
    static ClickMetricsEvent tab(std::string_view name, int index);
    static ClickMetricsEvent makeErrorRetryEvent();
};

// A page was shown or could not be loaded.
struct PageMetricsEvent : MetricsEvent {
    PageMetricsEvent(const Ref<ui::Error>& error, const std::optional<std::string>& pageUrl);

    std::optional<std::string> pageUrl() const;
};

struct MetricsPage {
    std::optional<PageMetricsEvent> pageEvent;
};

}  // namespace velmora
