#pragma once

#include "kit/presenters/BasePagePresenter.h"
#include "kit/presenters/ListenNowEpisodes.h"

namespace velmora {

// Presents the page of the store that Listen Now contains. In wide windows, its first shelf contains the episodes to
// listen to next. In narrow windows, a table above the page shows them instead.
class ListenNowEpisodesPagePresenter : public BasePagePresenter {
public:
    ListenNowEpisodesPagePresenter(Ref<StoreDataProviderProtocol> store, Ref<LibraryDataProviderProtocol> library);

    void setIsCompact(bool isCompact);
    bool isEmpty() const;         // whether all sections are hidden
    bool lacksStorePage() const;  // false while loading

    Ref<Artwork> uberArtwork() const override { return nullptr; }  // the containing page has no large header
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
