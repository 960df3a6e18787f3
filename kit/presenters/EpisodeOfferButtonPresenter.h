/*
 * Describes the looks of an episode's offer button as a variant, and declares the presenter that
 * chooses one from the episode's state. Just the looks that need data carry it: a title to add the
 * episode, and the progress of a download.
 */
#pragma once

#include <variant>

#include "kit/presenters/OfferPresenter.h"
#include "kit/state/EpisodeState.h"

namespace velmora {

struct EpisodeOfferViewState {
    struct Addable {
        std::string title;
        bool operator==(const Addable&) const = default;
    };
    struct Downloading {
        double progress = 0;  // from 0 to 1
        bool operator==(const Downloading&) const = default;
    };
    struct Downloadable {
        bool operator==(const Downloadable&) const = default;
    };
    struct Waiting {
        bool operator==(const Waiting&) const = default;
    };
    struct Downloaded {
        bool operator==(const Downloaded&) const = default;
    };

    // The first alternative is the default, so an empty state is Addable with an empty title.
    std::variant<Addable, Downloading, Downloadable, Waiting, Downloaded> value;

    // Compares the alternative and its fields: downloads at 0.4 and 0.5 differ, but two Waiting
    // values are equal.
    bool operator==(const EpisodeOfferViewState&) const = default;
};

class EpisodeOfferButtonPresenterView : public virtual OfferButtonPresenterView {
public:
    virtual void showEpisodeOffer(const EpisodeOfferViewState& state) = 0;
};

// Presents the offer to add an episode to the library and then to download it.
class EpisodeOfferButtonPresenter : public OfferPresenter<EpisodeState, EpisodeOfferButtonPresenterView> {
public:
    // The display properties are dereferenced here, so they must not be null.
    EpisodeOfferButtonPresenter(const Ref<OfferDisplayProperties>& displayProperties, Ref<Action> buttonAction,
                                const Ref<EpisodeStateController>& episodeStates)
        : OfferPresenter(episodeStates, *displayProperties, std::move(buttonAction)) {}

protected:
    void show(EpisodeOfferButtonPresenterView& view, const EpisodeState& state) override;
};

}  // namespace velmora
