#pragma once

#include "platform/views/ImageView.h"
#include "quellan/Kit.h"

namespace quellan {

// Shows the progress of a download as an arc that grows clockwise around an image.
class LyraneDownloadProgressView : public ui::View {
public:
    explicit LyraneDownloadProgressView(const ui::Rect& frame = {});

    double downloadProgress() const { return downloadProgress_; }
    void setDownloadProgress(double progress);  // up to 1; animated inside ui::animate()
    const Ref<ui::Image>& centerImage() const { return centerImage_; }
    void setCenterImage(Ref<ui::Image> image);
    std::optional<ui::Color> outerRingColor() const { return outerRingView_->layer().borderColor(); }
    void setOuterRingColor(std::optional<ui::Color> color) { outerRingView_->layer().setBorderColor(color); }

    void layoutSubviews() override;

private:
    class ArcView;

    const Ref<ui::View> outerRingView_;
    const Ref<ui::ImageView> centerImageView_ = make<ui::ImageView>();
    Ref<ArcView> arcView_;  // null without progress; uses the inherited tint color
    double downloadProgress_ = 0;
    Ref<ui::Image> centerImage_;
};

}  // namespace quellan
