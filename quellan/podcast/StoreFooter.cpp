/*
 * Keeps a table's footer as high as the embedded store page and asks for more content after each
 * change of height. Embedding happens on the first call of setHeight.
 */
#include "quellan/podcast/StoreFooter.h"

#include <cmath>

namespace quellan {

void StoreFooter::setHeight(double height, ui::TableViewController& tablePage) {
    ui::TableView& table = tablePage.tableView();
    if (!container_->hasContent()) embedIn(tablePage);
    ui::Rect frame = container_->frame();
    // Compares rounded heights: 100.2 is stored as 101, so a repeated 100.2 stops here without
    // another table update.
    if (frame.height == std::ceil(height)) return;
    // The empty update makes the table measure its footer again without reloading rows.
    table.beginUpdates();
    container_->setFrame({frame.origin(), {frame.width, std::ceil(height)}});
    table.endUpdates();

    // Loads more at once if the page does not fill the screen.
    ui::MainQueue::post([table = Weak<ui::TableView>(table), next = infiniteScrollCoordinator_] {
        // The table is held weakly, as it may be gone when the block runs.
        if (auto scrolled = table.lock()) next->didScroll(*scrolled);
    });
}

void StoreFooter::embedIn(ui::TableViewController& tablePage) {
    container_->setFrame({0, 0, tablePage.tableView().bounds().width, 0});
    tablePage.addChild(page_);
    container_->addContent(*page_);
    page_->view().setAutoresizing({true, true});
    page_->didMoveToParent(&tablePage);
    tablePage.tableView().insertSubview(container_, 0);  // behind views that cover the table
    tablePage.tableView().setTableFooterView(container_);
}

}  // namespace quellan
