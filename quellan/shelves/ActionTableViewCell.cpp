/*
 * Hosts a single ActionRowContent in a table cell and forwards each action to it.
 */
#include "quellan/shelves/ActionTableViewCell.h"

namespace quellan {

constinit const ModelViewClass ActionTableViewCell::cellClass =
    modelViewClass<ActionTableViewCell>("ActionTableViewCell");

ActionTableViewCell::ActionTableViewCell() : row_(make<ActionRowContent>()) {
    setSelectionStyle(ui::CellSelectionStyle::none);
    row_->setFrame(contentView().bounds());
    contentView().addSubview(row_);
}

void ActionTableViewCell::apply(Action& action, ModelViewLayoutAxis axis, bool isLastItem, const Hints&,
                                const PageTraitEnvironment& page) {
    // Has to come before placeSeparator(), which reads the layout margins that this call sets on
    // the row.
    row_->apply(action, action.accessoryText, page);
    row_->placeSeparator(axis, isLastItem);
}

}  // namespace quellan
