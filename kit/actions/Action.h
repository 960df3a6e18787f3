#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/base/Options.h"
#include "kit/metrics/MetricsEvent.h"
#include "kit/models/ModelProtocol.h"

namespace velmora {

enum class ActionPresentationStyle : unsigned {
    none = 0,
    tintedTitle = 2,
    disclosure = 4,
    disclosureWhenCompact = 8,
    destructive = 16,  // shown only in sheets
    checkmark = 32     // shown only in sheets
};

template <>
inline constexpr bool isOptions<ActionPresentationStyle> = true;

// Something that the user can do, such as open a page. ActionRunner distinguishes actions by their class.
struct Action : ArtworkModelProtocol {
    std::string description() const override;  // only class and title, since other fields may contain private data

    std::optional<std::string> title, accessoryText;
    ActionPresentationStyle presentationStyle = ActionPresentationStyle::none;
    std::vector<MetricsEvent> metricsEvents;  // sent when the user performs the action
};

}  // namespace velmora
