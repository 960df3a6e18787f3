/*
 * Reloads the first section whenever editing is switched, then reports the height, which the
 * additional row changes.
 */
#include "quellan/podcast/StationActionsViewController.h"

namespace quellan {

void StationActionsViewController::setListEditing(bool isEditing) {
    ActionListViewController::setListEditing(isEditing);
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    list->reloadSections({0});
    reportHeight();
}

}  // namespace quellan
