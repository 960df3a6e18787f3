#pragma once

#include "platform/views/ImageView.h"
#include "quellan/Kit.h"

namespace quellan {

// The hardly visible diagnostic code behind a loading or error shield, in the middle of its top.
class DiagnosticBackdrop : public ui::ImageView {
public:
    void loadIfNeeded();  // again after a failure, or in a window of another size
    void place();         // in its superview

private:
    bool isLoading_ = false;
    ui::Size loadedSize_;
};

}  // namespace quellan
