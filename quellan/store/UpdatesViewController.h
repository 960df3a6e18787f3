#pragma once

#include "kit/presenters/UpdatesPresenter.h"
#include "quellan/store/PlainListViewController.h"

namespace ui {
class TabBarItem;
}

namespace quellan {

class UpdatesCollectionViewDataSource;
class UpdatesCollectionViewDelegate;

// Lists apps that can be updated, with release notes, and recently updated apps. While the page is in a tab, the tab's
// badge shows the number of updates.
class UpdatesViewController : public PlainListViewController, public virtual UpdatesPresenterView {
public:
    explicit UpdatesViewController(Ref<ArtworkLoader> artworkLoader);
    ~UpdatesViewController() override;

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void didMoveToParent(ui::ViewController* parent) override;

    void setUpdateBadgeCount(int count) override;
    void performUpdates(const CollectionPresenterViewUpdates& updates, std::function<void()> applyData,
                        std::function<void()> completion = nullptr) override;

private:
    UpdatesViewController(Ref<UpdatesPresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    const Ref<UpdatesPresenter> presenter_;
    const Ref<UpdatesCollectionViewDataSource> dataSource_;
    const Ref<UpdatesCollectionViewDelegate> delegate_;
    Ref<ui::TabBarItem> badgedItem_;
};

}  // namespace quellan
