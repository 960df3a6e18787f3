/*
 * Declares the controller that joins a top charts presenter to a segmented page. Calls run both
 * ways: the controller holds the presenter, and the overrides for title, button title, segments,
 * loading and errors form the view interface through which the presenter reports back.
 */
#pragma once

#include "kit/presenters/TopChartsPagePresenter.h"
#include "quellan/flow/PerformanceTestCase.h"
#include "quellan/store/SegmentedViewController.h"
#include "quellan/views/TitleHeaderView.h"

namespace quellan {

// Shows the top charts as segments, with a button for choosing the category.
class TopChartsPageViewController : public SegmentedViewController,
                                    public virtual TopChartsPagePresenterView,
                                    public virtual PerformanceTestable {
public:
    TopChartsPageViewController(Ref<TopChartsPagePresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    const Ref<ui::BarButtonItem>& categoriesBarButton() const { return categoriesBarButton_; }

    void showCategories();
    void runPerformanceTest(const PerformanceTestCase& test, Ref<PerformanceTestRunner> runner) override;

    void viewDidLoad() override;
    void viewWillLayoutSubviews() override;

    void didChangeTitle() override;
    void didChangeCategoriesButtonTitle() override;
    void didReloadSegmentPresenters(int oldCount, int newCount) override;
    void showLoading() override;
    void hideLoading() override;
    void showUpdateError(const Ref<ui::Error>& error) override;

private:
    const Ref<TopChartsPagePresenter> presenter_;
    const Ref<TitleHeaderView> titleView_ = make<TitleHeaderView>();
    // The reference is const, so one button item serves for the life of the page. A changed title
    // has to be set on this item, not on a replacement.
    const Ref<ui::BarButtonItem> categoriesBarButton_;
};

}  // namespace quellan
