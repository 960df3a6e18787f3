#pragma once

#include "platform/text/TextView.h"
#include "quellan/Kit.h"

namespace quellan {

// A text that comes with its own look. Addresses and telephone numbers in it are links.
class DescriptionView : public ui::TextView {
public:
    DescriptionView();
};

}  // namespace quellan
