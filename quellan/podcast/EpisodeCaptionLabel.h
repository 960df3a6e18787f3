#pragma once

#include <functional>

#include "kit/presenters/EpisodeCaptionPresenter.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace velmora {
struct EpisodeLockup;
}

namespace quellan {

// The small line above an episode's title, which also shows whether the user has saved the episode.
class EpisodeCaptionLabel : public DynamicTypeLabel, public virtual EpisodeSavedStatePresenterView {
public:
    using DynamicTypeLabel::DynamicTypeLabel;

    static std::optional<std::string> currentText(const EpisodeLockup& episode);  // for measuring without a label

    void applyCaption(const EpisodeLockup& episode);
    void setLineChangeHandler(std::function<void()> handler) { lineChangeHandler_ = std::move(handler); }

    void setEpisodeSaved(bool isSaved) override;

private:
    std::optional<std::string> caption_;
    Ref<EpisodeCaptionPresenter> presenter_;
    std::function<void()> lineChangeHandler_;  // called when the text appears or disappears
};

}  // namespace quellan
