/*
 * Declares the table view counterpart of ActionCollectionViewCell, with the same row content and
 * height but no artwork loading of its own.
 */
#pragma once

#include "platform/lists/TableViewCell.h"
#include "quellan/shelves/ActionRowContent.h"

namespace quellan {

// An action as a row of an editable list. The accessory is hidden during editing.
class ActionCollectionViewTableCell : public ui::TableViewCell,
                                      public ModelView<ActionCollectionViewTableCell, Action> {
public:
    static const ModelViewClass cellClass;
    static constexpr double preferredHeight = ActionRowContent::preferredHeight;

    // The proposed insets are dropped, so the cell spans the full width. apply() gives the page's
    // margins to the separator instead.
    static SideInsets horizontalInsets(SideInsets, const PageTraitEnvironment&) { return {}; }
    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        return 0;
    }
    static ui::Size size(const Action&, ui::Size fitting, bool, const PageTraitEnvironment&) {
        return {fitting.width, preferredHeight};
    }
    static constexpr auto horizontalShelfLayout = ActionRowContent::horizontalShelfLayout;

    ActionCollectionViewTableCell();

    ActionRowContent& row() const { return *row_; }

    // Here axis, isLastItem and hints have no effect, since the separator belongs to TableViewCell
    // and the row's own one stays hidden.
    void apply(Action& action, ModelViewLayoutAxis axis, bool isLastItem, const Hints& hints,
               const PageTraitEnvironment& page);

    void setEditing(bool isEditing) override;

private:
    const Ref<ActionRowContent> row_;
};

}  // namespace quellan
