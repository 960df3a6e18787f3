#pragma once

#include "platform/views/Traits.h"

namespace quellan {

// The screens are laid out for text up to the largest ordinary size: what the user prefers beyond it counts as that.
ui::ContentSizeCategory cappedPreferredContentSizeCategory(ui::ContentSizeCategory preferred);

}  // namespace quellan
