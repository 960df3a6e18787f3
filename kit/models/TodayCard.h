/*
 * Holds a today card's data; the fields sit in TodayCardContent, apart from ModelProtocol, so that
 * they can be copied from one card to another without the model base.
 */
#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"
#include "platform/graphics/Color.h"

namespace velmora {

struct TodayCardMedia;
struct TodayCardOverlay;

struct TodayCardContent {  // the fields of TodayCard, for copying
    enum class Style { white, dark, light };

    Ref<TodayCardMedia> media;
    Style style = Style::white;
    Ref<TodayCardOverlay> overlay;
    std::optional<std::string> heading, title;
    std::optional<ui::Color> backgroundColor;
};

struct TodayCard : ModelProtocol, TodayCardContent {};

}  // namespace velmora
