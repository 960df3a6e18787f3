#pragma once

#include "kit/models/Page.h"
#include "kit/presenters/MetricsPagePresenter.h"
#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

// Presents the shelves of a page of the store and of its next pages. Subclasses load the first page.
class BaseShelfPresenter : public ShelfListPresenter, public virtual MetricsPagePresenter {
public:
    void setView(Weak<PagePresenterView> view) { LoadingCycle::setView(std::move(view)); }

    std::optional<std::string> pageTitle() const override { return page_ ? page_->title : std::nullopt; }
    std::optional<ui::Url> pageUrl() const;

    std::optional<MetricsPage> metricsPage() const override;
    Ref<StoreDataProviderProtocol> storeDataProvider() const override { return store_; }

protected:
    BaseShelfPresenter(Ref<StoreDataProviderProtocol> store, const Ref<Page>& page, std::optional<ui::Url> pageUrl,
                       PageCheck check = checked);

    // Sets a page that is already known. viewDidLoad() loads it only if it has no shelves.
    void setInitialPage(const Ref<Page>& page);

    virtual Promise<Ref<Page>> firstPage() = 0;
    virtual bool mayBeEmpty() const { return false; }  // false: a page without shelves is an error
    const Ref<Page>& page() const { return page_; }    // the first page; null until it is known

    Load load() override;
    void showContent() override;
    Load loadPage(const std::string& address) override;
    void showNextPage() override;
    void didEndWithoutNextPage() override;

private:
    void setPage(const Ref<Page>& page);

    const Ref<StoreDataProviderProtocol> store_;
    std::optional<ui::Url> pageUrl_;
    const PageCheck check_;
    Ref<Page> page_;
};

}  // namespace velmora
