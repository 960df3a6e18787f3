#pragma once

#include "platform/lists/TableView.h"
#include "quellan/shelves/AnyModelView.h"

namespace quellan {

// Fills the rows of a page's table when they appear, and releases their resources when they disappear. A long press on
// an episode opens the player's menu for it.
class EpisodeRowDisplay {
public:
    // `page` must outlive this object.
    template <class Page>
    EpisodeRowDisplay(Page& page, Ref<ArtworkLoader> artworkLoader)
        : page_(page), controller_(page), artworkLoader_(std::move(artworkLoader)) {}

    void willDisplay(ui::CollectionView& table, ui::CollectionViewCell& cell, ui::IndexPath path,
                     const Ref<ModelProtocol>& model);
    void didEndDisplaying(ui::CollectionViewCell& cell);

    // Disables the menus while the page is being edited. Call when editing starts or ends.
    void didSetEditing(ui::CollectionView& table, const std::function<Ref<ModelProtocol>(ui::IndexPath)>& modelAt);

private:
    const PageTraitEnvironment& page_;
    ui::ViewController& controller_;
    const Ref<ArtworkLoader> artworkLoader_;
};

// The Delete button that appears when the user swipes the row of an episode.
ui::SwipeAction swipeToDelete(std::function<void()> deleteEpisode);

}  // namespace quellan
