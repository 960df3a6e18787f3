#pragma once

#include "platform/controllers/Presentation.h"

namespace ui {

// Shows a page sheet or form sheet: a centered card, which fills a compact window.
class SheetPresentationController : public ShadedPresentationController {
public:
    using ShadedPresentationController::ShadedPresentationController;

    Rect frameOfPresentedViewInContainerView() const override;
};

}  // namespace ui
