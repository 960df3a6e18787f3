#pragma once

#include "platform/base/Object.h"

namespace velmora {

using ui::make;
using ui::Ref;
using ui::Weak;

using Sender = Ref<ui::Object>;  // the origin of an action: a view, model or state machine, or null

}  // namespace velmora
