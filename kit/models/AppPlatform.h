#pragma once

namespace velmora {

// A family of devices that apps are made for.
enum class AppPlatform { phone, pad, messages, watch, tv, desktop, other };

}  // namespace velmora
