#pragma once

#include "kit/models/Lockup.h"

namespace velmora {

struct EpisodeLockup : Lockup {
    std::optional<std::string> summary, caption;
    bool isExplicit = false;
    Ref<Action> contextAction;  // an offer action: tells the player what is pressed long; none: buttonAction does
};

}  // namespace velmora
