#pragma once

#include "platform/controllers/CollectionViewController.h"
#include "quellan/views/PresenterPage.h"

namespace quellan {

// Base of list pages that support a large title and a background behind the status bar.
class StoreCollectionViewController : public PresenterPage<ui::CollectionViewController> {
public:
    const Ref<ui::View>& statusBarBackgroundView() const { return statusBarBackgroundView_; }
    void setStatusBarBackgroundView(Ref<ui::View> view);

    bool prefersLargeTitle() const { return prefersLargeTitle_; }
    void setPrefersLargeTitle(bool prefers);
    virtual bool prefersLargeTitleInNavigationBar() const { return prefersLargeTitle_; }
    virtual void displayAccessoryView(Ref<ui::View> view);  // displayed beside the large title

    bool isTopLevelViewController() const;  // whether this is the first page of its stack

    // Delegate and data source of the list, if not the page itself. Retained by the page.
    const Ref<ui::CollectionViewDelegate>& collectionViewDelegate() const { return collectionViewDelegate_; }
    void setCollectionViewDelegate(Ref<ui::CollectionViewDelegate> delegate);
    const Ref<ui::CollectionViewDataSource>& collectionViewDataSource() const { return collectionViewDataSource_; }
    void setCollectionViewDataSource(Ref<ui::CollectionViewDataSource> dataSource);

    void viewDidLoad() override;
    void viewDidLayoutSubviews() override;

protected:
    StoreCollectionViewController(Ref<ui::CollectionViewLayout> layout, Ref<BasePresenter> presenter,
                                  Ref<ArtworkLoader> artworkLoader);

    void updateNavigationBarForLargeTitleChange();

private:
    double largeTitleHeight() const;

    Ref<ui::View> statusBarBackgroundView_;
    bool prefersLargeTitle_ = false;
    Ref<ui::CollectionViewDelegate> collectionViewDelegate_;
    Ref<ui::CollectionViewDataSource> collectionViewDataSource_;
};

}  // namespace quellan
