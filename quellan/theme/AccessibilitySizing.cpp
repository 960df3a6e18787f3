/*
 * Collapses the accessibility range to one category; applying it twice gives the same result.
 */
#include "quellan/theme/AccessibilitySizing.h"

namespace quellan {

ui::ContentSizeCategory cappedPreferredContentSizeCategory(ui::ContentSizeCategory preferred) {
    return isAccessibilityCategory(preferred) ? ui::ContentSizeCategory::extraExtraExtraLarge : preferred;
}

}  // namespace quellan
