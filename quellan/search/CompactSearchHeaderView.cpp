/*
 * Gives the title an empty frame, takes the search bar's frame and the height from the base class,
 * and sets the button against the right margin.
 */
#include "quellan/search/CompactSearchHeaderView.h"

#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/TitleHeaderView.h"

namespace quellan {

void CompactSearchHeaderView::cancelButtonClicked() {
    Ref<CompactSearchHeaderView> self = this;  // the handler may release this view
    // Runs a copy, so that a handler which replaces or clears cancelButtonHandler_ does not
    // destroy the function being executed.
    if (auto handler = cancelButtonHandler_) handler();
    SearchHeaderView::cancelButtonClicked();
}

ui::Size CompactSearchHeaderView::sizeThatFits(ui::Size available) { return {available.width, heightOfRows()}; }

void CompactSearchHeaderView::layoutTitle() { title().setFrame({}); }

void CompactSearchHeaderView::layoutSearchBar() { searchBar().setFrame(searchBarFrame(true)); }

void CompactSearchHeaderView::layoutActionButton() {
    double width = actionButton().sizeThatFits(bounds().size()).width;
    placeButton(actionButton(), marginRect(*this).maxX() - width, true);
}

}  // namespace quellan
