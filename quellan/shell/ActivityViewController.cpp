/*
 * Fills the platform's share sheet with providers made from the given data, excludes five
 * activities and gives the copy action a title of its own.
 */
#include "quellan/shell/ActivityViewController.h"

#include "kit/base/LocalizedString.h"
#include "quellan/shell/ActivityItemProviders.h"

namespace quellan {

ActivityViewController::ActivityViewController(const ShareSheetData& data)
    : ui::ActivityViewController(activityItems(data)) {
    using Type = ui::ActivityType;
    setExcludedActivityTypes(
        {Type::addToReadingList, Type::assignToContact, Type::postToPhotoSharing, Type::print, Type::saveToCameraRoll});
}

std::optional<std::string> ActivityViewController::titleForActivity(const std::optional<std::string>& type) {
    if (type == ui::ActivityType::copy) return localizedString("SHARE_SHEET_COPY_LINK");
    // A null type ends here too, since it does not equal copy.
    return {};
}

}  // namespace quellan
