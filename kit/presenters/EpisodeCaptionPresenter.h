#pragma once

#include <optional>
#include <string>

#include "kit/presenters/StatePresenter.h"
#include "kit/state/EpisodeState.h"

namespace velmora {

class EpisodeSavedStatePresenterView {
public:
    virtual ~EpisodeSavedStatePresenterView() = default;

    virtual void setEpisodeSaved(bool isSaved) = 0;
};

// Presents whether the user has saved an episode.
class EpisodeCaptionPresenter : public StatePresenter<bool, EpisodeSavedStatePresenterView> {
public:
    EpisodeCaptionPresenter(const LibraryItemId& episode, const Ref<EpisodeSavedStateController>& savedStates)
        : StatePresenter(savedStates->stateMachine(episode)) {}

protected:
    void show(EpisodeSavedStatePresenterView& view, const bool& isSaved) override { view.setEpisodeSaved(isSaved); }
};

// Builds the small line above an episode's title: "MARCH 3 · SAVED".
class EpisodeCaptionBuilder {
public:
    explicit EpisodeCaptionBuilder(const std::optional<std::string>& caption) { add(caption.value_or("")); }

    void add(const std::string& text);
    std::optional<std::string> build() const;  // nullopt if all texts are empty

private:
    std::string text_;
};

}  // namespace velmora
