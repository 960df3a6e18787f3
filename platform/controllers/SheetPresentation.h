#pragma once

#include "platform/controllers/Presentation.h"

namespace ui {

// A page sheet or a form sheet: a card in the middle of the window, or all of a compact one.
class SheetPresentationController : public ShadedPresentationController {
public:
    using ShadedPresentationController::ShadedPresentationController;

    Rect frameOfPresentedViewInContainerView() const override;
};

}  // namespace ui
