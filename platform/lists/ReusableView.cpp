/*
 * Gives a list's views their default cell class and applies the frame, alpha and visibility that
 * the layout calculated.
 */
#include "platform/lists/ReusableView.h"

#include "platform/lists/CollectionViewLayout.h"

namespace ui {

constinit const CellClass ReusableView::cellClass{"ReusableView", makeCell<ReusableView>};

void ReusableView::applyLayoutAttributes(const LayoutAttributes& attributes) {
    setFrame(attributes.frame);
    setAlpha(attributes.alpha);
    setHidden(attributes.hidden);
}

}  // namespace ui
