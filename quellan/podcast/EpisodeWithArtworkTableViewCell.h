#pragma once

#include "platform/lists/TableViewCell.h"
#include "quellan/podcast/EpisodeModelView.h"

namespace quellan {

// An episode with its artwork, in a table.
class EpisodeWithArtworkTableViewCell
    : public EpisodeWithArtworkModelView<EpisodeWithArtworkTableViewCell, ui::TableViewCell> {
public:
    static const ModelViewClass cellClass;
};

}  // namespace quellan
