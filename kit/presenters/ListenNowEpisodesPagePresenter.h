#pragma once

#include "kit/presenters/BasePagePresenter.h"
#include "platform/base/Observable.h"

namespace velmora {

struct LibraryEpisodeLockup;

// Presents the store's page for listeners. On a wide screen, where no table of the user's own episodes stands above it,
// they are its first shelf, also when the store has nothing to show.
class ListenNowEpisodesPagePresenter : public BasePagePresenter {
public:
    ListenNowEpisodesPagePresenter(Ref<StoreDataProviderProtocol> store, Ref<LibraryDataProviderProtocol> library);

    void setIsCompact(bool isCompact);
    bool isEmpty() const;         // nothing in sight, neither episodes nor anything of the store
    bool lacksStorePage() const;  // once it is loaded

    Ref<Artwork> uberArtwork() const override { return nullptr; }  // the page stands inside another
    bool isShelfHidden(int section) const override;
    int rowsPerColumn(int section) const override;

protected:
    Promise<Ref<Page>> firstPage() override;
    bool mayBeEmpty() const override { return true; }

private:
    using Episodes = std::vector<Ref<LibraryEpisodeLockup>>;

    Promise<Done> awaitPatiently(const Promise<Done>& episodes);
    Promise<Done> loadEpisodes();
    void episodesDidChange();
    Ref<Page> withEpisodes(const Ref<Page>& page) const;
    bool beginsWithEpisodes() const;
    void showEpisodes();

    const Ref<LibraryDataProviderProtocol> library_;
    Episodes episodes_;
    Ref<ui::Error> errorOfEpisodes_;  // of their last load
    int episodesLoads_ = 0;           // so far
    int answeredEpisodesLoad_ = 0;    // the newest of them
    Promise<Done> newestEpisodesLoad_;
    bool isCompact_ = false;
    ui::Subscription storeReturns_;
};

}  // namespace velmora
