/*
 * Finds the podcast state machine that belongs to a lockup and turns its state into a label or no
 * text. The constructor hands the machine to StatePresenter, while the static function reads the
 * current state once. Both use the same two helpers, so they agree on the text.
 */
#include "kit/presenters/LockupLibraryStatusPresenter.h"

#include "kit/base/LocalizedString.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/OfferDisplayProperties.h"

namespace velmora {

namespace {

// Null if the lockup is no podcast.
Ref<PodcastStateMachine> podcastMachine(const Lockup& lockup, const Ref<PodcastStateController>& states) {
    const auto& offer = lockup.offerDisplayProperties;
    // A podcast offer decides before the lockup's own type does. Any other offer kind falls
    // through to the library show check.
    if (offer && offer->kind == OfferKind::podcast) return states->stateMachine(offer->itemId);
    auto* show = dynamic_cast<const LibraryShowLockup*>(&lockup);
    return show ? states->stateMachine(show->podcastUuid) : nullptr;
}

std::optional<std::string> title(const PodcastState& state) {
    // Being in the library is not enough: InLibrary with isSubscribed false gives nullopt, as the
    // other states do.
    auto* known = std::get_if<PodcastState::InLibrary>(&state.value);
    return known && known->isSubscribed ? std::optional(localizedString("PRODUCT_SUBSCRIBED")) : std::nullopt;
}

}  // namespace

LockupLibraryStatusPresenter::LockupLibraryStatusPresenter(const Lockup& lockup,
                                                           const Ref<PodcastStateController>& podcastStates)
    : StatePresenter(podcastMachine(lockup, podcastStates)) {}

std::optional<std::string> LockupLibraryStatusPresenter::libraryStatusTitle(
    const Lockup& lockup, const Ref<PodcastStateController>& podcastStates) {
    auto machine = podcastMachine(lockup, podcastStates);
    return machine ? title(machine->currentState()) : std::nullopt;
}

void LockupLibraryStatusPresenter::show(LockupLibraryStatusPresenterView& view, const PodcastState& state) {
    view.setInLibrary(title(state));
}

}  // namespace velmora
