#pragma once

#include <string>
#include <string_view>

namespace velmora {

enum class LogType { standard = 0, info = 1, debug = 2, error = 16, fault = 17 };

// Writes a line to the log. Callable from any thread.
void VLKLog(std::string_view text, LogType type = LogType::standard);
void VLKLogOnce(const std::string& text, LogType type = LogType::standard);  // no-op if the text was already logged

}  // namespace velmora
