#pragma once

#include <functional>

#include "platform/base/Observable.h"

namespace velmora {

// Calls the handler each time the store can be reached again, for pages that offer no retry.
[[nodiscard]] ui::Subscription whenStoreReturns(std::function<void()> handler);

}  // namespace velmora
