#pragma once

#include "kit/models/Artwork.h"
#include "quellan/Kit.h"

namespace quellan {

// How large a gallery's pictures are fetched: as wide as the longer side of the largest page they were shown on, so
// that they are sharp however the device is held. None is fetched larger than it is.
class GalleryPictures {
public:
    bool fit(ui::Size page);  // true if they have to be fetched anew for it
    ui::Size size(const Artwork& artwork) const;

private:
    double width_ = 0;
};

}  // namespace quellan
