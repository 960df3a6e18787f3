#pragma once

#include "kit/presenters/BaseShelfPresenter.h"

namespace velmora {

struct Artwork;

// Presents a page of the store that stands for itself, with an address of its own.
class BasePagePresenter : public BaseShelfPresenter {
public:
    virtual Ref<Artwork> uberArtwork() const;        // for a large header
    bool canRefresh() const { return canRefresh_; }  // follows from what the presenter was made with

protected:
    BasePagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<Page>& page, std::optional<ui::Url> pageUrl,
                      PageCheck check = checked);

    Promise<Ref<Page>> firstPage() override;  // from its address

private:
    const bool canRefresh_;
};

}  // namespace velmora
