#include "quellan/podcast/EpisodeCaptionLabel.h"

#include "kit/base/LocalizedString.h"
#include "kit/models/LibraryLockups.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "quellan/flow/FlowController.h"

namespace quellan {

// What is saved is known by the library's own name for it.
static std::optional<LibraryItemId> savedStateId(const EpisodeLockup& episode) {
    if (auto* known = dynamic_cast<const LibraryEpisodeLockup*>(&episode)) return known->episodeUuid;
    if (episode.tolmId == TolmId::missingTolmId) return {};
    return episode.tolmId;
}

void EpisodeCaptionLabel::applyCaption(const EpisodeLockup& episode) {
    caption_ = episode.caption;
    presenter_ = nullptr;
    setEpisodeSaved(false);
    auto library = hostLibrary();
    auto id = savedStateId(episode);
    if (!library || !id) return;
    presenter_ = make<EpisodeCaptionPresenter>(*id, library->episodeSavedStateController());
    presenter_->setView(this);
}

void EpisodeCaptionLabel::setEpisodeSaved(bool isSaved) {
    EpisodeCaptionBuilder builder(caption_);
    if (isSaved) builder.add(localizedString("EPISODE_CAPTION_SAVED"));
    setText(builder.build());
}

}  // namespace quellan
