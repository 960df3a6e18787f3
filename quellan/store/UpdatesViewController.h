#pragma once

#include "kit/presenters/UpdatesPresenter.h"
#include "quellan/store/PlainListViewController.h"

namespace ui {
class TabBarItem;
}

namespace quellan {

class UpdatesCollectionViewDataSource;
class UpdatesCollectionViewDelegate;

// The apps that can be updated, with what is new in them, and those that were updated lately. Their number stands on
// the tab for as long as the page is in it.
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
