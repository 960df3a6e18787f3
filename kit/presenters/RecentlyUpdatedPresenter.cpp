/*
 * Presents the library's recently updated shows as a single shelf of editable lockups. The page's
 * title is also the shelf's title, unless the constructor is told to hide it.
 */
#include "kit/presenters/RecentlyUpdatedPresenter.h"

#include "kit/base/LocalizedString.h"
#include "kit/models/LibraryLockups.h"

namespace velmora {

RecentlyUpdatedPresenter::RecentlyUpdatedPresenter(Ref<LibraryDataProviderProtocol> library, bool hideSectionTitle)
    : library_(std::move(library)), hidesSectionTitle_(hideSectionTitle) {
    // Episodes matter as well as shows, because a new episode can change which shows belong here.
    followLibrary(library_, {LibraryChange::shows, LibraryChange::episodes});
}

std::optional<std::string> RecentlyUpdatedPresenter::pageTitle() const {
    return localizedString("TITLE_RECENTLY_UPDATED");
}

Load RecentlyUpdatedPresenter::load() {
    return {library_->recentlyUpdatedShows(), [this](const std::vector<Ref<LibraryShowLockup>>& shows) {
                auto shelf = make<Shelf>(ShelfContentType::editableLockup);
                shelf->items.assign(shows.begin(), shows.end());
                if (!hidesSectionTitle_) shelf->title = pageTitle();
                // An empty answer still gives one shelf, without items, and no error.
                setShelves({shelf});
            }};
}

}  // namespace velmora
