/*
 * Answers the list's questions about its sections and rows from the presenter. Counts are not
 * stored here, so each answer reflects the presenter's data at the time of the call.
 */
#pragma once

#include "kit/presenters/UpdatesPresenter.h"
#include "platform/lists/CollectionView.h"
#include "quellan/Kit.h"

namespace quellan {

// Creates the rows, headers and footers of the updates page, which UpdatesCollectionViewDelegate then fills.
class UpdatesCollectionViewDataSource : public ui::Object, public virtual ui::CollectionViewDataSource {
public:
    explicit UpdatesCollectionViewDataSource(Ref<UpdatesPresenter> presenter) : presenter_(std::move(presenter)) {}

    static void registerViews(ui::CollectionView& list);

    // Other methods cast a section number straight to UpdatesSection, so the entries of sections()
    // must line up with the values of that enum.
    int numberOfSections(ui::CollectionView&) override { return int(presenter_->sections().size()); }
    int numberOfItems(ui::CollectionView&, int section) override {
        return presenter_->numberOfItems(UpdatesSection(section));
    }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    Ref<ui::ReusableView> viewForSupplementary(ui::CollectionView& list, ui::ElementKind kind,
                                               ui::IndexPath path) override;

private:
    const Ref<UpdatesPresenter> presenter_;
};

}  // namespace quellan
