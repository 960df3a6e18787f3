#pragma once

#include "platform/lists/TableView.h"
#include "quellan/shelves/AnyModelView.h"

namespace quellan {

// Fills the rows of a page's table as they appear, and lets go of what they hold when they have gone. While an episode
// is shown, a press on its row offers what the player can do with it.
class EpisodeRowDisplay {
public:
    // The page outlives it.
    template <class Page>
    EpisodeRowDisplay(Page& page, Ref<ArtworkLoader> artworkLoader)
        : page_(page), controller_(page), artworkLoader_(std::move(artworkLoader)) {}

    void willDisplay(ui::CollectionView& table, ui::CollectionViewCell& cell, ui::IndexPath path,
                     const Ref<ModelProtocol>& model);
    void didEndDisplaying(ui::CollectionViewCell& cell);

    // When the page begins or ends editing: meanwhile a press offers nothing.
    void didSetEditing(ui::CollectionView& table, const std::function<Ref<ModelProtocol>(ui::IndexPath)>& modelAt);

private:
    const PageTraitEnvironment& page_;
    ui::ViewController& controller_;
    const Ref<ArtworkLoader> artworkLoader_;
};

// What stands behind the row of an episode that can be deleted.
ui::SwipeAction swipeToDelete(std::function<void()> deleteEpisode);

}  // namespace quellan
