/*
 * Shows lockups of podcasts and episodes as rows of a table, both as the library has them and as
 * the store does. The models are made once, from the sample catalogue through the storefront, and
 * get their images before any row is built. Heights and cells are then worked out from these
 * models on request, and a change of traits makes the table ask again.
 */
#include "host/screens/parts/Parts.h"
#include "host/services/SampleLibrary.h"
#include "host/services/Storefront.h"
#include "kit/models/Artwork.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/PodcastProductPage.h"
#include "platform/controllers/TableViewController.h"
#include "quellan/podcast/PodcastLockupTableViewCell.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace host {

using namespace ui;

namespace {

using Lockups = std::vector<Ref<velmora::Lockup>>;

// As the store has it, at the head of the podcast's page.
Ref<velmora::Lockup> topLockup(const std::string& podcast, std::optional<std::string> title = {}) {
    Storefront store(Catalogue::shared());
    Ref<velmora::Lockup> lockup = store.productPage(podcast);
    // Follows the artwork's pointer, so the podcast has to have one in the catalogue.
    store.provideImage(*lockup->artwork);
    // Without a title given, the one from the catalogue stays.
    if (title) lockup->title = title;
    return lockup;
}

// As the library has it.
Ref<velmora::Lockup> show(const std::string& podcast, std::optional<std::string> title = {}) {
    auto lockup = ui::make<velmora::LibraryShowLockup>();
    // The texts, the picture and the offer come from the store's lockup, so that a podcast looks
    // alike in both forms. A title given here is passed on and comes back with the rest.
    auto inStore = topLockup(podcast, std::move(title));
    lockup->podcastUuid = SampleLibrary::uuid(podcast);
    lockup->title = inStore->title;
    lockup->subtitles = inStore->subtitles;
    lockup->artwork = inStore->artwork;
    lockup->offerDisplayProperties = inStore->offerDisplayProperties;
    lockup->buttonAction = inStore->buttonAction;
    return lockup;
}

// The kind decides between an episode of the library and one of the store; filling and the image
// work the same way for both. Nothing in the arguments tells the kind, so callers must name it.
template <class Kind>
Ref<velmora::Lockup> episode(const std::string& address, std::optional<std::string> title = {}) {
    Storefront store(Catalogue::shared());
    auto lockup = ui::make<Kind>();
    store.fill(*lockup, address);
    store.provideImage(*lockup->artwork);
    if (title) lockup->title = title;
    return lockup;
}

// Of the library, and of the store's pages; podcasts the user has subscribed to, and others.
Lockups lockups() {
    using velmora::EpisodeLockup, velmora::LibraryEpisodeLockup;
    // Given to some rows of either origin, to stand beside titles of the usual length.
    const std::string longTitle = "The Long Way Round the Lake, Told by Those Who Never Arrived";
    return {show("podcast/owl-hours"),
            show("podcast/last-boat-to-ostrelle", longTitle),
            show("podcast/the-quiet-carriage"),
            show("podcast/spleen-and-company", longTitle),
            episode<LibraryEpisodeLockup>("episode/small-hours-physics/2"),
            episode<LibraryEpisodeLockup>("episode/minutes-of-the-last-meeting/4", longTitle),
            topLockup("podcast/paper-comet"),
            topLockup("podcast/forty-doors", longTitle),
            episode<EpisodeLockup>("episode/paper-comet/1", longTitle)};
}

class LockupsPage : public quellan::MeasuredPage<TableViewController> {
public:
    int numberOfItems(CollectionView&, int) override { return int(lockups_.size()); }
    double heightForRow(CollectionView& list, IndexPath path) override {
        // Must use the same lockup and the same page as the cell below, or the row will not fit
        // its content.
        return quellan::PodcastLockupTableViewCell::heightFor(*lockups_[path.item], list.bounds().width, *this);
    }
    Ref<CollectionViewCell> cellForItem(CollectionView&, IndexPath path) override {
        // A new cell each time, so nothing is left over from another row. With nine rows that
        // costs little.
        auto cell = ui::make<quellan::PodcastLockupTableViewCell>();
        cell->apply(*lockups_[path.item], *this);
        // Rows 0, 2, 4 and so on get a handler for the provider, the others none, so both forms
        // are seen. The handler itself does nothing.
        if (path.item % 2 == 0) cell->setProviderTapHandler([](Button&) {});
        return cell;
    }
    void traitCollectionDidChange(const TraitCollection* previous) override {
        MeasuredPage::traitCollectionDidChange(previous);
        // Heights depend on the text size, so the rows are measured and made again, after the base
        // class has taken in the change.
        tableView().reloadData();
    }

private:
    // Constant, so the number of rows and the indices into it hold for as long as the page exists.
    const Lockups lockups_ = lockups();
};

}  // namespace

Ref<ViewController> podcastLockupsPage() { return ui::make<LockupsPage>(); }

}  // namespace host
