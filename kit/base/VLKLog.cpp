/*
 * Writes log lines with a prefix that depends on their type, and can suppress repeats of a text.
 */
#include "kit/base/VLKLog.h"

#include <mutex>
#include <set>

#include "platform/base/Fatal.h"

namespace velmora {

namespace {

std::string_view prefix(LogType type) {
    switch (type) {
        case LogType::info:
            return "Info: ";
        case LogType::debug:
            return "Debug: ";
        case LogType::error:
            return "Error: ";
        case LogType::fault:
            return ui::faultMark;
        default:
            return "";
    }
}

}  // namespace

void VLKLog(std::string_view text, LogType type) { ui::logLine(std::string(prefix(type)).append(text)); }

void VLKLogOnce(const std::string& text, LogType type) {
    static std::mutex mutex;
    // Deliberately not destroyed, so that destructors that run at exit can still log.
    static auto& logged = *new std::set<std::string>;
    std::lock_guard lock(mutex);
    // Only the text is compared, so repeating it with another type logs nothing.
    if (logged.insert(text).second) VLKLog(text, type);
}

}  // namespace velmora
