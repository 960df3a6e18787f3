/*
 * Sizes a short table for a popover and decides whether the navigation bar is shown. The decision
 * is made when the page appears and again when its size changes, since a popover may then begin or
 * cease to fill the window.
 */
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
    updateNavigationBar(animated);
}

void SearchFacetPage::viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) {
    TableViewController::viewWillTransition(size, coordinator);
    updateNavigationBar(false);
}

// Hides the bar in a popover, which a tap outside closes. A page that fills the window needs the bar's buttons.
void SearchFacetPage::updateNavigationBar(bool animated) {
    const ui::PresentationController* presentation = presentationController();
    // Without a presentation controller the page does not count as a popover, so the bar stays
    // visible.
    bool isInPopover = presentation && presentation->presentationStyle() == ui::ModalPresentationStyle::popover &&
                       !presentation->isFullScreen();
    if (auto* stack = navigationController()) stack->setNavigationBarHidden(isInPopover, animated);
}

ui::Size SearchFacetPage::preferredContentSize() const {
    constexpr double width = 300;
    // The height follows the number of rows: four rows ask for four times rowHeight.
    return {width, numberOfRows() * rowHeight};
}

}  // namespace quellan
