#pragma once

#include <string_view>

#include "platform/base/Object.h"

namespace ui {

class ReusableView;

// A class of cells as a value: what a list needs to make one. Each concrete class declares `static const … cellClass`
// and defines it in its .cpp as constinit.
struct CellClass {
    std::string_view name;  // the class's own, and its reuse identifier unless another is registered
    Ref<ReusableView> (*make)();
};

template <class Cell>
Ref<ReusableView> makeCell() {
    return make<Cell>();
}

}  // namespace ui
