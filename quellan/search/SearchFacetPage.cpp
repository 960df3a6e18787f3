#include "quellan/search/SearchFacetPage.h"

#include "platform/controllers/NavigationController.h"

namespace quellan {

void SearchFacetPage::viewDidLoad() {
    TableViewController::viewDidLoad();
    tableView().setAlwaysBounceVertical(false);
    tableView().setShowsVerticalIndicator(false);
}

void SearchFacetPage::viewWillAppear(bool animated) {
    TableViewController::viewWillAppear(animated);
    if (auto* stack = navigationController()) stack->setNavigationBarHidden(true, animated);
}

ui::Size SearchFacetPage::preferredContentSize() const {
    constexpr double width = 300;
    return {width, numberOfRows() * rowHeight};
}

}  // namespace quellan
