#pragma once

#include "kit/models/Lockup.h"

namespace velmora {

struct EpisodeLockup : Lockup {
    std::optional<std::string> summary, caption;
    bool isExplicit = false;
    Ref<Action> contextAction;  // what a long press offers
};

}  // namespace velmora
