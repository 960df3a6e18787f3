#pragma once

#include "quellan/shelves/BaseShelfViewController.h"
#include "quellan/today/TodayCardDataSource.h"

namespace quellan {

// A page of today cards, such as a host app may have.
struct TodayPage : BaseShelfViewController {
    TodayPage(const Ref<TodayPagePresenter>& presenter, Ref<ArtworkLoader> loader)
        : BaseShelfViewController(presenter, std::move(loader), make<TodayCardDataSource>(presenter)) {}

    void prepareToDisplay(const ShelfContentTypeSet& types) override {
        BaseShelfViewController::prepareToDisplay(types);
        TodayCardDataSource::registerCards(collectionView());
    }
    void configure(PagePresentationOptions) override {}
    void hideRefreshingIndicator() override {}
};

}  // namespace quellan
