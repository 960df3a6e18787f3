#pragma once

#include <chrono>
#include <string>
#include <vector>

#include "platform/base/DisplayLink.h"
#include "platform/base/Observable.h"
#include "platform/lists/ScrollView.h"

namespace ui {

// Scrolls a list down and up, and measures each frame from the change of the offset until the frame is painted.
class ScrollView::Test {
public:
    Test(ScrollView& list, std::string name, int iterations, double delta, double length);

    void postResult() const;

private:
    using Stopwatch = std::chrono::steady_clock;

    void step();
    void frameWasPainted();

    ScrollView& list_;
    const std::string name_;
    int runsLeft_;  // scrolling down and up again are two runs
    const double delta_, top_, length_;
    Stopwatch::time_point stepTime_;
    std::vector<double> frameTimes_;  // in milliseconds
    const Ref<DisplayLink> link_;
    const Subscription painting_;
};

}  // namespace ui
