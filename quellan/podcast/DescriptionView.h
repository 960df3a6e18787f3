#pragma once

#include "platform/text/TextView.h"
#include "quellan/Kit.h"

namespace quellan {

// Shows a styled text, in which URLs and telephone numbers are links.
class DescriptionView : public ui::TextView {
public:
    DescriptionView();
};

}  // namespace quellan
