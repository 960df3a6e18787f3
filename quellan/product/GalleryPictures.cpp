#include "quellan/product/GalleryPictures.h"

#include <algorithm>
#include <cmath>

namespace quellan {

bool GalleryPictures::fit(ui::Size page) {
    constexpr double step = 500;  // avoids requests for every size while the user resizes the window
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
