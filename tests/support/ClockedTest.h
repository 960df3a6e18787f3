#pragma once

#include <gtest/gtest.h>

#include "platform/base/MainQueue.h"

namespace ui {

// Fixture with a manual clock that starts at 0. Tasks that a test leaves on the main queue are dropped.
class ClockedTest : public testing::Test {
protected:
    ClockedTest() {
        MainQueue::setClock(clock);
        MainQueue::clear();
    }
    ~ClockedTest() override {
        MainQueue::clear();
        MainQueue::setClock(make<SystemClock>());
    }

    const Ref<ManualClock> clock = make<ManualClock>();
};

}  // namespace ui
