#pragma once

#include <vector>

#include "platform/layers/Layer.h"

namespace ui {

class ScrollView;

// The thin bars at a list's edges that show which part of its content is visible. They appear while the list moves, in
// front of all its subviews.
class ScrollIndicators {
public:
    void layOut(ScrollView& list);

private:
    void show(ScrollView& list);
    void place(const ScrollView& list);
    void fade();

    std::vector<Ref<Layer>> bars_;  // the vertical and the horizontal bar; empty until the list first moves
    bool isShown_ = false;
};

}  // namespace ui
