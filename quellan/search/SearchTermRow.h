#pragma once

#include "quellan/views/DetailCollectionViewCell.h"

namespace quellan {

// Adds a magnifying glass to a row that searches for its title, and disables the row's highlighting.
void showMagnifyingGlass(DetailCollectionViewCell& row);

Ref<ui::Image> magnifyingGlass();

}  // namespace quellan
