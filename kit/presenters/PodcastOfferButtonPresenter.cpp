/*
 * Reduces a podcast's state to one of three button states: added, waiting or addable.
 */
#include "kit/presenters/PodcastOfferButtonPresenter.h"

namespace velmora {

void PodcastOfferButtonPresenter::show(PodcastOfferButtonPresenterView& view, const PodcastState& state) {
    using Shown = PodcastOfferViewState;
    auto* known = std::get_if<PodcastState::InLibrary>(&state.value);
    // A podcast in the library without a subscription fails this test and ends up addable.
    if (known && known->isSubscribed) {
        view.showPodcastOffer({Shown::Added()});
    } else if (std::holds_alternative<PodcastState::Waiting>(state.value)) {
        view.showPodcastOffer({Shown::Waiting()});
    } else {
        view.showPodcastOffer({Shown::Addable{title()}});
    }
}

}  // namespace velmora
