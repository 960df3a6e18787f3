#include "quellan/search/CompactSearchHeaderView.h"

#include "kit/base/LocalizedString.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/TitleHeaderView.h"

namespace quellan {

void CompactSearchHeaderView::cancelButtonClicked() {
    Ref<CompactSearchHeaderView> self = this;  // the handler may close the search
    if (auto handler = cancelButtonHandler_) handler();
    SearchHeaderView::cancelButtonClicked();
}

std::string CompactSearchHeaderView::actionButtonTitle(SearchHeaderState) {
    setShowingDoneButton(false);
    return localizedString("ACTION_CANCEL");
}

ui::Size CompactSearchHeaderView::sizeThatFits(ui::Size available) { return {available.width, heightOfRows()}; }

void CompactSearchHeaderView::layoutTitle() { title().setFrame({}); }

void CompactSearchHeaderView::layoutSearchBar() { searchBar().setFrame(searchBarFrame(true)); }

void CompactSearchHeaderView::layoutActionButton() {
    double width = actionButton().sizeThatFits(bounds().size()).width;
    placeButton(actionButton(), marginRect(*this).maxX() - width, true);
}

}  // namespace quellan
