#pragma once

#include "platform/base/Observable.h"
#include "platform/controllers/CollectionViewController.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/PerformanceTestCase.h"
#include "quellan/search/BaseSearchContainer.h"
#include "quellan/search/SearchActionRunner.h"

namespace velmora {
class ArtworkLoader;
class SearchAdsDataProviderProtocol;
}  // namespace velmora

namespace quellan {

class SearchHintsViewController;

// The content below the header of the search page.
struct SearchSection {
    struct Trending {
        bool operator==(const Trending&) const = default;
    };
    struct Hints {
        std::string term;

        bool operator==(const Hints&) const = default;
    };
    struct Results {
        std::string term;
        SearchSource source;

        bool operator==(const Results&) const = default;
    };

    bool operator==(const SearchSection&) const = default;

    std::variant<Trending, Hints, Results> value;
};

// The page of the search tab: trending searches, hints while the user types, then results from the store or the
// library. While the store is unreachable, only the library can be searched.
class SearchViewController : public MeasuredPage<ui::ViewController>,
                             public virtual ActionRunnerProvider,
                             public virtual BaseSearchContainerDelegate,
                             public virtual SearchController,
                             public virtual ReusableFlowViewController,
                             public virtual PerformanceTestable {
public:
    SearchViewController(Ref<StoreDataProviderProtocol> store, Ref<LibraryDataProviderProtocol> library,
                         Ref<SearchAdsDataProviderProtocol> advertising, Ref<ArtworkLoader> artworkLoader);
    ~SearchViewController() override;

    // Null until viewDidLoad().
    const Ref<BaseSearchContainer>& baseSearchContainer() const { return baseSearchContainer_; }
    const Ref<ui::CollectionViewController>& activeSearchSectionViewController() const {  // null for trending searches
        return activeSearchSectionViewController_;
    }

    Ref<ActionRunner> actionRunner() override { return actionRunner_; }
    void perform(const SearchAction& searchAction) override;
    bool reuse(const FlowDestination& destination) override;
    void activate(const SearchSection& section, bool animated) override;

    // For scroll tests: searches for the term as if the user had submitted it; nullopt cancels the search.
    void zptStartSearch(const std::optional<std::string>& term);
    ui::CollectionView* activeCollectionViewForZPT() const;  // the list of hints or results, null if neither is shown
    void runPerformanceTest(const PerformanceTestCase& test, Ref<PerformanceTestRunner> runner) override;

    ui::ScrollView* contentScrollView() override;
    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void viewDidAppear(bool animated) override;
    void viewWillDisappear(bool animated) override;
    void viewDidDisappear(bool animated) override;
    void viewWillLayoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override;

private:
    Ref<ui::CollectionViewController> pageFor(const SearchSection& section);
    void didShow(const Ref<ui::CollectionViewController>& page);
    bool showsError() const;
    void limitToLibrary(bool isLimited);
    void updatePageTraits(ui::Size pageSize);
    void makeRoomForKeyboard(double height);
    bool hidesNavigationBar() const;

    const Ref<StoreDataProviderProtocol> storeDataProvider_;
    const Ref<LibraryDataProviderProtocol> libraryDataProvider_;
    const Ref<SearchAdsDataProviderProtocol> advertisingDataProvider_;  // not used, only retained
    const Ref<ArtworkLoader> artworkLoader_;
    const Ref<SearchActionRunner> actionRunner_;
    const Ref<SearchHintsViewController> searchHintsViewController_;
    const Ref<ui::View> statusBarBackgroundView_;  // hidden while hints or results are shown
    Ref<BaseSearchContainer> baseSearchContainer_;
    double measuredWidth_ = 0;
    std::optional<std::string> termToSearchOnceLoaded_;
    SearchSection activeSearchSection_;
    Ref<ui::CollectionViewController> activeSearchSectionViewController_;
    ui::Subscription storeReachability_, keyboardShown_, keyboardHidden_;
};

}  // namespace quellan
