/*
 * Loads the first page from pageUrl() and settles at construction whether the page can be
 * refreshed.
 */
#include "kit/presenters/BasePagePresenter.h"

#include "kit/models/Artwork.h"

namespace velmora {

// A given page decides canRefresh_ by its own flag; without a page, having a URL decides. The call
// of pageUrl() is qualified because the plain name is the parameter, which has been moved from.
BasePagePresenter::BasePagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<Page>& page,
                                     std::optional<ui::Url> pageUrl, PageCheck check)
    : BaseShelfPresenter(std::move(store), page, std::move(pageUrl), check),
      canRefresh_(page ? page->canRefresh : BaseShelfPresenter::pageUrl().has_value()) {}

Ref<Artwork> BasePagePresenter::uberArtwork() const { return page() ? page()->uberArtwork : nullptr; }

Promise<Ref<Page>> BasePagePresenter::firstPage() {
    auto url = pageUrl();
    if (!url) return Promise<Ref<Page>>::rejected(make<LoadError>(LoadError::Kind::notFound, "the page has no URL"));
    return storeDataProvider()->page(*url);
}

}  // namespace velmora
