#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdint>
#include <mutex>

#include "platform/base/Date.h"
#include "platform/base/Object.h"

namespace ui {

// The clock of MainQueue. Tasks, frames, animations and simulated media follow it.
class Clock : public Object {
public:
    // Callable from any thread.
    virtual double time() const = 0;  // seconds since the clock was created, with microsecond precision
    virtual Date date() const = 0;

    // Blocks the main thread until the given time. Returns false if wake() ended the wait earlier.
    virtual bool waitUntil(double time) = 0;
    virtual void wake();  // ends the current wait, else the next one; callable from any thread

protected:
    std::mutex mutex_;
    std::condition_variable woken_;
    bool isWoken_ = false;
};

// Real time. Display has a subclass that also waits for input.
class SystemClock : public Clock {
public:
    double time() const override;
    Date date() const override;
    bool waitUntil(double time) override;

private:
    const std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
};

// For tests: time stands still until waitUntil() is called, which advances it without delay once all workers are idle.
// With this clock, only media in MediaCatalogue can be played.
class ManualClock : public Clock {
public:
    double time() const override;
    Date date() const override;
    bool waitUntil(double time) override;

    void setDate(Date date);    // sets the current date, which then advances with time()
    void skip(double seconds);  // advances the time without running frames or tasks, as when the device sleeps

private:
    std::atomic<int64_t> microseconds_ = 0;
    std::atomic<double> dateAtStart_ = 1'577'880'000;  // noon of 1 January 2020, so that screenshots are reproducible
};

// Converts to whole microseconds, limited to 0 … some thirty years so that sums don't overflow. NaN becomes 0.
int64_t toMicroseconds(double seconds);

}  // namespace ui
