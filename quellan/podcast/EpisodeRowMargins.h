#pragma once

#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// The margins of rows with episodes: those of the page at the sides, and small ones above and below.
ui::EdgeInsets episodeRowMargins(const PageTraitEnvironment& page);

}  // namespace quellan
