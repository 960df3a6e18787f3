#pragma once

#include "platform/views/ImageView.h"
#include "quellan/Kit.h"

namespace quellan {

// The barely visible diagnostic code at the top center of a loading or error shield.
class DiagnosticBackdrop : public ui::ImageView {
public:
    void loadIfNeeded();  // tries again after a failure, and if the screen's size has changed
    void place();         // sets the frame in the superview

private:
    bool isLoading_ = false;
    ui::Size loadedSize_;
};

}  // namespace quellan
