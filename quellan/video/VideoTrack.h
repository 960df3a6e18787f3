#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// A thin progress track, filled from the left.
class VideoTrack : public ui::View {
public:
    static constexpr double thickness = 5;

    VideoTrack(ui::Color color, ui::Color fillColor);
    static Ref<VideoTrack> makeForBackdrop();  // translucent, for a VideoControlBackdrop

    void setFraction(double fraction);

    void layoutSubviews() override;

private:
    const Ref<ui::View> fill_ = make<ui::View>();
    double fraction_ = 0;
};

}  // namespace quellan
