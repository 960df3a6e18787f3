#pragma once

#include <functional>

#include "kit/presenters/EpisodeCaptionPresenter.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace velmora {
struct EpisodeLockup;
}

namespace quellan {

// The small line above an episode's title. It also tells whether the user has saved the episode.
class EpisodeCaptionLabel : public DynamicTypeLabel, public virtual EpisodeSavedStatePresenterView {
public:
    using DynamicTypeLabel::DynamicTypeLabel;

    static std::optional<std::string> currentText(const EpisodeLockup& episode);  // without a label that follows it

    void applyCaption(const EpisodeLockup& episode);
    void setLineChangeHandler(std::function<void()> handler) { lineChangeHandler_ = std::move(handler); }

    void setEpisodeSaved(bool isSaved) override;

private:
    std::optional<std::string> caption_;
    Ref<EpisodeCaptionPresenter> presenter_;
    std::function<void()> lineChangeHandler_;  // there is a text now, or none any more
};

}  // namespace quellan
