/*
 * Builds the updates page around one presenter, shared by the data source and the delegate, and
 * attaches both to the list once the view has loaded. The presenter reports back through the badge
 * count and performUpdates().
 */
#include "quellan/store/UpdatesViewController.h"

#include "kit/base/LocalizedString.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controls/TabBar.h"
#include "quellan/shelves/PresenterUpdates.h"
#include "quellan/store/UpdatesCollectionViewDataSource.h"
#include "quellan/store/UpdatesCollectionViewDelegate.h"

namespace quellan {

UpdatesViewController::UpdatesViewController(Ref<ArtworkLoader> artworkLoader)
    : UpdatesViewController(make<UpdatesPresenter>(), std::move(artworkLoader)) {}

// The base class is initialised first and gets copies, as both parameters are moved from only
// afterwards. The later initialisers therefore use presenter_, not the emptied parameter.
UpdatesViewController::UpdatesViewController(Ref<UpdatesPresenter> presenter, Ref<ArtworkLoader> artworkLoader)
    : PlainListViewController(make<UpdatesCollectionViewFlowLayout>(), presenter, artworkLoader),
      presenter_(std::move(presenter)),
      dataSource_(make<UpdatesCollectionViewDataSource>(presenter_)),
      delegate_(make<UpdatesCollectionViewDelegate>(presenter_, std::move(artworkLoader), *this)) {
    presenter_->setView(this);
    setTitle(localizedString("UPDATES"));
    setPrefersLargeTitle(true);
}

UpdatesViewController::~UpdatesViewController() = default;

void UpdatesViewController::viewDidLoad() {
    PlainListViewController::viewDidLoad();
    UpdatesCollectionViewDataSource::registerViews(collectionView());
    setCollectionViewDelegate(delegate_);
    setCollectionViewDataSource(dataSource_);
    // Comes last, so that the list is fully connected if the presenter reports data at once.
    presenter_->viewDidLoad();
}

void UpdatesViewController::viewWillAppear(bool animated) {
    PlainListViewController::viewWillAppear(animated);
    // An empty path selects nothing, which clears the row that was tapped before leaving the page.
    collectionView().selectItem({}, true);
}

void UpdatesViewController::didMoveToParent(ui::ViewController* parent) {
    PlainListViewController::didMoveToParent(parent);
    // A null parent means that the page was removed. The stored item is needed because the
    // navigation controller may no longer be reachable from here.
    if (!parent && badgedItem_) badgedItem_->setBadgeValue({});
}

void UpdatesViewController::setUpdateBadgeCount(int count) {
    if (!navigationController()) return;
    badgedItem_ = navigationController()->tabBarItem();
    // A count of 3 shows "3", while zero removes the badge.
    badgedItem_->setBadgeValue(count > 0 ? std::optional(std::to_string(count)) : std::nullopt);
}

void UpdatesViewController::performUpdates(const CollectionPresenterViewUpdates& updates,
                                           std::function<void()> applyData, std::function<void()> completion) {
    // The qualified name selects the free function, as the plain name would find this method.
    // Asking for the list only if loaded avoids creating the view just for an update.
    quellan::performUpdates(collectionViewIfLoaded(), updates, applyData, completion);
}

}  // namespace quellan
