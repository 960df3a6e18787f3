/*
 * Draws a colored panel with a thin border, whose corner radius comes from the list's layout
 * attributes rather than from the view itself.
 */
#include "quellan/search/AdDecorationView.h"

#include "platform/graphics/Screen.h"
#include "platform/lists/CollectionViewLayout.h"
#include "quellan/theme/Theme.h"

namespace quellan {

constinit const ui::CellClass AdDecorationView::cellClass{"AdDecorationView", ui::makeCell<AdDecorationView>};

AdDecorationView::AdDecorationView() {
    setBackgroundColor(Theme::adBackgroundColor);
    layer().setBorderColor(Theme::adBorderColor);
    // One physical pixel, for example 0.5 points at scale 2.
    layer().setBorderWidth(1 / ui::Screen::main().scale());
}

void AdDecorationView::applyLayoutAttributes(const ui::LayoutAttributes& attributes) {
    ReusableView::applyLayoutAttributes(attributes);
    setCornerRadius(attributes.cornerRadius);
}

}  // namespace quellan
