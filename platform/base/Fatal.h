#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace ui {

// Stops the program with a message that names the calling source file. Under a FatalGuard it throws FatalError instead.
[[noreturn]] void fatal(std::string_view message, const char* file = __builtin_FILE());

struct FatalError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// While a guard exists, fatal() throws, so that tests can catch the error.
class FatalGuard {
public:
    FatalGuard();
    ~FatalGuard();
    FatalGuard(const FatalGuard&) = delete;
    FatalGuard& operator=(const FatalGuard&) = delete;
};

void printLine(std::string_view text);  // writes an uninterrupted line to standard output
void logLine(std::string_view text);    // like printLine(), but to standard error

constexpr std::string_view faultMark = "Fault: ";
void logFault(std::string_view text);  // logs a fault of the framework itself, not of the host or a server

// Collects printed and logged lines, instead of writing them, while it exists.
class OutputCapture {
public:
    OutputCapture();
    ~OutputCapture();
    OutputCapture(const OutputCapture&) = delete;
    OutputCapture& operator=(const OutputCapture&) = delete;

    std::vector<std::string> printed() const;
    std::vector<std::string> logged() const;
};

}  // namespace ui
