#pragma once

#include "quellan/views/DetailCollectionViewCell.h"

namespace quellan {

// The mark of a row that searches for its title. Such rows are not highlighted.
void showMagnifyingGlass(DetailCollectionViewCell& row);

Ref<ui::Image> magnifyingGlass();

}  // namespace quellan
