/*
 * Presents a store podcast by combining its own header and episode sections with the shelves
 * handled by ProductShelvesPresenter. Both the constructor's partial podcast and the loaded page
 * pass through setPodcast(), which updates the episodes, the shelves and the followed library
 * state together. The loading cycle then calls showContent() to update the view. Changes of the
 * library state reload the header alone.
 */
#include "kit/presenters/PodcastProductPresenter.h"

#include "kit/actions/PlayActions.h"
#include "kit/models/Artwork.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/models/Podcast.h"

namespace velmora {

static bool isInLibrary(const Ref<PodcastStateMachine>& podcast) {
    // A null machine, which means that the podcast has no usable id, counts as not in the library.
    return podcast && std::holds_alternative<PodcastState::InLibrary>(podcast->currentState().value);
}

PodcastProductPresenter::PodcastProductPresenter(Ref<StoreDataProviderProtocol> store,
                                                 Ref<LibraryDataProviderProtocol> library, ui::Url productUrl,
                                                 const Ref<PodcastProductPage>& podcast)
    : store_(std::move(store)), library_(std::move(library)), url_(std::move(productUrl)) {
    if (!podcast) return;
    setPodcast(podcast);
    // Only part of the content is known, and isWholePodcast_ stays false, so isContentCurrent() is
    // false until load() delivers the page.
    setInitialContent(InitialContent::part);
}

Load PodcastProductPresenter::load() {
    return {store_->podcast(url_), [this](const Ref<PodcastProductPage>& podcast) {
                setPodcast(podcast);
                isWholePodcast_ = true;
            }};
}

void PodcastProductPresenter::setPodcast(const Ref<PodcastProductPage>& podcast) {
    // Must be set first, because followPodcast() reads the ids from podcast_.
    podcast_ = podcast;
    // Null offers are removed here, so the count in numberOfItems() and the indexes in item()
    // refer to the same list.
    episodes_ = withoutNull(podcast->episodes);
    setShelvesOfPage(podcast->shelves);
    followPodcast();
}

void PodcastProductPresenter::showContent() {
    prepareToShow();
    auto view = viewAs<PodcastProductPresenterView>();
    // Without a view this stops before the deferred shelves are requested.
    if (!view) return;
    view->processLockup(podcast_->tolmId.text(), podcast_->artwork);
    view->reloadData();
    loadDeferredShelves(store_);
}

// Sections.

PodcastProductPresenter::SectionKind PodcastProductPresenter::sectionKind(int section) const {
    if (section == headerSection) return SectionKind::header;
    return section == episodesSection ? SectionKind::episodes : SectionKind::shelf;
}

int PodcastProductPresenter::numberOfItems(int section) const {
    // Until a podcast is known even the header has no item, so item() does not hand out a header
    // with a null podcast.
    if (!podcast_) return 0;
    switch (sectionKind(section)) {
        case SectionKind::header:
            return 1;
        case SectionKind::episodes:
            return int(episodes_.size());
        case SectionKind::shelf:
            break;
    }
    return ProductShelvesPresenter::numberOfItems(section);
}

std::optional<PodcastProductPresenter::Item> PodcastProductPresenter::item(ui::IndexPath path) const {
    // numberOfItems() depends on the section's kind, so this one check guards the episode index as
    // well as the shelf lookup.
    if (path.item < 0 || path.item >= numberOfItems(path.section)) return {};
    switch (sectionKind(path.section)) {
        case SectionKind::header:
            return Item{Item::Header{podcast_}};
        case SectionKind::episodes:
            return Item{Item::Episode{podcast_, episodes_[path.item]}};
        case SectionKind::shelf:
            break;
    }
    return Item{Item::Model{model(path)}};
}

// The header.

ui::Size PodcastProductPresenter::iconSize(bool isRegularPad) const {
    double width = isRegularPad ? 190 : 118;
    // The style stays nullopt if the podcast or its artwork is missing, so a size can be requested
    // before anything has loaded.
    auto style = podcast_ && podcast_->artwork ? podcast_->artwork->style : std::nullopt;
    return {width, iconHeight(style, width)};
}

Ref<Artwork> PodcastProductPresenter::uberArtwork() const { return podcast_ ? podcast_->uberArtwork : nullptr; }

std::optional<std::string> PodcastProductPresenter::navigationTitle() const {
    return podcast_ ? podcast_->title : std::nullopt;
}

std::optional<ShareSheetData> PodcastProductPresenter::shareInfo() const {
    return podcast_ ? podcast_->shareInfo : std::nullopt;
}

void PodcastProductPresenter::didTapProvider() {
    if (podcast_) perform(podcast_->providerAction, podcast_);
}

// Observes whether the podcast is in the library: only then does the header offer the context action.
void PodcastProductPresenter::followPodcast() {
    LibraryItemId id = podcast_->tolmId;
    // The offer's item id stands in when the page's own id is empty. If both are empty there is no
    // state machine, and isInLibrary_ becomes false.
    if (id == LibraryItemId() && podcast_->offerDisplayProperties) id = podcast_->offerDisplayProperties->itemId;
    auto state = id == LibraryItemId() ? nullptr : library_->podcastStateController()->stateMachine(id);
    if (state) state->addObserver(this, [this](const auto&) { podcastStateDidChange(); });
    state_ = state;
    isInLibrary_ = isInLibrary(state_);
}

void PodcastProductPresenter::podcastStateDidChange() {
    bool wasInLibrary = isInLibrary_;
    isInLibrary_ = isInLibrary(state_);
    auto view = viewAs<PodcastProductPresenterView>();
    // Compares membership only: a podcast that becomes subscribed while already in the library
    // does not reload the header.
    if (view && isInLibrary_ != wasInLibrary) view->reloadSection(headerSection);
}

// Episodes.

bool PodcastProductPresenter::shouldSelectItem(ui::IndexPath path) const {
    // Episodes can be selected without asking the base class, which decides for the other
    // sections.
    return sectionKind(path.section) == SectionKind::episodes || ProductShelvesPresenter::shouldSelectItem(path);
}

void PodcastProductPresenter::didSelectItem(ui::IndexPath path) {
    if (sectionKind(path.section) == SectionKind::episodes) {
        playEpisode(path);
    } else {
        ProductShelvesPresenter::didSelectItem(path);
    }
}

void PodcastProductPresenter::playEpisode(ui::IndexPath path) {
    auto item = this->item(path);
    // item() returns nullopt for a path out of range, and get_if gives null for a header or shelf
    // item, so such paths play nothing.
    auto* episode = item ? std::get_if<Item::Episode>(&item->value) : nullptr;
    if (!episode) return;
    auto action = make<PlayAction>();
    // The action carries the single episode's offer, while the whole podcast goes along as the
    // second argument of perform().
    action->episodeOffer = episode->offer;
    perform(action, podcast_);
}

}  // namespace velmora
