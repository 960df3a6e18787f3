#pragma once

#include "platform/lists/TableViewCell.h"
#include "quellan/podcast/PodcastLockupModelView.h"

namespace quellan {

// A podcast lockup in a table.
class PodcastLockupTableViewCell : public PodcastLockupModelView<ui::TableViewCell> {
public:
    static const ui::CellClass cellClass;
};

}  // namespace quellan
