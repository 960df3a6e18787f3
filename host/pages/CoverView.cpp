/*
 * Requests a podcast's cover again when the podcast or the size of the view changes, so that the
 * picture fits its place.
 */
#include "host/pages/CoverView.h"

#include "host/services/Storefront.h"
#include "kit/artwork/ArtworkLoader.h"
#include "kit/providers/StoreDataProviderFactory.h"

namespace host {

void CoverView::show(const Podcast& podcast) {
    artwork_ = Storefront(Catalogue::shared()).artwork("covers/" + podcast.name, style());
    load();
}

void CoverView::layoutSubviews() {
    if (bounds().size() != loadedSize_) load();
    ArtworkView::layoutSubviews();
}

void CoverView::load() {
    // Remembered even if nothing can be loaded yet. Layout passes at the same size then don't load
    // again.
    loadedSize_ = bounds().size();
    if (!artwork_ || loadedSize_.width <= 0 || loadedSize_.height <= 0) return;
    if (!loader_) loader_ = ui::make<velmora::ArtworkLoader>(velmora::ClientConfiguration());
    showArtwork(*this, artwork_, loadedSize_, *loader_);
}

}  // namespace host
