#pragma once

#include <functional>

#include "platform/lists/CollectionViewCell.h"
#include "quellan/Kit.h"

namespace quellan {

// A cell that tells when what it shows needs another height.
class ResizableCell {
public:
    virtual ~ResizableCell() = default;

    virtual void setIntrinsicSizeChangeHandler(std::function<void()> handler) = 0;
};

// Has its list show a cell anew that needs another height: from now on, and at once if nobody heard it change while it
// was out of sight.
void keepAsHighAsNeeded(ui::CollectionViewCell& cell, double neededHeight);

}  // namespace quellan
