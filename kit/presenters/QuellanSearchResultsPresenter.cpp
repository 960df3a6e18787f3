/*
 * Searches the store or the library, depending on the constructor used, and turns both kinds of
 * answer into shelves. The two paths meet in showFound(), which puts a message in place of an
 * empty result. prepareToShow() then tells the view which content types those shelves use.
 */
#include "kit/presenters/QuellanSearchResultsPresenter.h"

#include "kit/base/LocalizedString.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/Page.h"
#include "kit/models/Paragraph.h"
#include "kit/providers/StoreDataProviderProtocol.h"

namespace velmora {

template <class Item>
static Ref<Shelf> makeShelf(ShelfContentType type, std::string_view title, const std::vector<Ref<Item>>& answered) {
    auto shelf = make<Shelf>(type);
    shelf->title = localizedString(title);
    // If all answers are null, the shelf stays empty and showFound() drops it together with its
    // title.
    auto items = withoutNull(answered);
    shelf->items.assign(items.begin(), items.end());
    return shelf;
}

QuellanSearchResultsPresenter::QuellanSearchResultsPresenter(Ref<StoreDataProviderProtocol> store, std::string term)
    : store_(std::move(store)), term_(std::move(term)) {}

QuellanSearchResultsPresenter::QuellanSearchResultsPresenter(Ref<LibraryDataProviderProtocol> library, std::string term)
    : library_(std::move(library)), term_(std::move(term)) {
    // Set up only for the library; the constructor for the store follows no changes.
    followLibrary(library_, {LibraryChange::shows, LibraryChange::episodes});
}

Load QuellanSearchResultsPresenter::load() {
    // Each constructor sets just one of store_ and library_, so a null store_ means that library_
    // is the source.
    if (store_) {
        return {store_->searchPodcasts(term_), [this](const Ref<Page>& page) { showFound(page->shelves); }};
    }
    return {library_->search(term_), [this](const LibrarySearchResponse& answer) {
                showFound({makeShelf(ShelfContentType::smallLockup, "TITLE_SHOWS", answer.shows),
                           makeShelf(ShelfContentType::episodeWithArtwork, "TITLE_EPISODES", answer.episodes)});
            }};
}

void QuellanSearchResultsPresenter::showFound(std::vector<Ref<Shelf>> shelves) {
    // A library search that finds shows but no episodes thus gives one shelf, without a bare title
    // for episodes.
    std::erase_if(shelves, [](const auto& shelf) { return !shelf || shelf->items.empty(); });
    shelves = checked(shelves);
    if (shelves.empty()) {
        auto nothing = make<Paragraph>();
        nothing->text = {localizedString("SEARCH_NOTHING_FOUND", term_)};
        nothing->alignment = ui::TextAlignment::center;
        // The message is an ordinary shelf with one item, so prepareToShow() announces its type
        // like that of real results.
        shelves = {make<Shelf>(ShelfContentType::paragraph)};
        shelves[0]->items = {nothing};
    }
    setShelves(std::move(shelves));
}

void QuellanSearchResultsPresenter::prepareToShow() {
    ShelfContentTypeSet types;
    for (const auto& shelf : shelves()) types.insert(shelf->contentType);
    if (auto view = viewAs<QuellanSearchResultsPresenterView>()) view->prepareToDisplay(types);
}

}  // namespace velmora
