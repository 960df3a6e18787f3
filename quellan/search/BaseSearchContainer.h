#pragma once

#include "kit/presenters/TrendingSearchesPresenter.h"
#include "platform/lists/ScrollView.h"
#include "quellan/search/SearchHeaderView.h"

namespace quellan {

class DetailCollectionViewCell;
struct SearchSection;

class BaseSearchContainerDelegate {
public:
    virtual ~BaseSearchContainerDelegate() = default;

    virtual void activate(const SearchSection& section, bool animated) = 0;  // what the page is to show now
};

// The search page's body. Below the header it has what many people search for; hints and results come in front of it.
// It turns what happens in the header into requests to its page.
class BaseSearchContainer : public ui::ScrollView,
                            public virtual TrendingSearchesPresenterView,
                            public virtual SearchHeaderViewDelegate {
public:
    BaseSearchContainer(const Ref<StoreDataProviderProtocol>& store, Ref<const PageTraitEnvironment> pageTraits);

    void setSearchContainerDelegate(Weak<BaseSearchContainerDelegate> delegate) {
        searchContainerDelegate_ = std::move(delegate);
    }
    void update(Ref<const PageTraitEnvironment> pageTraits);

    SearchHeaderView& searchHeaderView() const { return *searchHeaderView_; }
    void setLimitedToLibrarySearch(bool isLimited);
    bool isTrendingEnabled() const { return isTrendingEnabled_; }  // false while they are dimmed

    // Shows this view below the header in place of the last one; none leaves the trending searches. The completion runs
    // when the change is over, inside the call unless it is animated. The view that is there already changes nothing.
    void setContent(Ref<ui::View> view, bool animated, std::function<void()> completion);
    void finishContentChange();  // at once, if one is under way
    const Ref<ui::View>& activeContentView() const { return activeContentView_; }

    void reloadData() override;
    void perform(Ref<Action> action, Sender sender) override;
    void showLoading() override {}  // what is missing here is not missed
    void hideLoading() override {}
    void showUpdateError(const Ref<ui::Error>&) override {}

    void searchTermChaged(const std::string& term) override;
    void searchSubmitted(const std::string& term) override;
    void searchDidBeginEditing(const std::string& term) override;
    void searchDidEndEditing(const std::string& term) override;
    void searchCancelled() override;
    void searchSourceChanged(const std::string& term) override;

    void layoutSubviews() override;

private:
    void showTrending(bool animated);
    void showResults(const std::string& term);
    void activate(const SearchSection& section, bool animated);
    void scrollToTop();
    void setDimmed(bool isDimmed, bool animated);
    void setTrendingEnabled(bool isEnabled);
    Ref<DetailCollectionViewCell> makeTrendingSearch(int index);
    void divideTrendingSearches();  // for one column or two

    void layOutTrendingSearches(double top);
    void layOutContent(double top);
    double sectionSpace() const;
    bool isCompact() const;  // whether trending searches are in one column, not two

    Ref<const PageTraitEnvironment> pageTraits_;
    Weak<BaseSearchContainerDelegate> searchContainerDelegate_;
    bool isLimitedToLibrarySearch_ = false;
    bool isTrendingEnabled_ = true;

    const Ref<SearchHeaderView> searchHeaderView_;
    const Ref<TitleHeaderView> trendingSearchesTitle_;
    std::vector<Ref<DetailCollectionViewCell>> trendingSearches_;
    const Ref<ui::View> dimmingView_;
    const Ref<TrendingSearchesPresenter> trendingSearchesPresenter_;

    Ref<ui::View> activeContentView_;
    std::function<void()> finishContentChange_;  // while content fades in or out
    int contentChange_ = 0;                      // the number of the last one
};

}  // namespace quellan
