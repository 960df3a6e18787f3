#pragma once

#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// Around what a row of a listening page shows: the page's margins at the sides, a small one above and below.
ui::EdgeInsets episodeRowMargins(const PageTraitEnvironment& page);

}  // namespace quellan
