#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdint>
#include <mutex>

#include "platform/base/Date.h"
#include "platform/base/Object.h"

namespace ui {

// The one clock that drives tasks, frames, animations and simulated services.
class Clock : public Object {
public:
    virtual double time() const = 0;  // seconds since its start, in whole microseconds; from any thread
    virtual Date date() const = 0;    // from any thread

    // Waits on the main thread. False when it was woken before the time came.
    virtual bool waitUntil(double time) = 0;
    virtual void wake();  // ends the wait, or the next one; from any thread

protected:
    std::mutex mutex_;
    std::condition_variable woken_;
    bool isWoken_ = false;
};

// Real time. The window's clock extends it to wait for input as well.
class SystemClock : public Clock {
public:
    double time() const override;
    Date date() const override;
    bool waitUntil(double time) override;

private:
    const std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
};

// Time that passes only when somebody waits for it: at once, but never while a worker is busy.
class ManualClock : public Clock {
public:
    double time() const override;
    Date date() const override;
    bool waitUntil(double time) override;

    void setDate(Date date);    // what the calendar reads now; it goes on from there
    void skip(double seconds);  // passes without frames or tasks, as when the device sleeps

private:
    std::atomic<int64_t> microseconds_ = 0;
    std::atomic<double> dateAtStart_ = 1'577'880'000;  // 1 January 2020, noon, so that pictures repeat
};

// Seconds in whole microseconds; endless and senseless ones are kept within what can be added up.
int64_t toMicroseconds(double seconds);

}  // namespace ui
