#pragma once

#include "kit/presenters/SearchHintsPresenter.h"
#include "platform/lists/CollectionView.h"
#include "quellan/Kit.h"

namespace quellan {

// Creates a row for each hint. SearchHintsCollectionViewDelegate fills the row when it appears.
class SearchHintsCollectionViewDataSource : public ui::Object, public virtual ui::CollectionViewDataSource {
public:
    explicit SearchHintsCollectionViewDataSource(Ref<SearchHintsPresenter> presenter)
        : presenter_(std::move(presenter)) {}

    int numberOfItems(ui::CollectionView&, int) override { return presenter_->numberOfItems(); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;

private:
    const Ref<SearchHintsPresenter> presenter_;
};

}  // namespace quellan
