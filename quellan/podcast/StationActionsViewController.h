#pragma once

#include "kit/presenters/StationActionsPresenter.h"
#include "quellan/podcast/ActionListViewController.h"

namespace quellan {

// The library's stations. While they are edited a further row makes a new one.
class StationActionsViewController : public ActionListViewController {
public:
    StationActionsViewController(Ref<StationActionsPresenter> presenter, Ref<ArtworkLoader> artworkLoader)
        : ActionListViewController(std::move(presenter), std::move(artworkLoader)) {}

    void setListEditing(bool isEditing) override;
};

}  // namespace quellan
