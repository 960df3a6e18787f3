#pragma once

#include "platform/lists/TableViewCell.h"
#include "quellan/podcast/QuickPlayModelView.h"

namespace quellan {

// A quick-play tile in a table.
class QuickPlayTableViewCell : public QuickPlayModelView<ui::TableViewCell> {
public:
    static const ui::CellClass cellClass;
};

}  // namespace quellan
