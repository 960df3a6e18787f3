#pragma once

#include <vector>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Artwork.h"
#include "quellan/Kit.h"

namespace quellan {

class ArtworkView;

// Loads the icon of a page's product and shows it in all added views, including views that are added later.
class IconRecipients : public ui::Object, public virtual ImageViewProtocol {
public:
    void add(const Ref<ArtworkView>& view);

    const Ref<Artwork>& icon() const { return icon_; }

    // Can be called repeatedly. If the size changes, the old image is shown until the new one is loaded.
    void fetch(const Ref<Artwork>& icon, ui::Size size, ArtworkLoader& loader);

    Ref<ui::Image> image() const override { return image_; }
    void setImage(Ref<ui::Image> image) override { show(std::move(image), false); }
    void animateToImage(Ref<ui::Image> image) override { show(std::move(image), true); }

private:
    void show(Ref<ui::Image> image, bool animated);

    std::vector<Weak<ArtworkView>> views_;
    Ref<Artwork> icon_;
    ArtworkLoaderConfig config_;  // loads icon_ in the size passed to fetch()
    Ref<ui::Image> image_;
};

}  // namespace quellan
