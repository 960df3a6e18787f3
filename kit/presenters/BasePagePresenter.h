#pragma once

#include "kit/presenters/BaseShelfPresenter.h"

namespace velmora {

struct Artwork;

// The base of presenters for a page of the store, which is loaded from pageUrl() unless firstPage() is overridden.
class BasePagePresenter : public BaseShelfPresenter {
public:
    virtual Ref<Artwork> uberArtwork() const;        // shown in a large header
    bool canRefresh() const { return canRefresh_; }  // depends only on the constructor's arguments

protected:
    BasePagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<Page>& page, std::optional<ui::Url> pageUrl,
                      PageCheck check = checked);

    Promise<Ref<Page>> firstPage() override;  // loads pageUrl()

private:
    const bool canRefresh_;
};

}  // namespace velmora
