#pragma once

#include "kit/models/InAppPurchaseLockup.h"
#include "quellan/Kit.h"

namespace quellan {

std::optional<std::string> joinedSubtitles(const Lockup& lockup);         // the subtitles as lines of one text
std::optional<std::string> inAppPurchasesNote(const Lockup& lockup);      // nullopt without in-app purchases
std::optional<std::string> addOnNote(const InAppPurchaseLockup& lockup);  // names the app, nullopt if unknown

}  // namespace quellan
