#pragma once

#include "platform/base/Object.h"

namespace velmora {

using ui::make;
using ui::Ref;
using ui::Weak;

using Sender = Ref<ui::Object>;  // who started an action: a view, a model, a state machine, or nobody

}  // namespace velmora
