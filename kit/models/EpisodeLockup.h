#pragma once

#include "kit/models/Lockup.h"

namespace velmora {

struct EpisodeLockup : Lockup {
    std::optional<std::string> summary, caption;
    bool isExplicit = false;
    Ref<Action> contextAction;  // the offer action for the long-press menu; null: buttonAction is used
};

}  // namespace velmora
