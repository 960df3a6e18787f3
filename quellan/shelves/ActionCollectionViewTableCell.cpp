/*
 * Shows an action as a table row by filling an ActionRowContent. apply() sets the content, and
 * setEditing() switches the highlight and the accessory off and on again.
 */
#include "quellan/shelves/ActionCollectionViewTableCell.h"

#include "kit/actions/FlowAction.h"
#include "quellan/theme/Theme.h"

namespace quellan {

constinit const ModelViewClass ActionCollectionViewTableCell::cellClass =
    modelViewClass<ActionCollectionViewTableCell>("ActionCollectionViewTableCell");

ActionCollectionViewTableCell::ActionCollectionViewTableCell() : row_(make<ActionRowContent>()) {
    row_->separatorView().setHidden(true);  // TableViewCell has its own separator
    row_->setFrame(contentView().bounds());
    contentView().addSubview(row_);
    setSeparatorInset({});
}

void ActionCollectionViewTableCell::apply(Action& action, ModelViewLayoutAxis, bool, const Hints&,
                                          const PageTraitEnvironment& page) {
    // Only a FlowAction passes on its accessory text; for other actions the row gets nullopt.
    bool leadsOn = dynamic_cast<const FlowAction*>(&action);
    row_->apply(action, leadsOn ? action.accessoryText : std::nullopt, page);
    setSeparatorInset(page.pageMarginInsets());
}

void ActionCollectionViewTableCell::setEditing(bool isEditing) {
    TableViewCell::setEditing(isEditing);
    // The background is made clear instead of being removed, so its colour can return when editing
    // ends.
    if (auto background = selectedBackgroundView())
        background->setBackgroundColor(isEditing ? ui::Color::clear() : Theme::cellDividerColor);
    row_->setAccessoryHidden(isEditing);
}

}  // namespace quellan
