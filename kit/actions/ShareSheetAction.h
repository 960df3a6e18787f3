/*
 * Adds the data of a share sheet to an action's common fields.
 */
#pragma once

#include "kit/actions/Action.h"
#include "kit/models/ShareSheetData.h"

namespace velmora {

struct ShareSheetAction : Action {
    ShareSheetData data;
};

}  // namespace velmora
