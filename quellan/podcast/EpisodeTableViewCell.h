#pragma once

#include "platform/lists/TableViewCell.h"
#include "quellan/podcast/EpisodeModelView.h"

namespace quellan {

// An episode without artwork, in a table.
class EpisodeTableViewCell : public EpisodeModelView<EpisodeTableViewCell, ui::TableViewCell> {
public:
    static const ModelViewClass cellClass;
};

}  // namespace quellan
