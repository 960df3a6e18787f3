#pragma once

#include "kit/models/Lockup.h"

namespace velmora {

struct EpisodeLockup : Lockup {
    std::optional<std::string> summary, caption;
    bool isExplicit = false;
    Ref<Action>
        contextAction;  // an offer action that identifies the episode for the long-press menu; null: buttonAction
};

}  // namespace velmora
