#include "quellan/product/GalleryPictures.h"

#include <algorithm>
#include <cmath>

namespace quellan {

bool GalleryPictures::fit(ui::Size page) {
    constexpr double step = 500;  // while a window is drawn larger, not every size gets pictures of its own
    double side = std::max(page.width, page.height);
    if (side <= width_) return false;
    width_ = width_ > 0 ? std::ceil(side / step) * step : side;
    return true;
}

ui::Size GalleryPictures::size(const Artwork& artwork) const {
    double width = std::min(artwork.width, width_);
    return {width, width * artwork.height / artwork.width};
}

}  // namespace quellan
