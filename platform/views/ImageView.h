#pragma once

#include "platform/views/View.h"

namespace ui {

// Shows an image. Template images are drawn in the tint color.
class ImageView : public View {
public:
    explicit ImageView(Ref<Image> image = {});  // sets the frame to the image's size

    Ref<Image> image() const { return image_; }
    virtual void setImage(Ref<Image> image);

    Size sizeThatFits(Size available) override;  // always the image's size
    Size intrinsicContentSize() override;
    void tintColorDidChange() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;
    void setLayoutDirectionOverride(LayoutDirection direction) override;

private:
    void showImage();

    Ref<Image> image_;
};

}  // namespace ui
