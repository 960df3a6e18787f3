#pragma once

#include <cstdint>
#include <variant>

#include "platform/base/DisplayLink.h"
#include "quellan/video/VideoControlButton.h"
#include "quellan/video/VideoTrack.h"

namespace quellan {

struct ProgressType {
    struct Incremental {
        int64_t initialStep, totalSteps;
        bool operator==(const Incremental&) const = default;
    };
    struct Continuous {  // seconds
        double initialDuration, totalDuration;
        bool operator==(const Continuous&) const = default;
    };

    std::variant<Incremental, Continuous> value;

    bool operator==(const ProgressType&) const = default;
};

// A progress bar that fills by steps, or automatically with the time, and an optional button.
class ProgressBarControl : public ui::Control {
public:
    ProgressBarControl();

    const Ref<VideoControlButton>& videoControlButton() const { return videoControlButton_; }
    void setVideoControlButton(Ref<VideoControlButton> button);
    void setSelected(bool selected) override;                                            // also selects the button
    void setVideoControlSelectionHandler(std::function<void(bool isSelected)> handler);  // set the button first

    const ProgressType& progressType() const { return progressType_; }
    void setProgressType(const ProgressType& type);  // stops, and shows the initial progress of `type`

    int64_t incrementalProgress() const { return incrementalProgress_; }  // number of completed steps
    void setIncrementalProgress(int64_t steps);

    double continuousProgress() const { return continuousProgress_; }  // elapsed fraction of the total time
    void start();
    void stop();

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;
    void didMoveToSuperview() override;

private:
    void updateProgress(const ui::DisplayLink& link);
    void showProgress();

    Ref<VideoControlButton> videoControlButton_;
    const Ref<VideoTrack> backgroundBar_;
    ProgressType progressType_{ProgressType::Incremental{0, 10}};
    int64_t incrementalProgress_ = 0;
    double continuousProgress_ = 0;
    Ref<ui::DisplayLink> displayLink_;     // runs from start() until stop() or removal from the superview
    std::optional<double> lastTimestamp_;  // nullopt until the first frame
};

}  // namespace quellan
