#pragma once

#include <functional>

#include "quellan/Kit.h"

namespace quellan {

// A cell that displays its own button for removing its item while the list is being edited.
class RemovableCell {
public:
    virtual ~RemovableCell() = default;

    virtual void setCanDelete(bool canDelete) = 0;
    virtual void setDeleteAction(std::function<void()> action) = 0;  // called by the button
};

}  // namespace quellan
