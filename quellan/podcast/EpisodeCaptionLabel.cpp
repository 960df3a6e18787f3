/*
 * Combines an episode's caption with its saved state, for a label or for measuring a row without
 * one. Both paths find the state through savedStateId and build the text with captionText, so a
 * measured row and a displayed one agree. applyCaption attaches a presenter to the label, and
 * setEpisodeSaved then rebuilds the text from the stored caption.
 */
#include "quellan/podcast/EpisodeCaptionLabel.h"

#include "kit/base/LocalizedString.h"
#include "kit/models/LibraryLockups.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "quellan/flow/FlowController.h"

namespace quellan {

// Returns the id of the episode's saved state: the UUID for episodes of the library, the TolmId for others.
static std::optional<LibraryItemId> savedStateId(const EpisodeLockup& episode) {
    if (auto* known = dynamic_cast<const LibraryEpisodeLockup*>(&episode)) return known->episodeUuid;
    // Without an id, no state can be looked up, and the episode counts as not saved.
    if (episode.tolmId == TolmId::missingTolmId) return {};
    return episode.tolmId;
}

static std::optional<std::string> captionText(const std::optional<std::string>& caption, bool isSaved) {
    EpisodeCaptionBuilder builder(caption);
    if (isSaved) builder.add(localizedString("EPISODE_CAPTION_SAVED"));
    return builder.build();
}

std::optional<std::string> EpisodeCaptionLabel::currentText(const EpisodeLockup& episode) {
    auto library = hostLibrary();
    auto id = savedStateId(episode);
    // The order matters: the id is dereferenced only after the checks for a library and an id.
    bool isSaved = library && id && library->episodeSavedStateController()->stateMachine(*id)->currentState();
    return captionText(episode.caption, isSaved);
}

// The caption is stored first because setEpisodeSaved builds the text from it. Without a library
// or an id there is no presenter, so the text is set here directly.
void EpisodeCaptionLabel::applyCaption(const EpisodeLockup& episode) {
    caption_ = episode.caption;
    presenter_ = nullptr;
    auto library = hostLibrary();
    auto id = savedStateId(episode);
    if (!library || !id) return setEpisodeSaved(false);
    presenter_ = make<EpisodeCaptionPresenter>(*id, library->episodeSavedStateController());
    presenter_->setView(this);
}

void EpisodeCaptionLabel::setEpisodeSaved(bool isSaved) {
    // Read before setText, to compare the text's presence before and after. A change from one text
    // to another keeps the line and doesn't call the handler.
    bool hadText = text().has_value();
    setText(captionText(caption_, isSaved));
    if (text().has_value() == hadText) return;
    // Calls a copy, so the handler may replace or clear lineChangeHandler_ while it runs.
    if (auto handler = lineChangeHandler_) handler();
}

}  // namespace quellan
