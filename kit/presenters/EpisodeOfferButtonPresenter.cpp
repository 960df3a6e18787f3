/*
 * Translates an episode's state into the look of its offer button and passes the result to the
 * view.
 */
#include "kit/presenters/EpisodeOfferButtonPresenter.h"

#include "platform/base/Cases.h"

namespace velmora {

void EpisodeOfferButtonPresenter::show(EpisodeOfferButtonPresenterView& view, const EpisodeState& state) {
    using Shown = EpisodeOfferViewState;
    // The handlers that name a state win over the generic one, which takes the states that are
    // left. A state added later would therefore appear as addable until it gets a handler here.
    auto shown = std::visit(ui::Cases{[](const EpisodeState::InLibrary&) -> Shown { return {Shown::Downloadable()}; },
                                      [](const EpisodeState::Downloading& episode) -> Shown {
                                          return {Shown::Downloading{episode.progress}};
                                      },
                                      [](const EpisodeState::Downloaded&) -> Shown { return {Shown::Downloaded()}; },
                                      [](const EpisodeState::Waiting&) -> Shown { return {Shown::Waiting()}; },
                                      [&](const auto&) -> Shown { return {Shown::Addable{title()}}; }},
                            state.value);
    view.showEpisodeOffer(shown);
}

}  // namespace velmora
