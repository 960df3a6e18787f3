#pragma once

#include "platform/controllers/TableViewController.h"
#include "quellan/shelves/InfiniteScrollCoordinator.h"
#include "quellan/shelves/PageViewController.h"
#include "quellan/views/TableViewFooterContainerView.h"

namespace quellan {

// Embeds a page of the store below the last row of a table. The table scrolls for both: the page is as high as its
// content, and loads more when the table nears its end.
class StoreFooter {
public:
    // `page` must be the presenter's view.
    StoreFooter(Ref<PageViewController> page, const Ref<BasePagePresenter>& presenter)
        : page_(std::move(page)), infiniteScrollCoordinator_(make<InfiniteScrollCoordinator>(presenter)) {}

    const Ref<PageViewController>& page() const { return page_; }

    // `height` is that of the page's content. The first call embeds the page in the table.
    void setHeight(double height, ui::TableViewController& tablePage);
    void tableDidScroll(ui::ScrollView& table) { infiniteScrollCoordinator_->didScroll(table); }

private:
    void embedIn(ui::TableViewController& tablePage);

    const Ref<PageViewController> page_;
    const Ref<InfiniteScrollCoordinator> infiniteScrollCoordinator_;
    const Ref<TableViewFooterContainerView> container_ = make<TableViewFooterContainerView>();
};

}  // namespace quellan
