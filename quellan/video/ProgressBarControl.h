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

// A bar that fills in steps, or by itself as time goes by, with or without a button before it.
class ProgressBarControl : public ui::Control {
public:
    ProgressBarControl();

    const Ref<VideoControlButton>& videoControlButton() const { return videoControlButton_; }
    void setVideoControlButton(Ref<VideoControlButton> button);
    void setSelected(bool selected) override;                                            // with its button
    void setVideoControlSelectionHandler(std::function<void(bool isSelected)> handler);  // for the present button

    const ProgressType& progressType() const { return progressType_; }
    void setProgressType(const ProgressType& type);  // starts where the type says

    int64_t incrementalProgress() const { return incrementalProgress_; }  // steps done
    void setIncrementalProgress(int64_t steps);

    double continuousProgress() const { return continuousProgress_; }  // the fraction of the time that has gone by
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
    Ref<ui::DisplayLink> displayLink_;     // from start on, as long as the bar is in a view
    std::optional<double> lastTimestamp_;  // none before the first frame after a start
};

}  // namespace quellan
