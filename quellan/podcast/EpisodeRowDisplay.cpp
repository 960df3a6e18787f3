/*
 * Connects the cells of a table with the resources they need while visible: a context menu, the
 * artwork, and a handler for height changes. willDisplay sets them up after the list has asked for
 * a cell, and didEndDisplaying must undo the same three for the same cell. didSetEditing switches
 * only the menus, for the whole page.
 */
#include "quellan/podcast/EpisodeRowDisplay.h"

#include "kit/base/LocalizedString.h"
#include "kit/models/EpisodeLockup.h"
#include "platform/controllers/ViewController.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/shelves/ContextActionPreviewing.h"
#include "quellan/shelves/ResizableCell.h"

namespace quellan {

void EpisodeRowDisplay::willDisplay(ui::CollectionView& table, ui::CollectionViewCell& cell, ui::IndexPath path,
                                    const Ref<ModelProtocol>& model) {
    auto* view = dynamic_cast<AnyModelView*>(&cell);
    // Cells that can't show a model, and rows without one, are left as they are.
    if (!view || !model) return;
    registerForContextActionPreviewing(controller_, cell, ui::as<EpisodeLockup>(model));
    // The vertical axis makes the cell keep the page's side margins.
    view->applyModel(*model, ModelViewLayoutAxis::vertical, false, std::nullopt, page_);
    fetchArtwork(model, Ref<ui::Object>(cell), *artworkLoader_);

    // The current height comes from the table's own delegate, so it is the one the table uses. The
    // delegate is held weakly and may be gone.
    auto delegate = ui::as<ui::TableLayoutDelegate>(table.delegate().lock());
    if (delegate && dynamic_cast<ResizableCell*>(&cell))
        reloadWhenHeightChanges(cell, delegate->heightForRow(table, path));
}

void EpisodeRowDisplay::didEndDisplaying(ui::CollectionViewCell& cell) {
    unregisterForContextActionPreviewing(controller_, &cell);
    forgetArtworkFetch(Ref<ui::Object>(cell), *artworkLoader_);
    // A reused cell is filled again before it gets a new handler. With the old one still set, that
    // could report a height change for the wrong row.
    if (auto* resizable = dynamic_cast<ResizableCell*>(&cell)) resizable->setIntrinsicSizeChangeHandler(nullptr);
}

void EpisodeRowDisplay::didSetEditing(ui::CollectionView& table,
                                      const std::function<Ref<ModelProtocol>(ui::IndexPath)>& modelAt) {
    if (controller_.isEditing()) return unregisterForContextActionPreviewing(controller_, nullptr);
    // Only visible rows need their menus back at once. The others are registered by willDisplay
    // when they appear.
    for (ui::IndexPath path : table.indexPathsForVisibleItems()) {
        auto episode = ui::as<EpisodeLockup>(modelAt(path));
        if (auto cell = table.cellForItem(path)) registerForContextActionPreviewing(controller_, *cell, episode);
    }
}

// The action owns the closure, so whatever the closure captures lives as long as the action.
// Callers should capture pages weakly.
ui::SwipeAction swipeToDelete(std::function<void()> deleteEpisode) {
    return {localizedString("EPISODE_SWIPE_TO_DELETE_TITLE"), ui::Color::tintRed(),
            [deleteEpisode = std::move(deleteEpisode)](ui::View&) { deleteEpisode(); }};
}

}  // namespace quellan
