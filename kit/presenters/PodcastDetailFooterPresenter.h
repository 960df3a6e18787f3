#pragma once

#include "kit/presenters/BasePagePresenter.h"

namespace velmora {

// Presents the store's page about a podcast in the library, below the podcast's episodes.
class PodcastDetailFooterPresenter : public BasePagePresenter {
public:
    PodcastDetailFooterPresenter(TolmId podcast, Ref<StoreDataProviderProtocol> store)
        : BasePagePresenter(std::move(store), nullptr, {}), podcast_(std::move(podcast)) {}

    Ref<Artwork> uberArtwork() const override { return nullptr; }  // the containing page has its own header

protected:
    Promise<Ref<Page>> firstPage() override { return storeDataProvider()->relatedPage(podcast_); }
    bool mayBeEmpty() const override { return true; }

private:
    const TolmId podcast_;
};

}  // namespace velmora
