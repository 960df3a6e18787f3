#pragma once

#include "kit/models/InAppPurchaseLockup.h"
#include "quellan/Kit.h"

namespace quellan {

std::optional<std::string> joinedSubtitles(const Lockup& lockup);         // the subtitles as lines of one text
std::optional<std::string> inAppPurchasesNote(const Lockup& lockup);      // of an app with more to buy inside
std::optional<std::string> addOnNote(const InAppPurchaseLockup& lockup);  // of what is bought inside an app: names it

}  // namespace quellan
