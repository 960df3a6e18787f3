#pragma once

#include <functional>

#include "quellan/Kit.h"

namespace quellan {

// A cell with a button of its own that takes its item off the list. It shows the button while the list is edited.
class RemovableCell {
public:
    virtual ~RemovableCell() = default;

    virtual void setCanDelete(bool canDelete) = 0;
    virtual void setDeleteAction(std::function<void()> action) = 0;  // of the button
};

}  // namespace quellan
