/*
 * Starts and releases artwork loading for cells of any class by asking each cell which artwork
 * interfaces it implements.
 */
#include "quellan/shelves/CellWithArtwork.h"

#include "quellan/views/ArtworkView.h"

namespace quellan {

void CellWithArtworkView::fetchArtwork(const Ref<Artwork>& artwork, ArtworkLoader& loader) {
    showArtwork(*artworkView(), artwork, preferredArtworkSize(), loader, uncroppedContentMode());
}

void CellWithArtworkView::forgetArtworkFetch(ArtworkLoader& loader) { forgetArtwork(*artworkView(), loader); }

// A cell with both interfaces gets both calls. The artwork can be null if the model has none.
void fetchArtwork(const Ref<ModelProtocol>& model, const Ref<ui::Object>& cell, ArtworkLoader& loader) {
    if (auto shown = ui::as<CellWithArtwork>(cell)) shown->fetchArtwork(artworkOf(model), loader);
    if (!ui::as<ManagedArtworkModelProtocol>(model)) return;
    if (auto shown = ui::as<CellWithManagedArtwork>(cell)) shown->fetchManagedArtwork(model, loader);
}

// There is no model to check here, so a managed cell is told to forget even if nothing was fetched
// for it.
void forgetArtworkFetch(const Ref<ui::Object>& cell, ArtworkLoader& loader) {
    if (auto shown = ui::as<CellWithArtwork>(cell)) shown->forgetArtworkFetch(loader);
    if (auto shown = ui::as<CellWithManagedArtwork>(cell)) shown->forgetManagedArtworkFetch(loader);
}

}  // namespace quellan
