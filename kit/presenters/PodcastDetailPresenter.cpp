/*
 * Builds the sections of a library podcast and answers the view's questions about rows, taps and
 * deletions from them. The constructor may supply a header alone; load() then fetches the podcast,
 * and show() replaces the whole list. Index paths are resolved against sections_, so the order
 * made in show() matters to numberOfRows() and deleteItem(). A deletion changes the local list and
 * the view first, and the library afterwards.
 */
#include "kit/presenters/PodcastDetailPresenter.h"

#include <algorithm>

#include "kit/actions/FlowAction.h"
#include "kit/actions/PlayActions.h"
#include "kit/base/LocalizedString.h"
#include "kit/models/PodcastDetail.h"
#include "kit/providers/LibraryEpisodes.h"
#include "platform/base/Cases.h"

namespace velmora {

using Section = PodcastDetailPresenter::Section;

namespace {

// Returns null for an index out of range as well as for a section of another kind, so callers need
// a single check.
template <class Kind>
const Kind* sectionAs(const std::vector<Section>& sections, int section) {
    bool isThere = section >= 0 && section < int(sections.size());
    return isThere ? std::get_if<Kind>(&sections[section].value) : nullptr;
}

// A tap on the title opens all episodes, if the podcast has an action for that.
Section titleOfEpisodes(const std::vector<Ref<Action>>& actions) {
    // The first matching action wins. It is only read here, so it also stays in the list that
    // show() puts into the Actions section.
    for (const auto& action : actions) {
        auto flow = ui::as<FlowAction>(action);
        if (flow && flow->page == FlowPage::podcastEpisodes) return {Section::TappableTitle{flow}};
    }
    return {Section::Title()};
}

}  // namespace

PodcastDetailPresenter::PodcastDetailPresenter(Ref<LibraryDataProviderProtocol> library,
                                               const Ref<PodcastDetail>& podcast)
    : library_(std::move(library)), podcastUuid_(podcast->podcastUuid) {
    followLibrary(library_, {LibraryChange::shows, LibraryChange::episodes});
    // Without a library show lockup there is no initial content, and the list stays empty until
    // load() succeeds.
    if (auto lockup = ui::as<LibraryShowLockup>(podcast->lockup)) {
        sections_ = {{Section::Header{lockup}}};
        setInitialContent(InitialContent::part);
    }
}

Load PodcastDetailPresenter::load() {
    return {library_->podcast(podcastUuid_), [this](const Ref<LibraryPodcast>& podcast) -> Ref<ui::Error> {
                // Returning before show() leaves the sections already on display untouched.
                if (!podcast->header) return make<LoadError>(LoadError::Kind::unreadable, "the podcast has no lockup");
                show(*podcast);
                return nullptr;
            }};
}

void PodcastDetailPresenter::show(const LibraryPodcast& podcast) {
    auto episodes = withoutNull(podcast.episodes);
    // didSelectItem() uses an episode's lockup without a null check, so episodes lacking one must
    // be dropped before they become rows.
    std::erase_if(episodes, [](const auto& episode) { return !episode->lockup; });
    auto actions = withoutNull(podcast.actions);

    sections_ = {{Section::Header{podcast.header}}};
    if (podcast.quickPlay) sections_.push_back({Section::QuickPlay{podcast.quickPlay}});
    // The title must come directly before the episodes, because numberOfRows() looks one section
    // ahead and deleteItem() reloads one section back. With quick play the title is section 2 and
    // the episodes are section 3; without it they are 1 and 2. This call must also precede the
    // move of `actions` below.
    sections_.push_back(titleOfEpisodes(actions));
    sections_.push_back({Section::Episodes{std::move(episodes)}});
    sections_.push_back({Section::Actions{std::move(actions)}});
}

// Rows.

int PodcastDetailPresenter::numberOfRows(int section) const {
    if (section < 0 || section >= sectionCount()) return 0;
    // With 12 episodes, min(12, 1) gives one title row; with none it gives 0.
    auto rowsOfTitle = [&] { return std::min(numberOfRows(section + 1), 1); };  // hidden if the next section is empty
    return std::visit(
        ui::Cases{[](const Section::Episodes& list) { return int(list.episodes.size()); },
                  [](const Section::Actions& list) { return int(list.actions.size()); },
                  [&](const Section::Title&) { return rowsOfTitle(); },
                  [&](const Section::TappableTitle&) { return rowsOfTitle(); }, [](const auto&) { return 1; }},
        sections_[section].value);
}

std::optional<std::string> PodcastDetailPresenter::title(int section) const {
    bool isTitle =
        sectionAs<Section::Title>(sections_, section) || sectionAs<Section::TappableTitle>(sections_, section);
    return isTitle ? std::optional(localizedString("TITLE_EPISODES")) : std::nullopt;
}

Ref<LibraryEpisodeLockup> PodcastDetailPresenter::episode(ui::IndexPath path) const {
    auto* list = sectionAs<Section::Episodes>(sections_, path.section);
    bool isThere = list && path.item >= 0 && path.item < int(list->episodes.size());
    return isThere ? list->episodes[path.item]->lockup : nullptr;
}

std::optional<std::string> PodcastDetailPresenter::quickPlayEpisodeUuid() const {
    for (const Section& section : sections_)
        if (auto* quickPlay = std::get_if<Section::QuickPlay>(&section.value)) return quickPlay->lockup->episodeUuid;
    return {};
}

// Taps.

void PodcastDetailPresenter::didSelectItem(ui::IndexPath path) {
    // This also rejects a bad section, for which numberOfRows() returns 0, so the indexing below
    // stays in range.
    if (path.item < 0 || path.item >= numberOfRows(path.section)) return;
    // Visits a copy of the section, so the references used by the handlers stay valid even if an
    // action leads to a change of sections_.
    std::visit(
        ui::Cases{[&](const Section::QuickPlay& quickPlay) { play(quickPlay.lockup); },
                  [&](const Section::Episodes& list) {
                      auto lockup = list.episodes[path.item]->lockup;
                      perform(lockup->clickAction, lockup);
                  },
                  [&](const Section::Actions& list) {
                      auto view = viewAs<PodcastDetailPresenterView>();
                      perform(list.actions[path.item], view ? view->senderAt(path) : nullptr);
                  },
                  [&](const Section::TappableTitle& title) { perform(title.action, nullptr); }, [](const auto&) {}},
        Section(sections_[path.section]).value);
}

void PodcastDetailPresenter::play(const Ref<LibraryEpisodeLockup>& episode) {
    auto action = make<LibraryPlayAction>();
    action->episodeUuid = episode->episodeUuid;
    perform(action, episode);
}

// Deletion. The row is removed at once, then the episode is deleted from the library.

bool PodcastDetailPresenter::canDeleteItem(ui::IndexPath path) const {
    auto episode = this->episode(path);
    return episode && canDelete(*episode, *library_);
}

void PodcastDetailPresenter::deleteItem(ui::IndexPath path) {
    // Keeps the lockup alive after its episode is erased, as its UUID is still needed below.
    auto deleted = episode(path);
    if (!deleted) return;
    // episode() found a lockup, so this section is known to hold episodes and path.item is in
    // range.
    auto& episodes = std::get<Section::Episodes>(sections_[path.section].value).episodes;
    episodes.erase(episodes.begin() + path.item);
    if (auto view = viewAs<PodcastDetailPresenterView>()) {
        if (episodes.empty()) {  // the section with their title is hidden, too
            // If section 3 becomes empty, title section 2 drops from one row to none, so both are
            // reloaded.
            view->reloadSections({path.section - 1, path.section});
        } else {
            view->deleteItem(path, true);
        }
    }
    applyEdit([&] { return library_->deleteEpisode(deleted->episodeUuid); });
    // Without a quick-play section the right side is nullopt, which equals no UUID, so nothing is
    // refreshed.
    if (deleted->episodeUuid == quickPlayEpisodeUuid()) refreshWhenAllowed();  // loads the next quick-play episode
}

}  // namespace velmora
