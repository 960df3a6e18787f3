#pragma once

#include "platform/views/View.h"
#include "quellan/offers/InstallProgressLayer.h"

namespace quellan {

// Lies over an app's icon and shows how far its installation has come. The veil appears with the first progress and
// leaves with the last; the next one needs a progress of 0 first.
class InstallProgressView : public ui::View {
public:
    explicit InstallProgressView(const ui::Rect& frame = {}) : View(frame) {}

    double progress() const { return progress_; }
    void setProgress(double progress);  // 1 or more: it is done

    const Ref<InstallProgressLayer>& progressLayer() const { return progressLayer_; }
    void setProgressLayer(Ref<InstallProgressLayer> layer);

    void layoutSubviews() override;

private:
    enum class State { initial, entering, inProgress, exiting };

    void enter();
    void didEnter();
    void show(double progress);
    void exit();

    State state_ = State::initial;
    double progress_ = 0;
    Ref<InstallProgressLayer> progressLayer_;
};

}  // namespace quellan
