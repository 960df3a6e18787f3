#include "platform/controllers/TableViewController.h"

namespace ui {

TableViewController::TableViewController(TableStyle style) : style_(style) {}

void TableViewController::loadView() {
    tableView_ = make<TableView>(style_);
    setView(tableView_);
    tableView_->setDataSource(this);
    tableView_->setDelegate(this);
    tableView_->setEditing(isEditing());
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
