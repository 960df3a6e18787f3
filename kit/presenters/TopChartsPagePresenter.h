#pragma once

#include "kit/presenters/TopChartSegmentPresenter.h"

namespace velmora {

class TopChartsPagePresenterView : public virtual PresenterView {
public:
    // Called in this order whenever there is new content.
    virtual void didChangeTitle() = 0;
    virtual void didChangeCategoriesButtonTitle() = 0;
    virtual void didReloadSegmentPresenters(int oldCount, int newCount) = 0;
};

// Presents the top charts of all categories, or of one that the user selects.
class TopChartsPagePresenter : public LoadingCycle {
public:
    TopChartsPagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<TopChartsPage>& page,
                           std::optional<ui::Url> pageUrl);

    void setView(Weak<TopChartsPagePresenterView> view) { LoadingCycle::setView(std::move(view)); }

    std::string title() const;
    std::string categoriesButtonTitle() const;

    // Each index keeps its presenter when the charts change.
    std::vector<Ref<TopChartSegmentPresenter>> segmentPresenters() const;
    int selectedSegmentIndex() const;  // −1: keep the user's selection

    int numberOfCategories() const;
    std::optional<std::string> categoryTitle(int index) const;
    Ref<Artwork> categoryArtwork(int index) const;
    bool isCategorySelected(int index) const { return selectedCategory() == index; }
    void selectCategory(int index);

    const std::optional<ui::Url>& pageUrl() const { return url_; }
    const Ref<StoreDataProviderProtocol>& storeDataProvider() const { return store_; }

protected:
    Load load() override;
    void showContent() override;
    bool isContentCurrent() const override { return hasContent() && url_ == shownUrl_; }

private:
    void setPage(const Ref<TopChartsPage>& page);
    const TopChartsPage::Category* category(int index) const;
    std::optional<int> selectedCategory() const;

    const Ref<StoreDataProviderProtocol> store_;
    std::optional<ui::Url> url_;       // the URL of the category that was selected last
    std::optional<ui::Url> shownUrl_;  // differs from url_ until the category is loaded
    Ref<TopChartsPage> page_;
    std::vector<Ref<TopChartSegmentPresenter>> presenters_;  // may be more than there are charts
    int reportedSegments_ = 0;
    bool hasShownSegments_ = false;
};

}  // namespace velmora
