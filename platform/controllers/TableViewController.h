#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/lists/TableView.h"

namespace ui {

// A page whose root view is a table.
class TableViewController : public ViewController,
                            public virtual CollectionViewDataSource,
                            public virtual TableViewDelegate {
public:
    explicit TableViewController(TableStyle style = TableStyle::plain);

    TableView& tableView();  // loads the page's view
    TableView* tableViewIfLoaded() const { return tableView_.get(); }

    void loadView() override;
    void viewWillLayoutSubviews() override;  // aligns the rows with the title in the navigation bar
    void setEditing(bool editing, bool animated = false) override;  // also calls setEditing() of the table
    ScrollView* contentScrollView() override { return tableView_.get(); }

private:
    TableStyle style_;
    Ref<TableView> tableView_;
};

}  // namespace ui
