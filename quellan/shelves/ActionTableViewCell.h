/*
 * Adapts ActionRowContent to table views: ModelView checks the class of an incoming model and
 * calls size() or apply() here, and the cell leaves the display to the row it owns.
 */
#pragma once

#include "platform/lists/TableViewCell.h"
#include "quellan/shelves/ActionRowContent.h"

namespace quellan {

// An action as a row of a table.
class ActionTableViewCell : public ui::TableViewCell, public ModelView<ActionTableViewCell, Action> {
public:
    static const ModelViewClass cellClass;
    static constexpr double preferredHeight = ActionRowContent::preferredHeight;

    // The height is fixed and does not depend on the title's length.
    static ui::Size size(const Action&, ui::Size fitting, bool, const PageTraitEnvironment&) {
        return {fitting.width, preferredHeight};
    }

    ActionTableViewCell();

    ActionRowContent& row() const { return *row_; }

    void apply(Action& action, ModelViewLayoutAxis axis, bool isLastItem, const Hints& hints,
               const PageTraitEnvironment& page);

private:
    const Ref<ActionRowContent> row_;
};

}  // namespace quellan
