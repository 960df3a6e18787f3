#pragma once

#include "kit/models/Lockup.h"
#include "quellan/Kit.h"

namespace quellan {

std::optional<std::string> joinedSubtitles(const Lockup& lockup);     // the subtitles as lines of one text
std::optional<std::string> inAppPurchasesNote(const Lockup& lockup);  // of an app with more to buy inside

}  // namespace quellan
