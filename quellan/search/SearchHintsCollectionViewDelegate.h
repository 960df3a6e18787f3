#pragma once

#include "kit/presenters/SearchHintsPresenter.h"
#include "platform/text/AttributedString.h"
#include "quellan/search/SearchListDelegate.h"

namespace quellan {

// Aligns the hints with the search field and fills their rows. The typed text is highlighted in each hint.
class SearchHintsCollectionViewDelegate : public SearchListDelegate {
public:
    explicit SearchHintsCollectionViewDelegate(Ref<SearchHintsPresenter> presenter)
        : presenter_(std::move(presenter)) {}

    std::optional<ui::EdgeInsets> insetForSection(ui::CollectionView& list, ui::FlowLayout&, int) override;
    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout&, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

private:
    ui::EdgeInsets sectionInsets(const ui::CollectionView& list) const;
    ui::AttributedString hint(int index) const;

    const Ref<SearchHintsPresenter> presenter_;
};

}  // namespace quellan
