#pragma once

#include <functional>

#include "platform/base/Observable.h"

namespace velmora {

// Calls the handler each time the store becomes reachable again. For pages without a Retry button.
[[nodiscard]] ui::Subscription whenStoreReturns(std::function<void()> handler);

}  // namespace velmora
