#pragma once

#include "kit/models/Artwork.h"
#include "quellan/Kit.h"

namespace velmora {
class ArtworkLoader;
}

namespace quellan {

class ArtworkView;

// A cell whose artwork is loaded when the cell appears and released when it disappears.
class CellWithArtwork {
public:
    virtual ~CellWithArtwork() = default;

    virtual void fetchArtwork(const Ref<Artwork>& artwork, ArtworkLoader& loader) = 0;
    virtual void forgetArtworkFetch(ArtworkLoader& loader) = 0;
};

// A cell that displays its artwork in artworkView(), which may return a different view at each call.
class CellWithArtworkView : public virtual CellWithArtwork {
public:
    virtual Ref<ArtworkView> artworkView() const = 0;
    virtual ui::Size preferredArtworkSize() const = 0;
    virtual ui::ContentMode uncroppedContentMode() const { return ui::ContentMode::aspectFit; }

    void fetchArtwork(const Ref<Artwork>& artwork, ArtworkLoader& loader) override;
    void forgetArtworkFetch(ArtworkLoader& loader) override;
};

// A cell that loads all images of its model itself.
class CellWithManagedArtwork {
public:
    virtual ~CellWithManagedArtwork() = default;

    virtual void fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) = 0;
    virtual void forgetManagedArtworkFetch(ArtworkLoader& loader) = 0;
};

// Lists call fetchArtwork() when a cell is about to appear, and forgetArtworkFetch() when it has disappeared.
void fetchArtwork(const Ref<ModelProtocol>& model, const Ref<ui::Object>& cell, ArtworkLoader& loader);
void forgetArtworkFetch(const Ref<ui::Object>& cell, ArtworkLoader& loader);

}  // namespace quellan
