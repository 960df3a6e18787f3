#pragma once

#include <string_view>

#include "platform/base/Object.h"

namespace ui {

class ReusableView;

// Lets a list create cells of a class. Each concrete class declares `static const CellClass cellClass`, and defines it
// in its .cpp file as constinit.
struct CellClass {
    std::string_view name;  // the name of the class; also the reuse identifier unless another one is registered
    Ref<ReusableView> (*make)();
};

template <class Cell>
Ref<ReusableView> makeCell() {
    return make<Cell>();
}

}  // namespace ui
