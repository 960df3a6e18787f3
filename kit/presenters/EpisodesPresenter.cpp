/*
 * Turns a list of episodes from the library into shelves and keeps those shelves, the view and the
 * library in step while the user edits. load() builds the shelves. setEditing() puts a deletion
 * row in front of them, which shifts the episode sections by one, and holds reloads until editing
 * ends. The selection is a set of uuids, from which index paths are worked out when needed. Each
 * deletion changes the shelves first, then calls remove(), which picks the library call that suits
 * the list.
 */
#include "kit/presenters/EpisodesPresenter.h"

#include <algorithm>

#include "kit/actions/Action.h"
#include "kit/base/LocalizedString.h"
#include "kit/models/EpisodeList.h"
#include "kit/providers/LibraryEpisodes.h"
#include "platform/base/Cases.h"
#include "platform/base/EnumTable.h"

namespace velmora {

using List = EpisodeListType;

namespace {

constexpr ui::EnumTable<std::string_view, List::Library::recentlyPlayed> titles({
    {List::Library::allEpisodes, "TITLE_ALL_EPISODES"},
    {List::Library::unplayed, "TITLE_UNPLAYED_EPISODES"},
    {List::Library::downloaded, "TITLE_DOWNLOADED_EPISODES"},
    {List::Library::saved, "TITLE_SAVED_EPISODES"},
    {List::Library::inProgress, "TITLE_EPISODES_IN_PROGRESS"},
    {List::Library::recentlyPlayed, "TITLE_RECENTLY_PLAYED_EPISODES"},
});

// False for the lists of a podcast or station, since they hold another alternative and get_if
// returns null.
bool isLibraryList(const List& type, List::Library expected) {
    auto* list = std::get_if<List::Library>(&type.value);
    return list && *list == expected;
}

// The action only supplies the row's look. didSelectItem() recognizes a tap by comparing shelf
// pointers, so the presenter creates this shelf once and inserts the same object each time.
Ref<Shelf> makeDeletionShelf() {
    auto action = make<Action>();
    action->title = localizedString("EPISODES_DELETE_SELECTED");
    action->presentationStyle = ActionPresentationStyle::tintedTitle;
    auto shelf = make<Shelf>(ShelfContentType::action);
    shelf->items = {action};
    return shelf;
}

}  // namespace

EpisodesPresenter::EpisodesPresenter(Ref<LibraryDataProviderProtocol> library, EpisodeListType type)
    : library_(std::move(library)), type_(std::move(type)), deletionShelf_(makeDeletionShelf()) {
    followLibrary(library_, {LibraryChange::shows, LibraryChange::stations, LibraryChange::episodes});
}

// The list.

std::optional<std::string> EpisodesPresenter::pageTitle() const {
    return std::visit(
        ui::Cases{
            [](const List::PodcastUnplayed&) { return std::optional(localizedString("TITLE_UNPLAYED_EPISODES")); },
            [](const List::PodcastEpisodes&) { return std::optional(localizedString("TITLE_EPISODES")); },
            [](const List::PodcastSaved&) { return std::optional(localizedString("TITLE_SAVED_EPISODES")); },
            [](const List::StationShow& show) { return show.title; },
            [](List::Library list) { return std::optional(localizedString(titles[list])); }},
        type_.value);
}

// Rows have no artwork in the list of a single podcast, since all would show the same.
ShelfContentType EpisodesPresenter::episodeContentType() const {
    return std::holds_alternative<List::Library>(type_.value) ? ShelfContentType::swipeableEpisodeWithArtwork
                                                              : ShelfContentType::swipeableEpisode;
}

// The episodes of a station depend on its settings, so the user cannot edit them.
bool EpisodesPresenter::supportsEditing() const { return !std::holds_alternative<List::StationShow>(type_.value); }

bool EpisodesPresenter::notFoundMeansDeleted() const { return !std::holds_alternative<List::Library>(type_.value); }

bool EpisodesPresenter::listsDownloads() const { return isLibraryList(type_, List::Library::downloaded); }

// Decides both what remove() does and whether canDeleteItem() can skip the library's own check.
bool EpisodesPresenter::listsSavedEpisodes() const {
    return std::holds_alternative<List::PodcastSaved>(type_.value) || isLibraryList(type_, List::Library::saved);
}

Load EpisodesPresenter::load() {
    return {library_->episodes(type_), [this](const Ref<EpisodeList>& list) {
                std::vector<Ref<Shelf>> shelves;
                for (const auto& section : list->sections) {
                    auto shelf = make<Shelf>(episodeContentType());
                    shelf->title = section.title;
                    auto episodes = withoutNull(section.episodes);
                    shelf->items.assign(episodes.begin(), episodes.end());
                    // A section whose episodes are all null would leave a bare title, so it is
                    // dropped.
                    if (!shelf->items.empty()) shelves.push_back(shelf);
                }
                // A load replaces all shelves, so the deletion row has to be put back during
                // editing. This comes before the actions are added: a list with actions but no
                // episodes gets no deletion row.
                if (isEditing_ && !shelves.empty()) shelves.insert(shelves.begin(), deletionShelf_);
                if (auto actions = withoutNull(list->actions); !actions.empty()) {
                    shelves.push_back(make<Shelf>(ShelfContentType::action));
                    shelves.back()->items.assign(actions.begin(), actions.end());
                }
                setShelves(std::move(shelves));
            }};
}

// Null for rows that are not episodes, such as the deletion row and the actions. Callers use this
// to tell the rows apart.
Ref<LibraryEpisodeLockup> EpisodesPresenter::episode(ui::IndexPath path) const {
    return ui::as<LibraryEpisodeLockup>(model(path));
}

// Editing.

void EpisodesPresenter::setEditing(bool isEditing, bool isAnimated) {
    if (isEditing == isEditing_) return;
    isEditing_ = isEditing;
    auto view = viewAs<EpisodesPresenterView>();
    // Checked before the insertion, while the first episode is still at {0, 0}. If the list has no
    // episodes, there is nothing to select and no deletion row is added.
    if (isEditing && episode({0, 0})) {
        auto all = shelves();
        all.insert(all.begin(), deletionShelf_);
        setShelves(std::move(all));
        if (view) view->insertSections({0}, isAnimated);
    } else if (!isEditing) {
        // The paths come from selected_ and the current shelves, so this must precede both changes
        // below. With the deletion row in place the first episode is at {1, 0}, as the view still
        // has it; after the removal it is at {0, 0}.
        if (view) view->deselectItems(selectedPaths(), isAnimated);
        selected_.clear();
        // The deletion row is missing if the list had no episodes when editing began.
        if (shelf(0) == deletionShelf_) {
            removeSection(0);
            if (view) view->deleteSections({0}, isAnimated);
        }
    }
    heldReloads_ = isEditing ? holdReloads() : ui::Subscription();
}

// Compares uuids, so an episode that appears in two sections counts as selected in both.
bool EpisodesPresenter::isSelected(ui::IndexPath path) const {
    auto episode = this->episode(path);
    return episode && selected_.contains(episode->episodeUuid);
}

// The deletion row reacts only if something is selected. During editing, episodes that cannot be
// deleted do not react, while other rows such as actions still do.
bool EpisodesPresenter::shouldHighlightItem(ui::IndexPath path) const {
    if (shelf(path.section) == deletionShelf_) return !selected_.empty();
    return !isEditing_ || !episode(path) || canDeleteItem(path);
}

void EpisodesPresenter::didSelectItem(ui::IndexPath path) {
    auto episode = isEditing_ ? this->episode(path) : nullptr;
    if (episode) {
        selected_.insert(episode->episodeUuid);
        // The deletion row depends only on whether the selection is empty, so going from one to
        // two episodes needs no reload.
        if (selected_.size() == 1) reloadDeletionRow();
    } else if (shelf(path.section) == deletionShelf_) {
        deleteSelectedItems();
    } else {
        ShelfListPresenter::didSelectItem(path);
    }
}

void EpisodesPresenter::didDeselectItem(ui::IndexPath path) {
    auto episode = this->episode(path);
    // erase() returns 0 for an episode that was not selected, and the deletion row is then left
    // alone.
    if (episode && selected_.erase(episode->episodeUuid) && selected_.empty()) reloadDeletionRow();
}

// Updates whether the row that deletes the selected episodes is enabled.
void EpisodesPresenter::reloadDeletionRow() {
    auto view = viewAs<EpisodesPresenterView>();
    if (view && shelf(0) == deletionShelf_) view->reloadItem({0, 0});
}

std::vector<ui::IndexPath> EpisodesPresenter::selectedPaths() const {
    std::vector<ui::IndexPath> paths;
    for (int section = 0; section < sectionCount(); ++section) {
        for (int item = 0; item < numberOfRows(section); ++item)
            if (isSelected({section, item})) paths.push_back({section, item});
    }
    return paths;
}

// Deletion. Rows are removed at once, then the library is changed.

// Saved episodes can always be removed from their list, also if an app saves episodes that are not in the library.
bool EpisodesPresenter::canDeleteItem(ui::IndexPath path) const {
    auto episode = this->episode(path);
    return episode && supportsEditing() && (listsSavedEpisodes() || canDelete(*episode, *library_));
}

void EpisodesPresenter::deleteItem(ui::IndexPath path) {
    auto episode = this->episode(path);
    if (!episode) return;
    // The selection is stored apart from the rows, so removing the row would not clear it.
    selected_.erase(episode->episodeUuid);
    auto view = viewAs<EpisodesPresenterView>();
    auto items = shelf(path.section)->items;
    items.erase(items.begin() + path.item);
    // The last row takes its section with it, and the view is told about the section instead of
    // the row. The two must match: a view told to delete just the row would still expect the
    // section.
    if (items.empty()) {
        removeSection(path.section);
        if (view) view->deleteSections({path.section}, true);
    } else {
        setItems(path.section, std::move(items));
        if (view) view->deleteItem(path, true);
    }
    // Uses the episode fetched at the start, because the path may now point to another row or to
    // none.
    remove(episode->episodeUuid);
}

// Deletes the episode from the library, except where the user wants to keep it: the list of downloads only removes the
// download, and lists of saved episodes only the episode's saved state.
void EpisodesPresenter::remove(const std::string& episodeUuid) {
    applyEdit([&] {
        if (listsDownloads()) return library_->removeDownload(episodeUuid);
        return listsSavedEpisodes() ? library_->removeFromSaved(episodeUuid) : library_->deleteEpisode(episodeUuid);
    });
}

// Later sections move up by one, so index paths taken before this call no longer fit them.
void EpisodesPresenter::removeSection(int section) {
    auto all = shelves();
    all.erase(all.begin() + section);
    setShelves(std::move(all));
}

// Sections that become empty are hidden until the next load.
void EpisodesPresenter::deleteSelectedItems() {
    std::set<std::string> uuids;
    CollectionPresenterViewUpdates updates;
    // Uuids and paths are collected before selected_ is cleared, since selectedPaths() reads it.
    // The paths describe the list as it is before any row is removed.
    for (auto path : selectedPaths()) {
        uuids.insert(episode(path)->episodeUuid);
        updates.updates.push_back({CollectionPresenterViewUpdate::Remove{path}});
    }
    selected_.clear();
    auto view = viewAs<EpisodesPresenterView>();
    if (!view || uuids.empty()) return;

    view->performUpdates(updates, [&] {
        // Section 0 is the deletion row, so the episodes start at 1.
        for (int section = 1; section < sectionCount(); ++section) {
            auto items = shelf(section)->items;
            // Matching by uuid avoids shifting indexes: when rows 1 and 3 go, erasing row 1 first
            // would turn row 3 into row 2.
            std::erase_if(items, [&](const auto& item) {
                auto episode = ui::as<LibraryEpisodeLockup>(item);
                return episode && uuids.contains(episode->episodeUuid);
            });
            // An emptied section stays in the data, because the updates name only rows and the
            // view's section count must not change.
            setItems(section, std::move(items));
        }
    });
    // The selection is empty by now, so the row is drawn as disabled.
    reloadDeletionRow();
    // The set holds each uuid once, so an episode listed in two sections is removed from the
    // library once.
    for (const std::string& uuid : uuids) remove(uuid);
}

}  // namespace velmora
