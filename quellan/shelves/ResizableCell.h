#pragma once

#include <functional>

#include "platform/lists/CollectionViewCell.h"
#include "quellan/Kit.h"

namespace quellan {

// A cell that calls a handler when its content needs another height.
class ResizableCell {
public:
    virtual ~ResizableCell() = default;

    virtual void setIntrinsicSizeChangeHandler(std::function<void()> handler) = 0;
};

// Makes the list reload a ResizableCell whenever its content needs another height. Reloads the cell at once if its
// height is not neededHeight, which may have changed while the cell was off screen.
void reloadWhenHeightChanges(ui::CollectionViewCell& cell, double neededHeight);

}  // namespace quellan
