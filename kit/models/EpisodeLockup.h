#pragma once

#include "kit/models/Lockup.h"

namespace velmora {

struct EpisodeLockup : Lockup {
    std::optional<std::string> summary, caption;
    bool isExplicit = false;
    Ref<Action> contextAction;  // for the long-press menu, such as an EpisodeOfferAction; else buttonAction is used
};

}  // namespace velmora
