#pragma once

#include <functional>

#include "quellan/Kit.h"

namespace quellan {

// A cell that tells when what it shows needs another height.
class ResizableCell {
public:
    virtual ~ResizableCell() = default;

    virtual void setIntrinsicSizeChangeHandler(std::function<void()> handler) = 0;
};

}  // namespace quellan
