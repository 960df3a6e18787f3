#pragma once

#include <vector>

#include "platform/layers/Layer.h"

namespace ui {

class ScrollView;

// The thin bars at a list's edges that say which part of its content is visible. They show while it moves, in front of
// everything in it.
class ScrollIndicators {
public:
    void layOut(ScrollView& list);

private:
    void show(ScrollView& list);
    void place(const ScrollView& list);
    void fade();

    std::vector<Ref<Layer>> bars_;  // vertical, horizontal; made when they are first needed
    bool isShown_ = false;
};

}  // namespace ui
