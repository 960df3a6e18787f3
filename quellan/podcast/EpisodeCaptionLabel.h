#pragma once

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

    void applyCaption(const EpisodeLockup& episode);

    void setEpisodeSaved(bool isSaved) override;

private:
    std::optional<std::string> caption_;
    Ref<EpisodeCaptionPresenter> presenter_;
};

}  // namespace quellan
