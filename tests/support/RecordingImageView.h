#pragma once

#include <string>
#include <vector>

#include "kit/artwork/ImageViewProtocol.h"
#include "platform/base/Text.h"

namespace velmora {

// An image view that records the size of each image that it displays.
class RecordingImageView : public ui::Object, public virtual ImageViewProtocol {
public:
    std::vector<std::string> notes;  // such as "set 62x62", "animate none"

    Ref<ui::Image> image() const override { return image_; }
    void setImage(Ref<ui::Image> image) override { show("set ", std::move(image)); }
    void animateToImage(Ref<ui::Image> image) override { show("animate ", std::move(image)); }

private:
    void show(std::string note, Ref<ui::Image> image) {
        image_ = std::move(image);
        ui::Size size = image_ ? image_->size() : ui::Size();
        notes.push_back(note + (image_ ? ui::fixedText(size.width, 0) + "x" + ui::fixedText(size.height, 0) : "none"));
    }

    Ref<ui::Image> image_;
};

}  // namespace velmora
