#pragma once

#include "platform/views/Traits.h"

namespace quellan {

// Replaces accessibility sizes with the largest ordinary text size, since the screens have no layout for them.
ui::ContentSizeCategory cappedPreferredContentSizeCategory(ui::ContentSizeCategory preferred);

}  // namespace quellan
