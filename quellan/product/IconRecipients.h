#pragma once

#include <vector>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Artwork.h"
#include "quellan/Kit.h"

namespace quellan {

class ArtworkView;

// The icon of a page's product, for all views that show it: it is loaded once. A view that comes later has at once what
// is there.
class IconRecipients : public ui::Object, public virtual ImageViewProtocol {
public:
    void add(const Ref<ArtworkView>& view);

    // Asking again costs nothing. In another size, the former picture is shown until the new one comes.
    const Ref<Artwork>& icon() const { return icon_; }
    void fetch(const Ref<Artwork>& icon, ui::Size size, ArtworkLoader& loader);

    Ref<ui::Image> image() const override { return image_; }
    void setImage(Ref<ui::Image> image) override { show(std::move(image), false); }
    void animateToImage(Ref<ui::Image> image) override { show(std::move(image), true); }

private:
    void show(Ref<ui::Image> image, bool animated);

    std::vector<Weak<ArtworkView>> views_;
    Ref<Artwork> icon_;
    ArtworkLoaderConfig config_;  // of the icon
    Ref<ui::Image> image_;
};

}  // namespace quellan
