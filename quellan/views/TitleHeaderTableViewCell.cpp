/*
 * Lays out a section title as a table row, giving it the whole content area because this row
 * places no accessories.
 */
#include "quellan/views/TitleHeaderTableViewCell.h"

namespace quellan {

constinit const ui::CellClass TitleHeaderTableViewCell::cellClass{"TitleHeaderTableViewCell",
                                                                  ui::makeCell<TitleHeaderTableViewCell>};

void TitleHeaderTableViewCell::layoutSubviews() {
    TableTitle::layoutSubviews();
    layOutTitle(separatorInset(), headerContentRect(*this));
}

}  // namespace quellan
