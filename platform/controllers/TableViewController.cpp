/*
 * Makes a table the root view of a page, serves as its data source and delegate, and passes the
 * page's editing state on to it.
 */
#include "platform/controllers/TableViewController.h"

#include "platform/controllers/NavigationController.h"

namespace ui {

TableViewController::TableViewController(TableStyle style) : style_(style) {}

void TableViewController::loadView() {
    tableView_ = make<TableView>(style_);
    setView(tableView_);
    tableView_->setDataSource(this);
    tableView_->setDelegate(this);
    // Editing may have begun before the table existed, when setEditing() could not pass it on.
    tableView_->setEditing(isEditing());
}

void TableViewController::viewWillLayoutSubviews() {
    if (auto* stack = navigationController()) view().setLayoutMargins(stack->navigationBar().layoutMargins());
}

TableView& TableViewController::tableView() {
    loadViewIfNeeded();
    return *tableView_;
}

void TableViewController::setEditing(bool editing, bool animated) {
    ViewController::setEditing(editing, animated);
    if (tableView_) tableView_->setEditing(editing, animated);
}

}  // namespace ui
