#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/podcast/QuickPlayModelView.h"

namespace quellan {

// A quick-play tile in a collection.
class QuickPlayCollectionViewCell : public QuickPlayModelView<ui::CollectionViewCell> {
public:
    static const ui::CellClass cellClass;
};

}  // namespace quellan
