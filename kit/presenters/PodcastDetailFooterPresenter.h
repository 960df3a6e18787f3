#pragma once

#include "kit/presenters/BasePagePresenter.h"

namespace velmora {

// Presents what the store has to say about a podcast of the library, below its episodes.
class PodcastDetailFooterPresenter : public BasePagePresenter {
public:
    PodcastDetailFooterPresenter(TolmId podcast, Ref<StoreDataProviderProtocol> store)
        : BasePagePresenter(std::move(store), nullptr, {}), podcast_(std::move(podcast)) {}

    Ref<Artwork> uberArtwork() const override { return nullptr; }  // the page stands inside another

protected:
    Promise<Ref<Page>> firstPage() override { return storeDataProvider()->relatedPage(podcast_); }
    bool mayBeEmpty() const override { return true; }

private:
    const TolmId podcast_;
};

}  // namespace velmora
