#pragma once

#include "kit/models/Artwork.h"
#include "quellan/Kit.h"

namespace velmora {
class ArtworkLoader;
}

namespace quellan {

class ArtworkView;

// A cell that is given its item's artwork when it appears and gives it back when it has gone.
class CellWithArtwork {
public:
    virtual ~CellWithArtwork() = default;

    virtual void fetchArtwork(const Ref<Artwork>& artwork, ArtworkLoader& loader) = 0;
    virtual void forgetArtworkFetch(ArtworkLoader& loader) = 0;
};

// And shows it in this view. That may be another one each time it is asked for.
class CellWithArtworkView : public virtual CellWithArtwork {
public:
    virtual Ref<ArtworkView> artworkView() const = 0;
    virtual ui::Size preferredArtworkSize() const = 0;
    virtual ui::ContentMode uncroppedContentMode() const { return ui::ContentMode::aspectFit; }

    void fetchArtwork(const Ref<Artwork>& artwork, ArtworkLoader& loader) override;
    void forgetArtworkFetch(ArtworkLoader& loader) override;
};

// A cell that loads all its pictures itself.
class CellWithManagedArtwork {
public:
    virtual ~CellWithManagedArtwork() = default;

    virtual void fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) = 0;
    virtual void forgetManagedArtworkFetch(ArtworkLoader& loader) = 0;
};

// Between an item and whatever shows it: its artwork when it is about to appear, and back when it has gone.
void fetchArtwork(const Ref<ModelProtocol>& model, const Ref<ui::Object>& cell, ArtworkLoader& loader);
void forgetArtworkFetch(const Ref<ui::Object>& cell, ArtworkLoader& loader);

}  // namespace quellan
