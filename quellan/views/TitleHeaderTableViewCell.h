#pragma once

#include "platform/lists/TableViewCell.h"
#include "quellan/views/TableTitle.h"

namespace quellan {

// The title of a section as a row.
class TitleHeaderTableViewCell : public TableTitle<ui::TableViewCell> {
public:
    static const ui::CellClass cellClass;
    static constexpr std::string_view largeReuseIdentifier = "Velmora.TitleHeaderTableViewCell.large";

    void layoutSubviews() override;
};

}  // namespace quellan
