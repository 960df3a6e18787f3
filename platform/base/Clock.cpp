/*
 * Implements real time on top of the system's clocks, and a manual time that moves only on
 * request. Both keep a wake-up in a flag under the mutex, so one that arrives before the wait
 * begins isn't lost.
 */
#include "platform/base/Clock.h"

#include <algorithm>
#include <cmath>

#include "platform/base/WorkerQueue.h"

namespace ui {

namespace {

constexpr double microsecondsInSecond = 1e6;

}  // namespace

int64_t toMicroseconds(double seconds) {
    constexpr double longest = 1e15;  // some thirty years
    // std::clamp would pass NaN through, and rounding NaN to an integer has no defined result.
    if (std::isnan(seconds)) return 0;
    return std::llround(std::clamp(seconds * microsecondsInSecond, 0.0, longest));
}

void Clock::wake() {
    std::lock_guard lock(mutex_);
    isWoken_ = true;
    woken_.notify_one();
}

double SystemClock::time() const {
    using std::chrono::microseconds;
    auto passed = std::chrono::duration_cast<microseconds>(std::chrono::steady_clock::now() - start_);
    return passed.count() / microsecondsInSecond;
}

Date SystemClock::date() const {
    return {std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count()};
}

bool SystemClock::waitUntil(double time) {
    std::unique_lock lock(mutex_);
    auto end = start_ + std::chrono::microseconds(toMicroseconds(time));
    while (!isWoken_ && std::chrono::steady_clock::now() < end) woken_.wait_until(lock, end);
    // Consumes the wake-up, so that it ends a single wait.
    return !std::exchange(isWoken_, false);
}

double ManualClock::time() const { return microseconds_ / microsecondsInSecond; }

Date ManualClock::date() const { return {dateAtStart_ + time()}; }

bool ManualClock::waitUntil(double time) {
    std::unique_lock lock(mutex_);
    woken_.wait(lock, [this] { return isWoken_ || !WorkerQueue::isAnyBusy(); });
    // A wake-up leaves the time unchanged, so the caller can handle new work before time advances.
    if (std::exchange(isWoken_, false)) return false;
    // Time never runs backwards here, even if the requested time has passed.
    microseconds_ = std::max<int64_t>(microseconds_, toMicroseconds(time));
    return true;
}

// At time() 5, setting date 100 stores 95, so date() yields 100 now and 101 a second later.
void ManualClock::setDate(Date date) { dateAtStart_ = date.secondsSince1970 - time(); }

void ManualClock::skip(double seconds) { microseconds_ += toMicroseconds(seconds); }

}  // namespace ui
