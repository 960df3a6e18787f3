#pragma once

#include "kit/presenters/StationActionsPresenter.h"
#include "quellan/podcast/ActionListViewController.h"

namespace quellan {

// The library's stations. While editing, an additional row creates a station.
class StationActionsViewController : public ActionListViewController {
public:
    StationActionsViewController(Ref<StationActionsPresenter> presenter, Ref<ArtworkLoader> artworkLoader)
        : ActionListViewController(std::move(presenter), std::move(artworkLoader)) {}

    void setListEditing(bool isEditing) override;
};

}  // namespace quellan
