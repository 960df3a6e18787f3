#pragma once

#include "platform/views/ImageView.h"

namespace ui {

// A thin bar, filled from the leading edge. Without images, the filled part has the tint color.
class ProgressBar : public View {
public:
    ProgressBar();

    float progress() const { return progress_; }  // 0…1
    void setProgress(float progress);
    Ref<Image> trackImage() const;
    void setTrackImage(Ref<Image> image);
    Ref<Image> progressImage() const;
    void setProgressImage(Ref<Image> image);

    Size sizeThatFits(Size available) override;
    Size intrinsicContentSize() override;
    void layoutSubviews() override;
    void tintColorDidChange() override;

private:
    void showColors();

    float progress_ = 0;
    Ref<ImageView> track_;
    Ref<ImageView> filledPart_;
};

}  // namespace ui
