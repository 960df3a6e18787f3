/*
 * Describes what a podcast offer button shows as a comparable value, and declares the view that
 * receives it. The presenter derives that value from the podcast's state, while OfferPresenter
 * contributes the title and the handling of taps.
 */
#pragma once

#include <variant>

#include "kit/presenters/OfferPresenter.h"
#include "kit/state/PodcastState.h"

namespace velmora {

struct PodcastOfferViewState {
    // The title takes part in the comparison, so two addable states with different titles are
    // unequal.
    struct Addable {
        std::string title;
        bool operator==(const Addable&) const = default;
    };
    struct Waiting {
        bool operator==(const Waiting&) const = default;
    };
    struct Added {
        bool operator==(const Added&) const = default;
    };

    std::variant<Addable, Waiting, Added> value;

    bool operator==(const PodcastOfferViewState&) const = default;
};

class PodcastOfferButtonPresenterView : public virtual OfferButtonPresenterView {
public:
    virtual void showPodcastOffer(const PodcastOfferViewState& state) = 0;
};

// Presents the offer to subscribe to a podcast.
class PodcastOfferButtonPresenter : public OfferPresenter<PodcastState, PodcastOfferButtonPresenterView> {
public:
    // `displayProperties` is dereferenced at once and must not be null. `podcastStates` may be
    // null, which leaves the presenter without a state machine.
    PodcastOfferButtonPresenter(const Ref<OfferDisplayProperties>& displayProperties, Ref<Action> buttonAction,
                                const Ref<PodcastStateController>& podcastStates)
        : OfferPresenter(podcastStates, *displayProperties, std::move(buttonAction)) {}

protected:
    void show(PodcastOfferButtonPresenterView& view, const PodcastState& state) override;
};

}  // namespace velmora
