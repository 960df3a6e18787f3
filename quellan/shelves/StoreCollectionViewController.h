#pragma once

#include "platform/controllers/CollectionViewController.h"
#include "quellan/views/PresenterPage.h"

namespace quellan {

// The base of all pages that are a list: with a large title and, if a page wants it, a ground behind the status bar.
class StoreCollectionViewController : public PresenterPage<ui::CollectionViewController> {
public:
    const Ref<ui::View>& statusBarBackgroundView() const { return statusBarBackgroundView_; }
    void setStatusBarBackgroundView(Ref<ui::View> view);

    bool prefersLargeTitle() const { return prefersLargeTitle_; }
    void setPrefersLargeTitle(bool prefers);
    virtual bool prefersLargeTitleInNavigationBar() const { return prefersLargeTitle_; }
    virtual void displayAccessoryView(Ref<ui::View> view);  // beside the large title

    bool isTopLevelViewController() const;  // the first page of its stack

    // Whoever answers the list instead of the page; the page keeps them.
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
    double roomForLargeTitle() const;

    Ref<ui::View> statusBarBackgroundView_;
    bool prefersLargeTitle_ = false;
    Ref<ui::CollectionViewDelegate> collectionViewDelegate_;
    Ref<ui::CollectionViewDataSource> collectionViewDataSource_;
};

}  // namespace quellan
