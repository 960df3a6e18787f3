#pragma once

#include "platform/views/View.h"
#include "quellan/offers/InstallProgressLayer.h"

namespace quellan {

// Shows the progress of an installation over the app's icon: from the first progress above 0 until 1 is reached. Call
// setProgress(0) before the next installation.
class InstallProgressView : public ui::View {
public:
    explicit InstallProgressView(const ui::Rect& frame = {}) : View(frame) {}

    double progress() const { return progress_; }
    void setProgress(double progress);  // 1 or more hides the progress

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
