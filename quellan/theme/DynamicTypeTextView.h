#pragma once

#include "platform/text/TextView.h"
#include "quellan/theme/FontFollower.h"

namespace quellan {

// A text view whose font follows the text size.
class DynamicTypeTextView : public FontFollower<ui::TextView> {
    using FontFollower::FontFollower;
};

}  // namespace quellan
