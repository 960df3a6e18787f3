/*
 * Connects the list of the account page to its presenter, which decides how many sections and rows
 * there are and of which type. It holds no row data itself, so a change in the presenter appears
 * only once the list is reloaded.
 */
#pragma once

#include "kit/presenters/AccountPresenter.h"
#include "platform/lists/CollectionView.h"
#include "quellan/Kit.h"

namespace quellan {

// Creates the rows and footers of the account page, which AccountCollectionViewDelegate then fills.
class AccountCollectionViewDataSource : public ui::Object, public virtual ui::CollectionViewDataSource {
public:
    explicit AccountCollectionViewDataSource(Ref<AccountPresenter> presenter) : presenter_(std::move(presenter)) {}

    // Call this before the list requests its first cell, since the two methods below dequeue by
    // registered name.
    static void registerViews(ui::CollectionView& list);

    int numberOfSections(ui::CollectionView&) override { return presenter_->sectionCount(); }
    int numberOfItems(ui::CollectionView&, int section) override { return presenter_->numberOfRows(section); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    Ref<ui::ReusableView> viewForSupplementary(ui::CollectionView& list, ui::ElementKind kind,
                                               ui::IndexPath path) override;

private:
    const Ref<AccountPresenter> presenter_;
};

}  // namespace quellan
