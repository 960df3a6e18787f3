#include "quellan/podcast/EpisodeRowDisplay.h"

#include <cmath>

#include "kit/base/LocalizedString.h"
#include "kit/models/EpisodeLockup.h"
#include "platform/controllers/ViewController.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/shelves/ContextActionPreviewing.h"
#include "quellan/shelves/ResizableCell.h"

namespace quellan {

namespace {

bool isAsHighAsNeeded(ui::CollectionView& table, const ui::CollectionViewCell& cell, ui::IndexPath path) {
    auto delegate = ui::as<ui::TableLayoutDelegate>(table.delegate().lock());
    return !delegate || std::abs(delegate->heightForRow(table, path) - cell.bounds().height) < 0.01;
}

}  // namespace

void EpisodeRowDisplay::willDisplay(ui::CollectionView& table, ui::CollectionViewCell& cell, ui::IndexPath path,
                                    const Ref<ModelProtocol>& model) {
    auto* view = dynamic_cast<AnyModelView*>(&cell);
    if (!view || !model) return;
    registerForContextActionPreviewing(controller_, cell, ui::as<EpisodeLockup>(model));
    view->applyModel(*model, ModelViewLayoutAxis::vertical, false, std::nullopt, page_);
    fetchArtwork(model, Ref<ui::Object>(cell), *artworkLoader_);

    auto* resizable = dynamic_cast<ResizableCell*>(&cell);
    if (!resizable) return;
    resizable->setIntrinsicSizeChangeHandler(
        [weakTable = Weak<ui::CollectionView>(table), shown = Weak<ui::CollectionViewCell>(cell)] {
            auto table = weakTable.lock();
            auto cell = shown.lock();
            auto path = table && cell ? table->indexPath(*cell) : std::nullopt;
            if (path) table->reloadItems({*path});
        });
    if (!isAsHighAsNeeded(table, cell, path)) table.reloadItems({path});  // it was played while off the screen
}

void EpisodeRowDisplay::didEndDisplaying(ui::CollectionViewCell& cell) {
    unregisterForContextActionPreviewing(controller_, &cell);
    forgetArtworkFetch(Ref<ui::Object>(cell), *artworkLoader_);
    if (auto* resizable = dynamic_cast<ResizableCell*>(&cell)) resizable->setIntrinsicSizeChangeHandler(nullptr);
}

void EpisodeRowDisplay::didSetEditing(ui::CollectionView& table,
                                      const std::function<Ref<ModelProtocol>(ui::IndexPath)>& modelAt) {
    if (controller_.isEditing()) return unregisterForContextActionPreviewing(controller_, nullptr);
    for (ui::IndexPath path : table.indexPathsForVisibleItems()) {
        auto episode = ui::as<EpisodeLockup>(modelAt(path));
        if (auto cell = table.cellForItem(path)) registerForContextActionPreviewing(controller_, *cell, episode);
    }
}

ui::SwipeAction swipeToDelete(std::function<void()> deleteEpisode) {
    return {localizedString("EPISODE_SWIPE_TO_DELETE_TITLE"), ui::Color::tintRed(),
            [deleteEpisode = std::move(deleteEpisode)](ui::View&) { deleteEpisode(); }};
}

}  // namespace quellan
