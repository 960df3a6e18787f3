/*
 * Computes where a sheet lies: the whole window in full screen, otherwise a centered card that is
 * never larger than the window.
 */
#include "platform/controllers/SheetPresentation.h"

#include "platform/graphics/Pixels.h"

namespace ui {

Rect SheetPresentationController::frameOfPresentedViewInContainerView() const {
    constexpr Size formSheet{560, 640};
    constexpr double widthOfPageSheet = 720, marginOfPageSheet = 20;  // above and below
    if (!containerView()) return {};
    Rect window = containerView()->bounds();
    ModalPresentationStyle style = currentStyle();
    if (style == ModalPresentationStyle::fullScreen) return window;

    Size size = formSheet;
    if (style == ModalPresentationStyle::pageSheet) size = {widthOfPageSheet, window.height - 2 * marginOfPageSheet};
    // In a window of 600 by 500, a page sheet becomes 600 by 460 and a form sheet 560 by 500.
    size = {std::min(size.width, window.width), std::min(size.height, window.height)};
    return centered({{}, size}, window, traitCollection().displayScale);
}

}  // namespace ui
