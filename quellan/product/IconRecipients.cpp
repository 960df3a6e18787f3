/*
 * Keeps one icon request in step with several views. fetch() configures the known views and starts
 * loading; the loader delivers the image to this object, which passes it on. Views added later
 * catch up from the stored icon and image.
 */
#include "quellan/product/IconRecipients.h"

#include <algorithm>

#include "quellan/views/ArtworkView.h"

namespace quellan {

void IconRecipients::add(const Ref<ArtworkView>& view) {
    if (icon_) view->apply(*icon_, config_);
    if (image_) view->setImage(image_, false);
    // Drops expired views, and an earlier entry of this view, so adding it twice is harmless.
    std::erase_if(views_, [&](const auto& known) { return !known.lock() || known.lock() == view; });
    views_.push_back(view);
}

void IconRecipients::fetch(const Ref<Artwork>& icon, ui::Size size, ArtworkLoader& loader) {
    if (!icon) return;
    icon_ = icon;
    config_ = icon->config(size, ui::ContentMode::aspectFit);
    for (const auto& view : views_)
        if (auto recipient = view.lock()) recipient->apply(*icon_, config_);
    loader.fetchArtwork(config_, ResourceLoadReason::display, this);
}

void IconRecipients::show(Ref<ui::Image> image, bool animated) {
    if (!image) return;
    image_ = std::move(image);
    for (const auto& view : views_)
        if (auto recipient = view.lock()) recipient->setImage(image_, animated && !recipient->image());
}

}  // namespace quellan
