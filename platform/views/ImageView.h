#pragma once

#include "platform/views/View.h"

namespace ui {

// Shows one image. Template images take the tint colour.
class ImageView : public View {
public:
    explicit ImageView(Ref<Image> image = {});  // takes the image's size

    Ref<Image> image() const { return image_; }
    virtual void setImage(Ref<Image> image);

    Size sizeThatFits(Size available) override;  // the image's size, whatever is offered
    Size intrinsicContentSize() override;
    void tintColorDidChange() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;
    void setLayoutDirectionOverride(LayoutDirection direction) override;

private:
    void showImage();

    Ref<Image> image_;
};

}  // namespace ui
