/*
 * Wraps an add and download control for podcast and episode offers. apply() with an offer picks a
 * presenter for its kind, which receives this view; the two show functions translate the
 * presenter's state into titles and a control status. Titles and the plus icon are set before the
 * status, so that the control can draw the new status once with everything in place. In the plain
 * style, titles are remembered but not passed to the control.
 */
#include "quellan/offers/PodcastOfferButton.h"

#include "kit/actions/Action.h"
#include "kit/base/LocalizedString.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "platform/base/Cases.h"
#include "platform/base/Text.h"
#include "platform/input/TouchDelivery.h"
#include "platform/layers/Animation.h"
#include "quellan/flow/FlowController.h"

namespace quellan {

PodcastOfferButton::PodcastOfferButton(bool filled) {
    using Style = LyraneLibraryAddKeepLocalControl::DisplayStyle;
    // The style is fixed here, and the title and icon setters depend on it through isFilled().
    addSubview(actionButton_);
    actionButton_->setDisplayStyle(filled ? Style::filled : Style::plain);
    actionButton_->setContentHorizontalAlignment(ui::HorizontalAlignment::right);
}

// States.

void PodcastOfferButton::apply(State state, bool animated) {
    // With animations disabled the status is set without one, so a finished download shows its
    // icon at once instead of first closing the ring.
    actionButton_->setControlStatus(state, animated && ui::animationsEnabled());
    bool isMark = state.statusType == State::none || state.statusType == State::downloaded;
    actionButton_->setUserInteractionEnabled(!isMark);  // a tap on a mark selects the row
    // Called after the status is set, so that a new layout measures the new content. The handler
    // is optional; a local copy is called, so that the member may change in the meantime.
    if (auto handler = layoutInvalidationHandler_) handler();
}

bool PodcastOfferButton::isFilled() const {
    return actionButton_->displayStyle() == LyraneLibraryAddKeepLocalControl::DisplayStyle::filled;
}

// The member keeps the title as given, and only the control gets it in capitals: "Get" is shown as
// "GET". Null removes the title from the control.
void PodcastOfferButton::setAddableTitle(std::optional<std::string> title) {
    addableTitle_ = std::move(title);
    if (!isFilled()) return;
    actionButton_->setTitle(addableTitle_ ? std::optional(ui::upperCased(*addableTitle_)) : std::nullopt,
                            State::addable);
}

void PodcastOfferButton::setDownloadedTitle(std::optional<std::string> title) {
    downloadedTitle_ = std::move(title);
    // Unlike the addable title, this one is passed on unchanged, so callers supply the capitals
    // themselves.
    if (isFilled()) actionButton_->setTitle(downloadedTitle_, State::downloaded);
}

void PodcastOfferButton::setShowPlusIconWhenAddable(bool shows) {
    showPlusIconWhenAddable_ = shows;
    if (isFilled()) actionButton_->setAllowsAddImage(shows);
}

// Offer.

void PodcastOfferButton::apply(const Ref<OfferDisplayProperties>& displayProperties, Ref<Action> buttonAction) {
    LibraryItemId itemId = displayProperties ? displayProperties->itemId : LibraryItemId();
    // Compares the old item with the new one, so that a press begun on one item does not carry
    // over to another when the view is reused.
    if (std::exchange(itemId_, itemId) != itemId) ui::TouchDelivery::shared().cancelPresses(*this);
    ui::withoutAnimation([&] {
        // An episode presenter leaves a title for the downloaded status, and showPodcastOffer()
        // does not touch it. Without this step, an added podcast could show the episode's text. It
        // has to run before presenter_ is replaced, as the old presenter tells whether the title
        // was set.
        if (ui::as<EpisodeOfferButtonPresenter>(presenter_)) setDownloadedTitle({});
        presenter_ = makePresenter(displayProperties, std::move(buttonAction));
        // No presenter means there is nothing to offer, so the view is hidden; it reappears with
        // the next valid offer.
        setHidden(!presenter_);
    });
}

Ref<ui::Object> PodcastOfferButton::makePresenter(const Ref<OfferDisplayProperties>& displayProperties,
                                                  Ref<Action> buttonAction) {
    auto library = hostLibrary();
    // Without a library there is no state to follow, so even a complete offer gets no presenter.
    if (!library || !displayProperties || !buttonAction || displayProperties->kind == OfferKind::none) return {};
    if (displayProperties->kind == OfferKind::episode) {
        auto presenter = make<EpisodeOfferButtonPresenter>(displayProperties, std::move(buttonAction),
                                                           library->episodeStateController());
        presenter->setView(this);
        return presenter;
    }
    // Takes every kind that is left, not just podcasts; none and episode have been handled above.
    auto presenter = make<PodcastOfferButtonPresenter>(displayProperties, std::move(buttonAction),
                                                       library->podcastStateController());
    presenter->setView(this);
    return presenter;
}

void PodcastOfferButton::showPodcastOffer(const PodcastOfferViewState& state) {
    using Shown = PodcastOfferViewState;
    if (auto* offer = std::get_if<Shown::Addable>(&state.value)) {
        setAddableTitle(offer->title);
        // A podcast shows its title without the plus icon, while an episode shows both. Each
        // function sets the flag, because the same view can change from one to the other.
        setShowPlusIconWhenAddable(false);
    }
    // An added podcast uses the downloaded status, which makes it a mark that takes no taps.
    apply({std::visit(ui::Cases{[](const Shown::Addable&) { return State::addable; },
                                [](const Shown::Waiting&) { return State::waiting; },
                                [](const Shown::Added&) { return State::downloaded; }},
                      state.value)},
          true);
}

void PodcastOfferButton::showEpisodeOffer(const EpisodeOfferViewState& state) {
    using Shown = EpisodeOfferViewState;
    if (auto* offer = std::get_if<Shown::Addable>(&state.value)) {
        setAddableTitle(offer->title);
        setShowPlusIconWhenAddable(true);
    }
    // Set in each state and before the status. While the control still shows a download, the title
    // is only stored; set after the change to downloaded, it would trigger a full update and cut
    // off the closing ring.
    setDownloadedTitle(ui::upperCased(localizedString("Downloaded")));
    apply(std::visit(ui::Cases{[](const Shown::Addable&) -> State { return {State::addable}; },
                               [](const Shown::Downloading& episode) -> State {
                                   // The only state with a progress; the others leave it at 0.
                                   return {State::downloading, episode.progress};
                               },
                               [](const Shown::Downloadable&) -> State { return {State::downloadable}; },
                               [](const Shown::Waiting&) -> State { return {State::waiting}; },
                               [](const Shown::Downloaded&) -> State { return {State::downloaded}; }},
                     state.value),
          true);
}

void PodcastOfferButton::addTapHandler(Weak<ui::Object> owner, std::function<void()> handler) {
    // Registered on the inner control, which receives the taps, and not on this view;
    // removeTapHandlers() has to use the same control and event.
    actionButton_->addTarget(std::move(owner), ui::ControlEvent::touchUpInside,
                             [handler = std::move(handler)](ui::Control&) { handler(); });
}

void PodcastOfferButton::removeTapHandlers(const Weak<ui::Object>& owner) {
    actionButton_->removeTarget(owner.lock().get(), ui::ControlEvent::touchUpInside);
}

void PodcastOfferButton::perform(Ref<Action> action, Sender sender) {
    // Passes this view, not the inner control, as the place where the action starts.
    quellan::perform(*this, std::move(action), std::move(sender));
}

}  // namespace quellan
