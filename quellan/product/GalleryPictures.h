#pragma once

#include "kit/models/Artwork.h"
#include "quellan/Kit.h"

namespace quellan {

// Calculates the size in which a gallery loads its images: as wide as the longer side of the largest page so far, so
// that they stay sharp when the device is rotated, but never larger than the original.
class GalleryPictures {
public:
    bool fit(ui::Size page);  // returns whether the images must be loaded again
    ui::Size size(const Artwork& artwork) const;

private:
    double width_ = 0;
};

}  // namespace quellan
