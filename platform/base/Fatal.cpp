/*
 * Ends the program on a fatal error, or throws while a guard exists, and writes lines that a
 * capture can collect instead. Printing and logging share one function and one mutex, so lines
 * from several threads don't mix.
 */
#include "platform/base/Fatal.h"

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <mutex>

namespace ui {

namespace {

// A count rather than a flag, so guards can be nested.
std::atomic<int> guards = 0;

struct Capture {
    std::vector<std::string> printed, logged;
};

std::mutex outputMutex;
std::vector<Capture> captures;  // one for each OutputCapture; the last one collects the lines

// The member pointer selects which list of the capture receives the line.
void writeLine(std::string_view text, std::FILE* file, std::vector<std::string> Capture::*lines) {
    std::lock_guard lock(outputMutex);
    if (!captures.empty()) {
        (captures.back().*lines).emplace_back(text);
        return;
    }
    // The newline is part of the same write, so nothing can come between it and the text.
    std::fwrite((std::string(text) + '\n').data(), 1, text.size() + 1, file);
    std::fflush(file);
}

std::vector<std::string> captured(std::vector<std::string> Capture::*lines) {
    std::lock_guard lock(outputMutex);
    return captures.back().*lines;
}

}  // namespace

void fatal(std::string_view message, const char* file) {
    std::string path = file;
    // Keeps only the file name: "a/b/Clock.cpp" gives "Clock.cpp". Without a slash, rfind()
    // returns npos, and npos + 1 wraps to 0, which keeps the whole path.
    std::string text = std::string(message) + " (" + path.substr(path.rfind('/') + 1) + ")";
    if (guards > 0) throw FatalError(text);
    logLine(text);
    std::abort();
}

FatalGuard::FatalGuard() { ++guards; }
FatalGuard::~FatalGuard() { --guards; }

void printLine(std::string_view text) { writeLine(text, stdout, &Capture::printed); }
void logLine(std::string_view text) { writeLine(text, stderr, &Capture::logged); }
void logFault(std::string_view text) { logLine(std::string(faultMark) + std::string(text)); }

OutputCapture::OutputCapture() {
    std::lock_guard lock(outputMutex);
    captures.emplace_back();
}

OutputCapture::~OutputCapture() {
    std::lock_guard lock(outputMutex);
    captures.pop_back();
}

std::vector<std::string> OutputCapture::printed() const { return captured(&Capture::printed); }
std::vector<std::string> OutputCapture::logged() const { return captured(&Capture::logged); }

}  // namespace ui
