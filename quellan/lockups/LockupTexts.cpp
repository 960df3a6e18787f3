/*
 * Derives optional texts from a lockup, with nullopt where the model lacks the data for one.
 */
#include "quellan/lockups/LockupTexts.h"

#include "kit/base/LocalizedString.h"
#include "kit/models/OfferDisplayProperties.h"

namespace quellan {

std::optional<std::string> joinedSubtitles(const Lockup& lockup) {
    if (!lockup.subtitles) return {};
    std::string lines;
    // The separator depends on the text so far, not on the position, so a leading empty subtitle
    // adds no blank line. An empty list gives an empty text, not nullopt.
    for (const auto& subtitle : *lockup.subtitles) lines += (lines.empty() ? "" : "\n") + subtitle;
    return lines;
}

std::optional<std::string> inAppPurchasesNote(const Lockup& lockup) {
    const auto& offer = lockup.offerDisplayProperties;
    if (!offer || !offer->hasInAppPurchases) return {};
    return localizedString("INLINE_IN_APP_PURCHASES");
}

std::optional<std::string> addOnNote(const InAppPurchaseLockup& lockup) {
    if (!lockup.parent || !lockup.parent->title) return {};
    return localizedString("ADD_ON_FOR_APP", *lockup.parent->title);
}

}  // namespace quellan
