/*
 * Logs an unsupported request only the first time that the same line occurs.
 */
#include "kit/providers/Unsupported.h"

#include <mutex>
#include <set>

#include "kit/base/VLKLog.h"

namespace velmora {

void logUnsupported(const std::string& provider, const std::string& request) {
    static std::mutex mutex;
    // Never deleted, so that calls during program exit still find the set.
    static auto& logged = *new std::set<std::string>;
    std::string line = "The " + provider + " does not support " + request;
    std::lock_guard lock(mutex);
    if (logged.insert(line).second) VLKLog(line);
}

}  // namespace velmora
