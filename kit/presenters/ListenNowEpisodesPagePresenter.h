#pragma once

#include "kit/presenters/BasePagePresenter.h"
#include "kit/presenters/ListenNowEpisodes.h"

namespace velmora {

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
    Promise<Done> withTimeLimit(const Promise<Done>& episodes);
    void settle(const Promise<Ref<Page>>& whole, const Ref<Page>& storePage, const Ref<ui::Error>& storeError) const;
    void logEpisodesError() const;
    void episodesDidChange();
    Ref<Page> withEpisodes(const Ref<Page>& page) const;
    bool beginsWithEpisodes() const;
    void showEpisodes();

    const Ref<ListenNowEpisodes> episodes_;
    bool isCompact_ = false;
    ui::Subscription storeReturns_;
};

}  // namespace velmora
