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

    virtual void activate(const SearchSection& section, bool animated) = 0;  // must show the section below the header
};

// The scroll view of the search page: the header and, below it, the trending searches, hints or results. Calls its
// delegate to change the content when the user types, searches or cancels.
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
    bool isTrendingEnabled() const { return isTrendingEnabled_; }  // false while trending searches are dimmed

    // Replaces the view below the header; null shows the trending searches. Calls `completion` after the fade, or
    // before returning if nothing fades. No-op, without calling `completion`, if the view is already shown.
    void setContent(Ref<ui::View> view, bool animated, std::function<void()> completion);
    void finishContentChange();  // ends a running fade at once
    const Ref<ui::View>& activeContentView() const { return activeContentView_; }

    void reloadData() override;
    void perform(Ref<Action> action, Sender sender) override;
    void showLoading() override {}  // trending searches are optional: no spinner, no error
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
    void updateDividers();  // between the trending searches

    void layOutTrendingSearches(double top);
    void layOutContent(double top);
    double sectionSpace() const;
    bool isCompact() const;  // true: one column of trending searches, else two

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
    std::function<void()> finishContentChange_;  // null unless content fades in or out
    int contentChange_ = 0;                      // number of the latest fade; the end of earlier ones is ignored
};

}  // namespace quellan
