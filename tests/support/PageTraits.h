#pragma once

#include "platform/views/Device.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// A page of this size on the device as it is now.
inline Ref<SnapshotPageTraitEnvironment> pageTraits(ui::Size size = {375, 667}) {
    return make<SnapshotPageTraitEnvironment>(size, ui::DirectionalEdgeInsets(),
                                              ui::Device::current().traitsOfWindow(size.width));
}

}  // namespace quellan
