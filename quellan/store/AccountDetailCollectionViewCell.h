/*
 * Ties the general detail cell to one fixed style for the account page.
 */
#pragma once

#include "quellan/views/DetailCollectionViewCell.h"

namespace quellan {

// A row of the account page.
class AccountDetailCollectionViewCell : public DetailCollectionViewCell {
public:
    static const ui::CellClass cellClass;

    // Measures with the style that the constructor applies. With different ones, rows would get
    // the wrong height.
    static ui::Size itemSize(const Content& content, const ui::TraitCollection& traits, ui::Size fitting) {
        return DetailCollectionViewCell::itemSize(content, traits, fitting, accountStyle);
    }

    AccountDetailCollectionViewCell() : DetailCollectionViewCell(accountStyle) {}

private:
    static const Style accountStyle;
};

}  // namespace quellan
