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
    destructive = 16,
    checkmark = 32
};

template <>
inline constexpr bool isOptions<ActionPresentationStyle> = true;

// Something the user can have done. Runners tell actions apart by their class.
struct Action : ArtworkModelProtocol {
    std::string description() const override;  // class and title: what an action carries may be private

    std::optional<std::string> title, accessoryText;
    ActionPresentationStyle presentationStyle = ActionPresentationStyle::none;
    std::vector<MetricsEvent> metricsEvents;  // sent when the user performs it
};

}  // namespace velmora
