#pragma once

#include <algorithm>
#include <chrono>
#include <ctime>
#include <vector>

// Returns the milliseconds that work() takes.
double milliseconds(const auto& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// Returns the milliseconds of processor time that work() takes on this thread, without other threads and programs.
double threadMilliseconds(const auto& work) {
    auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
    };
    double start = now();
    work();
    return now() - start;
}

inline double median(std::vector<double> values) {
    if (values.empty()) return 0;
    std::ranges::nth_element(values, values.begin() + values.size() / 2);
    return values[values.size() / 2];
}
