#pragma once

#include "platform/views/Device.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// Returns the traits of a page with this size on the current device.
inline Ref<SnapshotPageTraitEnvironment> pageTraits(ui::Size size = {375, 667}) {
    return make<SnapshotPageTraitEnvironment>(size, ui::DirectionalEdgeInsets(),
                                              ui::Device::current().traitsOfWindow(size.width));
}

}  // namespace quellan
