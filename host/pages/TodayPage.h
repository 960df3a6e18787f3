/*
 * Declares a shelf page that adds today cards, a title and pull to refresh to its base class.
 */
#pragma once

#include "kit/presenters/TodayPagePresenter.h"
#include "quellan/shelves/BaseShelfViewController.h"

namespace host {

// The store's front page: cards that open articles and apps.
class TodayPage : public quellan::BaseShelfViewController {
public:
    TodayPage(const ui::Ref<velmora::TodayPagePresenter>& presenter, ui::Ref<velmora::ArtworkLoader> loader);

    void viewDidLoad() override;
    void configure(velmora::PagePresentationOptions options) override;
    void prepareToDisplay(const velmora::ShelfContentTypeSet& types) override;
    void hideRefreshingIndicator() override;

private:
    // The presenter also given to the base class, kept here under its full type for title and
    // refreshing.
    const ui::Ref<velmora::TodayPagePresenter> presenter_;
};

}  // namespace host
