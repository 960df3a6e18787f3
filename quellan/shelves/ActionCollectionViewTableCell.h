#pragma once

#include "platform/lists/TableViewCell.h"
#include "quellan/shelves/ActionRowContent.h"

namespace quellan {

// An action as a row of a list that can be edited. Meanwhile it has no accessory.
class ActionCollectionViewTableCell : public ui::TableViewCell,
                                      public ModelView<ActionCollectionViewTableCell, Action> {
public:
    static const ModelViewClass cellClass;
    static constexpr double preferredHeight = ActionRowContent::preferredHeight;

    static SideInsets horizontalInsets(SideInsets, PageTraits) { return {}; }
    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, PageTraits, ModelViewLayoutAxis) {
        return 0;
    }
    static ui::Size size(const Action&, ui::Size fitting, bool, PageTraits) { return {fitting.width, preferredHeight}; }
    static constexpr auto horizontalShelfLayout = ActionRowContent::horizontalShelfLayout;

    ActionCollectionViewTableCell();

    ActionRowContent& row() const { return *row_; }

    void apply(Action& action, ModelViewLayoutAxis axis, bool isLastItem, Hints hints, PageTraits page);

    void setEditing(bool isEditing) override;

private:
    const Ref<ActionRowContent> row_;
};

}  // namespace quellan
