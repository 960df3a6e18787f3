/*
 * Connects the presenter, the data source and the delegate to one list, and shows the progress of
 * signing in. The presenter calls back through the view methods to reload a section or everything,
 * and the list then reads the new state from it. Requests that come before the list is loaded are
 * dropped, as loading reads the current state anyway. A change of page size refills the visible
 * views in place.
 */
#include "quellan/store/AccountViewController.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "platform/controls/ActivityIndicator.h"
#include "platform/layers/Animation.h"
#include "quellan/flow/DoneItem.h"
#include "quellan/shelves/CollectionViewTableFlowLayout.h"
#include "quellan/store/AccountCollectionViewDataSource.h"
#include "quellan/store/AccountCollectionViewDelegate.h"

namespace quellan {

static constexpr ui::Color groundColor{241 / 255.0, 241 / 255.0, 248 / 255.0, 1};

AccountViewController::AccountViewController(const std::optional<StoreBag>& bag)
    : AccountViewController(make<AccountPresenter>(bag ? bag->accountRecoveryUrl : std::nullopt)) {}

// The base class is initialized first and gets its own reference before the parameter is moved.
// The data source and delegate use the member, so `presenter_` must stay declared ahead of them.
AccountViewController::AccountViewController(Ref<AccountPresenter> presenter)
    : PlainListViewController(make<CollectionViewTableFlowLayout>(), presenter, nullptr),
      presenter_(std::move(presenter)),
      dataSource_(make<AccountCollectionViewDataSource>(presenter_)),
      delegate_(make<AccountCollectionViewDelegate>(presenter_, *this)),
      activityIndicator_(make<ui::ActivityIndicator>()) {
    presenter_->setView(this);
    setTitle(localizedString("ACCOUNT"));
    addDoneItem(*this, *this);
    navigationItem().setLeftItem(make<ui::BarButtonItem>(activityIndicator_));
}

// Defined here, where the classes that the header only forward-declares are complete.
AccountViewController::~AccountViewController() = default;

bool AccountViewController::hasUnsentInput() const {
    return !presenter_->accountName().value_or("").empty() || !presenter_->password().value_or("").empty();
}

void AccountViewController::viewDidLoad() {
    PlainListViewController::viewDidLoad();
    setCollectionViewDelegate(delegate_);
    setCollectionViewDataSource(dataSource_);
    collectionView().setBackgroundColor(groundColor);
    AccountCollectionViewDataSource::registerViews(collectionView());

    auto tap = make<ui::TapGestureRecognizer>();
    tap->setDelegate(this);
    tap->addTarget(this, [this](ui::GestureRecognizer&) { delegate_->endEditing(); });
    collectionView().addGestureRecognizer(tap);
    // Comes last, so that the presenter finds a list with its delegate, data source and cell
    // classes in place if it asks for a reload.
    presenter_->viewDidLoad();
}

void AccountViewController::viewWillAppear(bool animated) {
    PlainListViewController::viewWillAppear(animated);
    collectionView().selectItem({}, true);
}

bool AccountViewController::shouldReceive(ui::GestureRecognizer&, ui::Touch& touch) {
    auto field = delegate_->activeTextField();
    auto isIn = [&](ui::View& view) { return view.bounds().contains(touch.location(&view)); };
    // Without an edited field the first operand is false, so the null field is not dereferenced
    // and the tap is left alone. Each test converts the touch to the coordinates of the view in
    // question.
    return field && !isIn(*field) &&
           std::ranges::none_of(collectionView().visibleCells(), [&](const auto& cell) { return isIn(*cell); });
}

void AccountViewController::setAuthenticating(bool isAuthenticating) {
    isAuthenticating_ = isAuthenticating;
    if (!isAuthenticating) return activityIndicator_->stop();
    activityIndicator_->start();
    // Only the start of signing in ends the text input; when it stops, the method has already
    // returned above.
    delegate_->endEditing();
}

void AccountViewController::reloadSection(int section) {
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    std::vector<ui::IndexPath> rows;
    // Covers the current rows of this section alone, such as {2, 0} and {2, 1} for section 2 with
    // two rows.
    for (int item = 0; item < presenter_->numberOfRows(section); ++item) rows.push_back({section, item});
    // Row sizes depend on the presenter's texts, so the measured ones are discarded along with the
    // cells' content.
    list->collectionViewLayout()->invalidateLayoutWithContext({.items = rows});
    list->reloadItems(rows);
}

void AccountViewController::reloadData() {
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    list->collectionViewLayout()->invalidateLayout();
    ui::withoutAnimation([&] { list->reloadData(); });
}

// Updates the existing cells instead of reloading them, since the user may be typing in one.
void AccountViewController::pageSizeDidChange() {
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    list->collectionViewLayout()->invalidateLayout();
    // Filling again updates the margins and the dividers derived from them. Typed text stays,
    // since the delegate takes it from the presenter, which received every change.
    for (ui::IndexPath path : list->indexPathsForVisibleItems())
        delegate_->willDisplayCell(*list, *list->cellForItem(path), path);
    for (const auto& footer : list->visibleSupplementaryViews(ui::sectionFooter))
        delegate_->willDisplaySupplementary(*list, *footer, ui::sectionFooter, *list->indexPath(*footer));
}

}  // namespace quellan
