#include "kit/presenters/PodcastOfferButtonPresenter.h"

#include "kit/actions/Action.h"
#include "kit/models/OfferDisplayProperties.h"

namespace velmora {

PodcastOfferButtonPresenter::PodcastOfferButtonPresenter(const Ref<OfferDisplayProperties>& displayProperties,
                                                         Ref<Action> buttonAction,
                                                         const Ref<PodcastStateController>& podcastStates)
    : OfferPresenter(podcastStates->stateMachine(displayProperties->itemId), std::move(buttonAction)),
      title_(displayProperties->title.value_or("")) {}

void PodcastOfferButtonPresenter::show(PodcastOfferButtonPresenterView& view, const PodcastState& state) {
    using Shown = PodcastOfferViewState;
    auto* known = std::get_if<PodcastState::InLibrary>(&state.value);
    if (known && known->isSubscribed) {
        view.showPodcastOffer({Shown::Added()});
    } else if (std::holds_alternative<PodcastState::Waiting>(state.value)) {
        view.showPodcastOffer({Shown::Waiting()});
    } else {
        view.showPodcastOffer({Shown::Addable{title_}});
    }
}

}  // namespace velmora
