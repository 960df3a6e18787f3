#pragma once

#include <gtest/gtest.h>

#include "platform/base/MainQueue.h"

namespace ui {

// A test on a clock of its own, which starts at 0. What it leaves on the main queue does not reach the next one.
class ClockedTest : public testing::Test {
protected:
    ClockedTest() {
        MainQueue::setClock(clock);
        MainQueue::clear();
    }
    ~ClockedTest() override { MainQueue::clear(); }

    const Ref<ManualClock> clock = make<ManualClock>();
};

}  // namespace ui
