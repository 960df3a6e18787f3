/*
 * Defines the name and factory with which lists create account rows, and the text style of these
 * rows.
 */
#include "quellan/store/AccountDetailCollectionViewCell.h"

namespace quellan {

constinit const ui::CellClass AccountDetailCollectionViewCell::cellClass{"AccountDetailCollectionViewCell",
                                                                         ui::makeCell<AccountDetailCollectionViewCell>};

// Initialized at compile time, so it is ready before any cell is measured or built.
constinit const DetailCollectionViewCell::Style AccountDetailCollectionViewCell::accountStyle{
    .titleFont = FontUseCase::standardBody,
    .titleTopSpace = {30, FontUseCase::standardBody},
    .titleBottomSpace = {18, FontUseCase::standardBody},
};

}  // namespace quellan
