#pragma once

#include "kit/presenters/RecentlyUpdatedPresenter.h"
#include "quellan/podcast/LibraryPageTraitEnvironment.h"
#include "quellan/podcast/ShelfListViewController.h"

namespace quellan {

// The shows with new episodes, as a page or as a part of the library's.
class RecentlyUpdatedViewController : public ShelfListViewController,
                                      public virtual RecentlyUpdatedPresenterView,
                                      public virtual LibraryPageTraitEnvironment {
public:
    RecentlyUpdatedViewController(Ref<RecentlyUpdatedPresenter> presenter, Ref<ArtworkLoader> artworkLoader,
                                  bool isEmbedded);

    void viewDidLoad() override;

    void hideRefreshingIndicator() override;

protected:
    bool hasLineAbove() const override { return isEmbedded_; }  // below the last row of the library's menu

private:
    const Ref<RecentlyUpdatedPresenter> presenter_;
    const bool isEmbedded_;  // the page around it scrolls
};

}  // namespace quellan
