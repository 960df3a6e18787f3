#pragma once

#include "kit/base/Object.h"
#include "platform/graphics/Image.h"

namespace velmora {

// A view whose image ArtworkLoader can set.
class ImageViewProtocol {
public:
    virtual ~ImageViewProtocol() = default;

    virtual Ref<ui::Image> image() const = 0;
    virtual void setImage(Ref<ui::Image> image) = 0;
    virtual void animateToImage(Ref<ui::Image> image) = 0;
};

}  // namespace velmora
