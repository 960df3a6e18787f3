#pragma once

#include "kit/presenters/BasePagePresenter.h"
#include "quellan/flow/PerformanceTestCase.h"
#include "quellan/shelves/BaseShelfViewController.h"
#include "quellan/shelves/CompositeChildViewController.h"

namespace quellan {

// A store page for all content without a specialized page class. Can be embedded in a composite page.
class PageViewController : public EmbeddablePage<BaseShelfViewController>,
                           public virtual ReusableFlowViewController,
                           public virtual PerformanceTestable {
public:
    PageViewController(Ref<BasePagePresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    bool reuse(const FlowDestination& destination) override;  // true if the URL is the same
    void runPerformanceTest(const PerformanceTestCase& test, Ref<PerformanceTestRunner> runner) override;

    void viewDidLoad() override;

    void configure(PagePresentationOptions options) override;
    void hideRefreshingIndicator() override;
    void prepareToDisplay(const ShelfContentTypeSet& types) override;
    void reloadData() override;

private:
    const Ref<BasePagePresenter> presenter_;
};

}  // namespace quellan
