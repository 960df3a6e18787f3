#pragma once

#include "kit/presenters/RecentlyUpdatedPresenter.h"
#include "quellan/podcast/LibraryPageTraitEnvironment.h"
#include "quellan/podcast/ShelfListViewController.h"

namespace quellan {

// The shows with new episodes, as a page or embedded in the library's page.
class RecentlyUpdatedViewController : public ShelfListViewController,
                                      public virtual RecentlyUpdatedPresenterView,
                                      public virtual LibraryPageTraitEnvironment {
public:
    RecentlyUpdatedViewController(Ref<RecentlyUpdatedPresenter> presenter, Ref<ArtworkLoader> artworkLoader,
                                  bool isEmbedded);

    void viewDidLoad() override;

    void hideRefreshingIndicator() override;

protected:
    bool hidesFirstSeparator() const override { return isEmbedded_; }  // the library's row above has a separator

private:
    const Ref<RecentlyUpdatedPresenter> presenter_;
    const bool isEmbedded_;  // in the library's page, which scrolls
};

}  // namespace quellan
